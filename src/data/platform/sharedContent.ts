import { ShareIntentModule } from 'expo-share-intent';
import { useEffect, useEffectEvent } from 'react';
import { onAppActiveChange } from './appState';

export type SharedFile = {
  /** Where the other app keeps it. We may read it there only for a while. */
  contentUri: string;
  /** Of a copy in our cache, or of a file that is closed to us. */
  filePath?: string | null;
  fileName?: string | null;
  mimeType?: string | null;
};

export type SharedContent = { text?: string | null; files?: SharedFile[] | null };

/**
 * Calls back once for everything that another app hands to ours. It listens to the phone itself:
 * the package's hook passes on either the path or the address of a file.
 */
export function useSharedContent(receive: (shared: SharedContent) => void) {
  const hear = useEffectEvent((event: { value: unknown }) => receive(event.value as SharedContent));

  useEffect(() => {
    const subscription = ShareIntentModule?.addListener('onChange', (event) => hear(event));
    // What has started the app waits until it is asked for.
    const ask = () => ShareIntentModule?.getShareIntent('');
    ask();
    const stopAsking = onAppActiveChange((isActive) => isActive && ask());
    return () => {
      subscription?.remove();
      stopAsking();
    };
  }, []);
}
