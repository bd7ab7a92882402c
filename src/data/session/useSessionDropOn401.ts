import { useEffect } from 'react';
import { isUnauthorizedError } from '../api/errors';
import { sessionEpoch } from './epoch';
import { useSession } from './SessionProvider';

/** The service no longer knows this session. What a former one was refused says nothing about it. */
export const isSessionRefused = (error: unknown) =>
  isUnauthorizedError(error) && error.epoch === sessionEpoch();

/**
 * Takes the error of a query or of a change. When the session is dead, the member is signed out
 * without a word: the front door explains itself.
 */
export function useSessionDropOn401(error: unknown) {
  const { signOut } = useSession();

  useEffect(() => {
    if (!isSessionRefused(error)) return;
    signOut().catch(() => {
      // Without a connection nobody is signed out. The next request is refused again.
    });
  }, [error, signOut]);
}
