import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useSession } from '../session/SessionProvider';
import { keepFresh } from './keepFresh';

/** Refetches stale data of open screens. Mounted once for the life of the app. */
export function useFreshScreens() {
  const client = useQueryClient();
  const { member, family } = useSession();
  const hasKids = family?.members.some(({ role }) => role === 'CHILD') ?? false;
  const isSignedIn = member !== null;

  useEffect(() => {
    if (isSignedIn) return keepFresh(client, hasKids);
  }, [client, isSignedIn, hasKids]);
}
