import type { QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { sessionStore } from '../api/tokenStore';
import { onAppActiveChange } from '../platform/appState';
import { tokenSlot } from '../platform/tokenSlot';
import type { Session } from './createSession';
import { ME } from './me';
import { checkSession, probeSession } from './probeSession';
import { onUnauthorized } from './unauthorized';

/** The pause between attempts while nothing can be shown without the service. */
const TRY_AGAIN_MS = 5000;

/** Checks at startup, and whenever there is reason to, whether the member is still signed in. */
export function useSessionProbe(session: Session, client: QueryClient) {
  useEffect(() => {
    let isCancelled = false;
    let isRunning = false;
    let nextTry: ReturnType<typeof setTimeout> | undefined;

    const run = async (check: typeof probeSession) => {
      clearTimeout(nextTry);
      isRunning = true;
      await check({ session, client, isCancelled: () => isCancelled });
      isRunning = false;
      if (session.me() === undefined && !isCancelled) {
        nextTry = setTimeout(() => run(checkSession), TRY_AGAIN_MS);
      }
    };
    const probe = () => run(probeSession);

    const stopWatching = onAppActiveChange(async (isActive) => {
      if (!isActive || isRunning) return;
      // The e-mail address may have been confirmed in the mail app, or the family changed.
      if (session.me()) return client.invalidateQueries(ME);
      // After an offline start without persisted data, the stored token has yet to be checked.
      const token = await sessionStore.loadToken().catch(() => null);
      if (token && !isRunning && !isCancelled) await probe();
    });

    const stopListening = onUnauthorized(session.doubt);
    const stopFollowing = tokenSlot.onTakenOver(() => session.followOtherTab(probe));

    void probe();
    return () => {
      isCancelled = true;
      clearTimeout(nextTry);
      stopWatching();
      stopListening();
      stopFollowing();
    };
  }, [session, client]);
}
