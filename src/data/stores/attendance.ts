import { onAppActiveChange } from '../platform/appState';
import { createSignal } from './createSignal';

/** A phone on the kitchen table may stay awake all day. */
const LEFT_AFTER_MS = 3 * 60_000;

let seenAt = Date.now();
const returns = createSignal<void>();

/** Calls back when somebody looks at the app again, or touches a phone that was left alone. */
export const onReturn = returns.listen;

/** Nobody has touched the phone for a while. */
export const isUnattended = () => Date.now() - seenAt > LEFT_AFTER_MS;

/** For `onStartShouldSetResponderCapture`, which sees each touch first, and leaves it to others. */
export function noticeTouch(): false {
  const wasLeft = isUnattended();
  seenAt = Date.now();
  if (wasLeft) returns.tell();
  return false;
}

// For the life of the app, and ahead of all who ask whether somebody is there.
onAppActiveChange((isActive) => {
  if (!isActive) return;
  seenAt = Date.now();
  returns.tell();
});
