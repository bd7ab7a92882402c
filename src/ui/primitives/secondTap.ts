import type { GestureResponderEvent } from 'react-native';

/** The longest pause between the two halves of a double tap, for slow hands, too. */
export const DOUBLE_TAP_MS = 800;

/** A finger never comes down twice on the very same point. Half a row. */
const SAME_SPOT = 24;

export type Tap = { at: number; x: number; y: number };
export type Press = { control: string; repeats: boolean; tap: Tap };

/** A key and a screen reader press at no point. A browser's key even comes without `nativeEvent`. */
export const tapOf = ({ timeStamp, nativeEvent }: GestureResponderEvent): Tap | null =>
  nativeEvent?.pageX ? { at: timeStamp, x: nativeEvent.pageX, y: nativeEvent.pageY } : null;

/**
 * People tap twice where once is enough. The second half is on the same spot or the same control,
 * whatever that control means by now, and even if another one has come up under the finger. A quick
 * tap elsewhere is meant, and so is one more step of what `repeats`.
 */
export function isSecondTap(last: Press | null, next: Press): boolean {
  if (!last || next.tap.at - last.tap.at >= DOUBLE_TAP_MS) return false;
  if (last.repeats && next.repeats) return false;
  const distance = Math.hypot(next.tap.x - last.tap.x, next.tap.y - last.tap.y);
  return next.control === last.control || distance < SAME_SPOT;
}
