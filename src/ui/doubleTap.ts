import type { GestureResponderEvent } from 'react-native';
import { DOUBLE_TAP_MS } from './useOneTap';

/** A finger never comes down twice on the very same point. Half a row. */
const SAME_SPOT = 24;

let first: { on: string; at: number; x: number; y: number } | null = null;

/** For a tap that takes its row away. `on` names what was hit. */
export function noteTap(on: string, { timeStamp, nativeEvent }: GestureResponderEvent) {
  first = { on, at: timeStamp, x: nativeEvent.pageX, y: nativeEvent.pageY };
}

/**
 * Whether a press is only the rest of a double tap, on what has slid under the finger since.
 * Unlike `useOneTap` it lets quick taps elsewhere through, and a list's rows need no state for it.
 */
export function isStrayTap({ timeStamp, nativeEvent }: GestureResponderEvent, on?: string) {
  if (!first || first.on === on || timeStamp - first.at >= DOUBLE_TAP_MS) return false;
  // A key and a screen reader press at no point at all, which a browser may call zero.
  if (!nativeEvent.pageX) return false;
  return Math.hypot(nativeEvent.pageX - first.x, nativeEvent.pageY - first.y) < SAME_SPOT;
}
