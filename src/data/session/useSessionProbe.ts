import type { QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { sessionStore } from '../api/tokenStore';
import { onAppActiveChange } from '../platform/appState';
import { tokenSlot } from '../platform/tokenSlot';
import type { Session } from './createSession';
import { ME } from './me';
import { probeSession } from './probeSession';
import { onRefusal } from './refusal';

/** Decides at start whether the app opens signed in, and later whether it still is. */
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
      // An address may have been confirmed in the mail app, or the family changed since.
      if (session.me()) return client.invalidateQueries(ME);
      // Started in a tunnel, the app may stand at the front door with a good session in its pocket.
      const token = await sessionStore.loadToken().catch(() => null);
      if (token && !isRunning && !isCancelled) await probe();
    });

    const stopListening = onRefusal(session.doubt);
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
