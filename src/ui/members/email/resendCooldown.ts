import { useLayoutEffect, useState } from 'react';
import { ApiError } from '@/data/api/errors';
import { createStore, useStore } from '@/data/stores/createStore';

export const RESEND_PAUSE_SEC = 30;

/** When each member may ask for the next letter. Leaving a screen doesn't shorten the wait. */
const deadlines = createStore<ReadonlyMap<string, number>>(new Map());

/** The key is the member's id; without one nobody waits. */
export function useResendCooldown(key?: string) {
  const deadline = useStore(deadlines).get(key ?? '') ?? 0;
  const [now, setNow] = useState(Date.now);
  const wait = Math.max(0, Math.ceil((deadline - now) / 1000));
  const isWaiting = wait > 0;

  // Before the screen is drawn: a pause that began elsewhere meets an old clock here.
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

/** How long the service wants us to wait, when that is why it refused. */
export const retryAfterFrom = (error: unknown) =>
  error instanceof ApiError && error.status === 429 ? error.retryAfterSec : null;
