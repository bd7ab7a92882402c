import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import type { Kind } from './kinds';

/**
 * Calls `act` whenever `occasion` changes, and after every fetch of this kind of data, even if it
 * brings nothing new. The fetch doesn't re-render the component.
 */
export function useOnFetched(kind: Kind, occasion: unknown, act: () => void) {
  const client = useQueryClient();
  const actNow = useEffectEvent(act);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller decides when to run it again.
  useEffect(() => {
    actNow();
    return client.getQueryCache().subscribe((event) => {
      const hasCome =
        event.type === 'updated' && event.action.type === 'success' && !event.action.manual;
      if (hasCome && event.query.queryKey[0] === kind) actNow();
    });
  }, [client, kind, occasion]);
}
