import { SESSION_ENDED_BY_PASSWORD } from '@/contracts/accountConstants';
import { showActionToast } from '../stores/actionToast';

const PAUSE_MS = 60_000;
let shownAt = 0;

/**
 * Tells the member why the app is about to ask for a password: someone changed it on another
 * device. Every open request fails at that moment, one notice a minute is enough.
 */
export function noteUnauthorized(status: number, message: string, now = Date.now()): boolean {
  if (status !== 401 || message !== SESSION_ENDED_BY_PASSWORD) return false;
  if (now - shownAt < PAUSE_MS) return false;
  shownAt = now;
  showActionToast({ text: message });
  return true;
}
