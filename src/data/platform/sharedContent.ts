import { ShareIntentModule } from 'expo-share-intent';
import { useEffect, useEffectEvent } from 'react';
import { onAppActiveChange } from './appState';

export type SharedFile = {
  /** URI in the other app. We can read it only for a short time. */
  contentUri: string;
  /** Path of a copy in our cache, or of a file that we can't read. */
  filePath?: string | null;
  fileName?: string | null;
  mimeType?: string | null;
};

export type SharedContent = { text?: string | null; files?: SharedFile[] | null };

/**
 * Calls back once for everything that another app shares with ours. Uses the native module, since
 * the package's hook passes on either the path or the URI of a file.
 */
export function useSharedContent(receive: (shared: SharedContent) => void) {
  const hear = useEffectEvent((event: { value: unknown }) => receive(event.value as SharedContent));

  useEffect(() => {
    const subscription = ShareIntentModule?.addListener('onChange', (event) => hear(event));
    // Content that was shared to start the app is only sent on request.
    const ask = () => ShareIntentModule?.getShareIntent('');
    ask();
    const stopAsking = onAppActiveChange((isActive) => isActive && ask());
    return () => {
      subscription?.remove();
      stopAsking();
    };
  }, []);
}
