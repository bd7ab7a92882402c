import { useShareIntent } from 'expo-share-intent';
import { useEffect, useEffectEvent } from 'react';
import type { ShareIntent } from '../stores/pendingShare';

/** Calls back once for everything that another app hands to ours. */
export function useSharedContent(receive: (shared: ShareIntent) => void) {
  const { hasShareIntent, shareIntent, resetShareIntent } = useShareIntent();

  const take = useEffectEvent(() => {
    if (!hasShareIntent) return;
    // Forgotten at once, or the next return to the app would bring it again.
    resetShareIntent();
    receive(shareIntent);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each share is an object of its own.
  useEffect(() => take(), [shareIntent]);
}
