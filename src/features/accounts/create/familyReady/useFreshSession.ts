import { useEffect, useEffectEvent } from 'react';
import { onAppActiveChange } from '@/data/platform/appState';
import { useSession } from '@/data/session/SessionProvider';

const PAUSE_MS = 6000;

/** The link in the letter may be opened on any device: this one finds out by asking. */
export function useFreshSession(isWaiting: boolean) {
  const { refresh } = useSession();
  const refreshQuietly = useEffectEvent(() => {
    refresh().catch(() => {});
  });

  useEffect(
    () =>
      onAppActiveChange((isActive) => {
        if (isActive) refreshQuietly();
      }),
    [],
  );

  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => refreshQuietly(), PAUSE_MS);
    return () => clearInterval(timer);
  }, [isWaiting]);
}
