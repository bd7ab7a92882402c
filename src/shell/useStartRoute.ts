import { router, usePathname } from 'expo-router';
import { useEffect } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { findStartRoute } from './findStartRoute';

/**
 * Navigates from `/`, which has no screen, to the start route, unless a deep link or `prepareStart`
 * has already chosen one. Returns whether that is done: nothing is rendered before.
 */
export function useStartRoute(): boolean {
  const { status } = useSession();
  const isOpen = usePathname() !== '/';

  useEffect(() => {
    if (isOpen || status === 'loading') return;
    let isOutdated = false;
    findStartRoute(status === 'signedIn').then((place) => {
      // `/` has no screen to which «Назад» could lead. `replace` would remount the whole app.
      if (!isOutdated) router.navigate(place);
    });
    return () => {
      isOutdated = true;
    };
  }, [isOpen, status]);

  return isOpen && status !== 'loading';
}
