import { type Href, router, useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';
import { sessionStore } from '@/data/api/tokenStore';
import { useSession } from '@/data/session/SessionProvider';

/** Opens the next screen, once, and never again begins with the story. */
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
    // Seeing it twice is better than not getting on.
    await sessionStore.markOnboardingSeen().catch(() => {});
    if (status === 'signedIn') router.replace('/today');
    else router.push(next);
  };
}
