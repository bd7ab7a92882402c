import { type Href, router, useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';
import { sessionStore } from '@/data/api/tokenStore';
import { useSession } from '@/data/session/SessionProvider';

/** Opens the next screen, once, and marks the story as seen. */
export function useLeave() {
  const { status } = useSession();
  const isLeaving = useRef(false);

  useFocusEffect(
    useCallback(() => {
      isLeaving.current = false;
    }, []),
  );

  return async (next: Href) => {
    if (isLeaving.current) return;
    isLeaving.current = true;
    // If saving fails, the story shows again next time. That is better than being stuck here.
    await sessionStore.markOnboardingSeen().catch(() => {});
    if (status === 'signedIn') router.replace('/today');
    else router.push(next);
  };
}
