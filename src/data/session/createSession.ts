import { type QueryClient, replaceEqualDeep } from '@tanstack/react-query';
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

type SignedIn = { status: 'signedIn'; member: FamilyMember; family: Family };
export type SessionState =
  { status: 'loading' | 'anonymous'; member: null; family: null } | SignedIn;

type News<Whole extends { id: string }> = Partial<Whole> & Pick<Whole, 'id'>;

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
    // The member is asked about every minute: an answer that says the same draws nothing anew.
    state.set(replaceEqualDeep(state.get(), { status: 'signedIn', member, family }));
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

  /** Counts what was confirmed: a refresh that was asked for before doesn't know it yet. */
  let confirmations = 0;

  function confirm(news: (now: SignedIn) => Partial<SignedIn> | false) {
    const now = state.get();
    const changed = now.status === 'signedIn' && news(now);
    if (!changed) return;
    confirmations += 1;
    state.set({ ...now, ...changed });
  }

  /** Shows what the service has just said of the member. The next refresh brings the rest. */
  const noteMember = (news: News<FamilyMember>) =>
    confirm(({ member, family }) => {
      if (member.id !== news.id) return false;
      const own = { ...member, ...news };
      const members = family.members.map((one) => (one.id === own.id ? own : one));
      return { member: own, family: { ...family, members } };
    });

  /** For requests whose success says by itself what the member is from now on. */
  async function changeMember(
    send: (token: string) => Promise<unknown>,
    news: Partial<FamilyMember>,
  ) {
    const { member } = state.get();
    await send(await requireSessionToken());
    if (member) noteMember({ ...news, id: member.id });
  }

  const noteFamily = (news: News<Family>) =>
    confirm(({ family }) => family.id === news.id && { family: { ...family, ...news } });

  async function refresh(): Promise<MeResponse> {
    const token = await requireSessionToken();
    const before = confirmations;
    try {
      const answer = await api.me(token);
      // Somebody else may have signed in while the service was thinking.
      const isOurs = answer.member.id === state.get().member?.id;
      if (isOurs && before === confirmations) signInWith(answer);
      return answer;
    } catch (error) {
      if (isUnauthorizedError(error)) void closeSession(token);
      throw error;
    }
  }

  let isDoubted = false;

  /**
   * A request was refused. That may be a slip on the way, so the service is asked who this is, and
   * only its refusal of that ends the session. When nobody answers, the next refusal asks again.
   */
  async function doubt() {
    if (isDoubted || state.get().status !== 'signedIn') return;
    isDoubted = true;
    await refresh().catch(() => {});
    isDoubted = false;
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

  return {
    state,
    signInWith,
    reset,
    stepOut,
    followOtherTab,
    closeSession,
    requireSessionToken,
    refresh,
    doubt,
    noteMember,
    changeMember,
    noteFamily,

    signOut: () =>
      endSession((token, pushToken) =>
        api.logout(token, pushToken ? { pushDeviceToken: pushToken } : undefined),
      ),
    signOutAll: () => endSession((token) => api.logoutAll(token)),
  };
}
