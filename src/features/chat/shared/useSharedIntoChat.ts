import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import type { LocalFile } from '@/data/platform/fileSystem';
import { useSession } from '@/data/session/SessionProvider';
import { holdSharedText, takeShare, usePendingShare } from '@/data/stores/pendingShare';

type Taken = { photo: LocalFile | null; key: number };

/** Receives what another app has shared: a text for the banner, a photo for the camera sheet. */
export function useSharedIntoChat(openCamera: () => void) {
  const pending = usePendingShare();
  const isSignedIn = useSession().status === 'signedIn';
  // While another screen covers the chat the share stays pending, which then opens the chat.
  const isOnTop = useIsFocused();
  const [{ photo, key }, setTaken] = useState<Taken>({ photo: null, key: 0 });

  const take = useEffectEvent(() => {
    const share = takeShare();
    if (share?.kind === 'text') holdSharedText(share.text);
    if (share?.kind !== 'photo') return;
    setTaken((before) => ({ photo: share.photo, key: before.key + 1 }));
    openCamera();
  });

  useEffect(() => {
    if (pending && isSignedIn && isOnTop) take();
  }, [pending, isSignedIn, isOnTop]);

  return { photo, key, clear: () => setTaken((before) => ({ ...before, photo: null })) };
}
