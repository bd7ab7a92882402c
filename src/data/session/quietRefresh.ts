import { useEffect, useEffectEvent } from 'react';
import { onAppActiveChange } from '../platform/appState';
import { useSession } from './SessionProvider';

/** Reads the member and the family anew. When that fails, what is known of them stays. */
export function useQuietRefresh() {
  const { refresh } = useSession();
  return async () => {
    await refresh().catch(() => {});
  };
}

/** For screens whose subject others may have changed since the app was started. */
export function useRefreshOnOpening() {
  const refresh = useEffectEvent(useQuietRefresh());
  useEffect(() => void refresh(), []);
}

/** An address is confirmed in the mail app: whoever comes back from there may be proven now. */
export function useRefreshOnReturn(enabled: boolean) {
  const refresh = useEffectEvent(useQuietRefresh());

  useEffect(() => {
    if (!enabled) return;
    return onAppActiveChange((isActive) => {
      if (isActive) void refresh();
    });
  }, [enabled]);
}
