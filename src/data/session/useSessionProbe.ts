import type { QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { sessionStore } from '../api/tokenStore';
import { onAppActiveChange } from '../platform/appState';
import { tokenSlot } from '../platform/tokenSlot';
import type { Session } from './createSession';
import { ME } from './me';
import { probeSession } from './probeSession';
import { onUnauthorized } from './unauthorized';

/** Checks at startup, and whenever there is reason to, whether the member is still signed in. */
export function useSessionProbe(session: Session, client: QueryClient) {
  useEffect(() => {
    let isCancelled = false;
    let isRunning = false;

    const probe = async () => {
      isRunning = true;
      await probeSession({ session, client, isCancelled: () => isCancelled });
      isRunning = false;
    };

    const stopWatching = onAppActiveChange(async (isActive) => {
      if (!isActive || isRunning) return;
      // The e-mail address may have been confirmed in the mail app, or the family changed.
      if (session.me()) return client.invalidateQueries(ME);
      // After an offline start the app may show the sign-in, although the stored token is valid.
      const token = await sessionStore.loadToken().catch(() => null);
      if (token && !isRunning && !isCancelled) await probe();
    });

    const stopListening = onUnauthorized(session.doubt);
    const stopFollowing = tokenSlot.onTakenOver(() => session.followOtherTab(probe));

    void probe();
    return () => {
      isCancelled = true;
      stopWatching();
      stopListening();
      stopFollowing();
    };
  }, [session, client]);
}
