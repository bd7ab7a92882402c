import type { QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { onAppActiveChange } from '../platform/appState';
import { tokenSlot } from '../platform/tokenSlot';
import type { Session } from './createSession';
import { probeSession } from './probeSession';
import { onRefusal } from './refusal';
import { sessionStore } from './tokenStore';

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

    // Started in a tunnel, the app may stand at the front door with a good session in its
    // pocket. Back on the screen, it asks once more.
    const stopWatching = onAppActiveChange(async (isActive) => {
      if (!isActive || isRunning || session.state.get().status !== 'anonymous') return;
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
