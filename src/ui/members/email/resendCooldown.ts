import { useLayoutEffect, useState } from 'react';
import { ApiError } from '@/data/api/errors';
import { createStore, useStore } from '@/data/stores/createStore';

export const RESEND_PAUSE_SEC = 30;

/** When each member may request the next email. Leaving the screen doesn't shorten the wait. */
const deadlines = createStore<ReadonlyMap<string, number>>(new Map());

/** `key` is the member's id; without one there is no wait. */
export function useResendCooldown(key?: string) {
  const deadline = useStore(deadlines).get(key ?? '') ?? 0;
  const [now, setNow] = useState(Date.now);
  const wait = Math.max(0, Math.ceil((deadline - now) / 1000));
  const isWaiting = wait > 0;

  // Before the first paint: if the pause began on another screen, `now` is stale here.
  useLayoutEffect(() => {
    if (deadline > 0) setNow(Date.now());
    if (!isWaiting) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [deadline, isWaiting]);

  const arm = (seconds = RESEND_PAUSE_SEC) => {
    if (key) deadlines.set(new Map(deadlines.get()).set(key, Date.now() + seconds * 1000));
  };
  return { wait, arm };
}

/** «0:05», «0:59», «1 мин», «2 мин» */
export const resendWaitLabel = (seconds: number) =>
  seconds < 60 ? `0:${String(seconds).padStart(2, '0')}` : `${Math.ceil(seconds / 60)} мин`;

/** How long the service asks us to wait after too many requests. Null for other errors. */
export const retryAfterFrom = (error: unknown) =>
  error instanceof ApiError && error.status === 429 ? error.retryAfterSec : null;
