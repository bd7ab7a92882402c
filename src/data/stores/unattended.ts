import { onAppActiveChange } from '../platform/appState';
import { createSignal } from './createSignal';

/** A phone on the kitchen table may stay awake all day. After this time it counts as unattended. */
const LEFT_AFTER_MS = 3 * 60_000;

let seenAt = Date.now();
const returns = createSignal<void>();

/** Calls back when the app returns to the foreground, or an unattended phone is touched. */
export const onReturn = returns.listen;

/** Nobody has touched the phone for a while. */
export const isUnattended = () => Date.now() - seenAt > LEFT_AFTER_MS;

/** For `onStartShouldSetResponderCapture`, which gets each touch first. False lets it pass on. */
export function noticeTouch(): false {
  const wasLeft = isUnattended();
  seenAt = Date.now();
  if (wasLeft) returns.tell();
  return false;
}

// Added at import, before listeners that call `isUnattended`, and never removed.
onAppActiveChange((isActive) => {
  if (!isActive) return;
  seenAt = Date.now();
  returns.tell();
});
