/*
 * Builds the session value once for the whole tree and shares it through a context.
 * `createSession` holds the functions that change the signed-in member, `useSessionState` supplies
 * the state, and the other hooks add joining, email sign-in and family actions on top.
 */
import { useQueryClient } from '@tanstack/react-query';
import { createContext, type PropsWithChildren, useContext, useState } from 'react';
import type { AuthSession } from '@/contracts/auth';
import { SavedDataBoundary } from '../offline/SavedDataBoundary';
import { useOfflineSnapshotWriter } from '../offline/snapshot';
import { acceptSession } from './acceptSession';
import { createSession } from './createSession';
import { useDeviceTimezone } from './useDeviceTimezone';
import { useEmailAuth } from './useEmailAuth';
import { useFamilyActions } from './useFamilyActions';
import { useJoining } from './useJoining';
import { useSessionProbe } from './useSessionProbe';
import { useSessionState } from './useSessionState';

const SessionContext = createContext<ReturnType<typeof useSessionValue> | null>(null);

/** Mounted once for the life of the app, inside the `QueryClientProvider`. */
export function SessionProvider({ children }: PropsWithChildren) {
  return (
    <SavedDataBoundary client={useQueryClient()}>
      <SessionScope>{children}</SessionScope>
    </SavedDataBoundary>
  );
}

/**
 * A component of its own, so that the hooks of `useSessionValue` run below `SavedDataBoundary`.
 */
function SessionScope({ children }: PropsWithChildren) {
  return <SessionContext value={useSessionValue()}>{children}</SessionContext>;
}

export function useSession() {
  const session = useContext(SessionContext);
  if (!session) throw new Error('useSession вне SessionProvider');
  return session;
}

function useSessionValue() {
  const client = useQueryClient();
  // Created once and kept: the session counts pending changes and remembers the token being signed
  // out in its closure, and a second one would know of neither.
  const [session] = useState(() => createSession(client));
  const state = useSessionState(client);

  const { signInWith, refresh } = session;
  // Joining and email sign-in share this path, so both clear the previous member's cache before
  // the new member is shown.
  const accept = (answer: AuthSession) => acceptSession(answer, { client, signInWith });
  const joining = useJoining(accept);
  const emailAuth = useEmailAuth(session, accept);
  const actions = useFamilyActions(session);

  useSessionProbe(session, client);
  useOfflineSnapshotWriter(client, state.member, state.family);
  useDeviceTimezone(state.member, actions.updateSelf);

  // Other functions of `session`, such as `reset` and `change`, are not passed on to screens.
  return {
    ...state,
    ...joining,
    ...emailAuth,
    ...actions,
    refresh,
    signOut: session.signOut,
    signOutAll: session.signOutAll,
  };
}
