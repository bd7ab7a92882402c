import type { GestureResponderEvent } from 'react-native';

/** The longest pause between the two halves of a double tap, for slow hands, too. */
export const DOUBLE_TAP_MS = 800;

/** How far apart the two taps may be: a finger never hits the very same point. Half a row. */
const SAME_SPOT = 24;

export type Tap = { at: number; x: number; y: number };
export type Press = { control: string; repeats: boolean; tap: Tap };

/** Null for key presses and screen readers. In browsers, a key press even lacks `nativeEvent`. */
export const tapOf = ({ timeStamp, nativeEvent }: GestureResponderEvent): Tap | null =>
  nativeEvent?.pageX ? { at: timeStamp, x: nativeEvent.pageX, y: nativeEvent.pageY } : null;

/**
 * People tap twice where once is enough. The second tap hits the same spot or the same control,
 * whatever that control does by now, and even if another one has appeared under the finger. A quick
 * tap elsewhere is meant, and so is one more step of a control that `repeats`.
 */
export function isSecondTap(last: Press | null, next: Press): boolean {
  if (!last || next.tap.at - last.tap.at >= DOUBLE_TAP_MS) return false;
  if (last.repeats && next.repeats) return false;
  const distance = Math.hypot(next.tap.x - last.tap.x, next.tap.y - last.tap.y);
  return next.control === last.control || distance < SAME_SPOT;
}
