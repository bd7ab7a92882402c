import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import type { LocalFile } from '@/data/platform/fileSystem';
import { useSession } from '@/data/session/SessionProvider';
import { holdSharedText, takeShare, usePendingShare } from '@/data/stores/pendingShare';
import { createPhotoAdoption } from './createPhotoAdoption';

type Adopted = { photo: LocalFile | null; key: number };

/** Takes what another app has handed over: a text for the banner, a photo for the camera sheet. */
export function useSharedIntoChat(openCamera: () => void) {
  const pending = usePendingShare();
  const isSignedIn = useSession().status === 'signedIn';
  // Under another screen the share stays pending: that is what brings the chat forward.
  const isOnTop = useIsFocused();
  const [adoption] = useState(createPhotoAdoption);
  const [{ photo, key }, setAdopted] = useState<Adopted>({ photo: null, key: 0 });

  const take = useEffectEvent(async () => {
    const share = takeShare();
    if (share?.kind === 'text') holdSharedText(share.text);
    if (share?.kind !== 'photo') return;
    const copy = await adoption.adopt(share.photo);
    if (!copy) return;
    setAdopted((before) => ({ photo: copy, key: before.key + 1 }));
    openCamera();
  });

  useEffect(() => {
    if (pending && isSignedIn && isOnTop) void take();
  }, [pending, isSignedIn, isOnTop]);
  useEffect(() => adoption.abandon, [adoption]);

  return { photo, key, clear: () => setAdopted((before) => ({ ...before, photo: null })) };
}
