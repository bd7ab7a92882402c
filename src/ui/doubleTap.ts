import type { GestureResponderEvent } from 'react-native';
import { DOUBLE_TAP_MS, SLOW_DOUBLE_TAP_MS } from './useOneTap';

/** A finger never comes down twice on the very same point. Half a row. */
const SAME_SPOT = 24;

type Tap = { at: number; x: number; y: number };

let first: { on: string; tap: Tap | null } | null = null;

/** A key and a screen reader press at no point. A browser's key even comes without `nativeEvent`. */
const tapOf = ({ timeStamp, nativeEvent }: GestureResponderEvent): Tap | null =>
  nativeEvent?.pageX ? { at: timeStamp, x: nativeEvent.pageX, y: nativeEvent.pageY } : null;

/** For a tap that takes its row away. `on` names what was hit. */
export function noteTap(on: string, event: GestureResponderEvent) {
  first = { on, tap: tapOf(event) };
}

/**
 * Whether a press is only the rest of a double tap, on what has slid under the finger since.
 * Unlike `useOneTap` it lets quick taps elsewhere through, and a list's rows need no state for it.
 */
export const isStrayTap = (event: GestureResponderEvent, on?: string) =>
  isSecondTap(event, DOUBLE_TAP_MS, on);

/** The same for slow hands, where something else comes up under the finger by itself. */
export const isSlowStrayTap = (event: GestureResponderEvent) =>
  isSecondTap(event, SLOW_DOUBLE_TAP_MS);

function isSecondTap(event: GestureResponderEvent, longestPauseMs: number, on?: string) {
  const second = tapOf(event);
  if (!second || !first?.tap || first.on === on) return false;
  const { at, x, y } = first.tap;
  return second.at - at < longestPauseMs && Math.hypot(second.x - x, second.y - y) < SAME_SPOT;
}
