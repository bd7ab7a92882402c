import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import type { Kind } from './kinds';

/**
 * Acts on every new occasion, and again whenever the service has sent data of this kind, also when
 * it is the same as before. A screen that only listens isn't drawn anew for that.
 */
export function useOnFetched(kind: Kind, occasion: unknown, act: () => void) {
  const client = useQueryClient();
  const actNow = useEffectEvent(act);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the occasion is for the caller to name.
  useEffect(() => {
    actNow();
    return client.getQueryCache().subscribe((event) => {
      const hasCome =
        event.type === 'updated' && event.action.type === 'success' && !event.action.manual;
      if (hasCome && event.query.queryKey[0] === kind) actNow();
    });
  }, [client, kind, occasion]);
}
