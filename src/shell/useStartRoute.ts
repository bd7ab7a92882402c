import { router, usePathname } from 'expo-router';
import { useEffect } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { findStartRoute } from './findStartRoute';

/**
 * Decides where the app opens, unless an address says so or storage did (`prepareStart.ts`). «/»
 * names no screen, and none is drawn before this is known. Whatever leads further waits for it, too.
 */
export function useStartRoute(): boolean {
  const { status } = useSession();
  const isOpen = usePathname() !== '/';

  useEffect(() => {
    if (isOpen || status === 'loading') return;
    let isOutdated = false;
    findStartRoute(status === 'signedIn').then((place) => {
      // Nothing is drawn that could lie beneath. `replace` would begin the whole app anew.
      if (!isOutdated) router.navigate(place);
    });
    return () => {
      isOutdated = true;
    };
  }, [isOpen, status]);

  return isOpen && status !== 'loading';
}
