import { useEffect, useEffectEvent } from 'react';
import { useQuietRefresh, useRefreshOnReturn } from '@/data/session/quietRefresh';

const PAUSE_MS = 6000;

/** The link in the letter may be opened on any device: this one finds out by asking. */
export function useFreshSession(isWaiting: boolean) {
  const refreshQuietly = useEffectEvent(useQuietRefresh());
  useRefreshOnReturn(true);

  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => refreshQuietly(), PAUSE_MS);
    return () => clearInterval(timer);
  }, [isWaiting]);
}
