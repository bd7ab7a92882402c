import type { QueryClient } from '@tanstack/react-query';
import type { MeResponse } from '@/contracts/auth';
import type { Family, FamilyMember } from '@/contracts/members';
import { api } from '../api';
import { isUnauthorizedError } from '../api/errors';
import { clearCalendarCache } from '../cache/familyData';
import { forgetOfflineData, setOfflineDataAside } from '../offline/snapshot';
import { tokenSlot } from '../platform/tokenSlot';
import { clearStoredNativePushToken, storedNativePushToken } from '../push/deviceToken';
import { createStore } from '../stores/createStore';
import { clearFirstPhrase } from '../stores/firstPhrase';
import { clearPendingShare } from '../stores/pendingShare';
import { beginEpoch, sessionEpoch } from './epoch';
import { noSession, sessionStore } from './tokenStore';

export type SessionState =
  | { status: 'loading' | 'anonymous'; member: null; family: null }
  | { status: 'signedIn'; member: FamilyMember; family: Family };

export type Session = ReturnType<typeof createSession>;

function dropWhatWaitsForChat() {
  clearPendingShare();
  clearFirstPhrase();
}

/** Who is signed in, and every way for that to change. The token itself stays in secure storage. */
export function createSession(client: QueryClient) {
  const state = createStore<SessionState>({ status: 'loading', member: null, family: null });
  let hadSession = false;

  function signInWith({ member, family }: MeResponse) {
    // A link may sign somebody in over the member before, who never passes the front door.
    if (hadSession && state.get().member?.id !== member.id) dropWhatWaitsForChat();
    beginEpoch();
    hadSession = true;
    state.set({ status: 'signedIn', member, family });
  }

  function leave(letGoOfOfflineData: () => void) {
    clearCalendarCache(client);
    letGoOfOfflineData();
    // Without a session before it, a shared photo or a first phrase belongs to the newcomer.
    if (hadSession) dropWhatWaitsForChat();
    hadSession = false;
    state.set({ status: 'anonymous', member: null, family: null });
  }

  /** Back to the front door. The stored token is the caller's business. */
  const reset = () => leave(forgetOfflineData);

  /** The same while the token may still be good: unsent messages wait for the member's return. */
  const stepOut = () => leave(setOfflineDataAside);

  /** What another tab has stored is not this one's to delete: it only follows. */
  async function deleteTokenAndReset() {
    if (tokenSlot.isTakenOver()) return;
    await sessionStore.clearToken().catch(() => {});
    reset();
  }

  /** Another tab has signed in or out: this one lets go of its member, and starts anew. */
  const followOtherTab = (start: () => void) =>
    sessionStore.trackCleanup(async () => {
      if (!tokenSlot.isTakenOver()) return;
      beginEpoch();
      stepOut();
      tokenSlot.follow();
      start();
    });

  /** Ends the session of this token. Whoever has signed in meanwhile stays. */
  const closeSession = (token: string | null, clearMore?: () => Promise<void>) =>
    sessionStore.trackCleanup(async () => {
      if ((await sessionStore.loadToken().catch(() => token)) !== token) return;
      await clearMore?.();
      await deleteTokenAndReset();
    });

  async function requireSessionToken(): Promise<string> {
    const epoch = sessionEpoch();
    const token = await sessionStore.loadToken();
    if (token) return token;
    await closeSession(token);
    throw noSession(epoch);
  }

  async function refresh(): Promise<MeResponse> {
    const token = await requireSessionToken();
    try {
      const answer = await api.me(token);
      // Somebody else may have signed in while the service was thinking.
      if (answer.member.id === state.get().member?.id) signInWith(answer);
      return answer;
    } catch (error) {
      if (isUnauthorizedError(error)) void closeSession(token);
      throw error;
    }
  }

  async function endSession(tellService: (token: string, pushToken?: string) => Promise<unknown>) {
    const [token, pushToken] = await Promise.all([
      sessionStore.loadToken(),
      storedNativePushToken().catch(() => null),
    ]);
    if (token) {
      await tellService(token, pushToken ?? undefined).catch((error) => {
        // A session that is gone already has been left. Any other failure keeps the member in.
        if (!isUnauthorizedError(error)) throw error;
      });
    }
    await closeSession(token, clearStoredNativePushToken);
  }

  let signingOut: { epoch: number; done: Promise<void> } | null = null;

  /** Every list on the screen finds a session dead at the same moment: the service hears it once. */
  function signOut() {
    if (signingOut?.epoch === sessionEpoch()) return signingOut.done;
    const done = endSession((token, pushToken) =>
      api.logout(token, pushToken ? { pushDeviceToken: pushToken } : undefined),
    ).finally(() => {
      if (signingOut?.done === done) signingOut = null;
    });
    signingOut = { epoch: sessionEpoch(), done };
    return done;
  }

  return {
    state,
    signInWith,
    reset,
    stepOut,
    followOtherTab,
    closeSession,
    requireSessionToken,
    refresh,

    signOut,
    signOutAll: () => endSession((token) => api.logoutAll(token)),

    sessionEpoch,

    /** Ends the session a request found dead; false when it was an earlier one. */
    sessionExpired(askedIn: number): boolean {
      if (askedIn !== sessionEpoch()) return false;
      void sessionStore.trackCleanup(async () => {
        if (askedIn === sessionEpoch()) await deleteTokenAndReset();
      });
      return true;
    },

    /** Shows what the service has just confirmed: the day the family is deleted, or none. */
    noteFamilyDeletion(cancelAt: string | null) {
      const current = state.get();
      if (current.status !== 'signedIn') return;
      const pendingDeletion = cancelAt && {
        initiatorMemberId: current.member.id,
        initiatorDisplayName: current.member.displayName,
        cancelAt,
      };
      state.set({
        ...current,
        family: { ...current.family, pendingDeletion: pendingDeletion || null },
      });
    },
  };
}
