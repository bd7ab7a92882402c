import type { QueryClient } from '@tanstack/react-query';
import { REMOVED_FROM_FAMILY, SESSION_ENDED_BY_PASSWORD } from '@/contracts/accountConstants';
import type { MeResponse } from '@/contracts/auth';
import { api } from '../api';
import { beginEpoch, sessionEpoch } from '../api/epoch';
import { isUnauthorizedError, SignedOutError } from '../api/errors';
import { noSession, SESSION_OVER, sessionStore } from '../api/tokenStore';
import { clearCalendarCache } from '../cache/familyData';
import { clearOfflineStorage } from '../offline/files';
import { forgetOfflineData, setOfflineDataAside } from '../offline/snapshot';
import { tokenSlot } from '../platform/tokenSlot';
import { forgetNativePush, storedNativePushToken } from '../push/deviceToken';
import { showActionToast } from '../stores/actionToast';
import { awaitReturnOf, welcome } from '../stores/drafts';
import { clearFirstPhrase } from '../stores/firstPhrase';
import { clearPendingShare } from '../stores/pendingShare';
import { clearExportCache } from './dataExport';
import { ME, type Me, showMe } from './me';

/** Whoever is thrown out of the app looks around first. */
const REASON_MS = 6000;
const TOLD_REASONS: string[] = [SESSION_ENDED_BY_PASSWORD, REMOVED_FROM_FAMILY];

export type Session = ReturnType<typeof createSession>;

function dropWhatWaitsForChat() {
  clearPendingShare();
  clearFirstPhrase();
}

/**
 * Every way for the signed-in member to change. Who that is stands in the query cache, under `ME`;
 * the token stays in secure storage.
 */
export function createSession(client: QueryClient) {
  const me = () => client.getQueryData<Me>(ME.queryKey);

  const show = (next: Me) => showMe(client, next);

  function signInWith({ member, family }: MeResponse) {
    // A link may sign somebody in over the member before, who never passes the front door.
    const before = me();
    if (before && before.member.id !== member.id) dropWhatWaitsForChat();
    if (before?.member.id !== member.id) welcome(member.id);
    beginEpoch();
    show({ member, family });
  }

  function leave(letGoOfOfflineData: () => void) {
    clearCalendarCache(client);
    letGoOfOfflineData();
    // Without a session before it, a shared photo or a first phrase belongs to the newcomer.
    if (me()) {
      dropWhatWaitsForChat();
      void clearExportCache();
    }
    beginEpoch();
    show(null);
  }

  /** Back to the front door. The stored token is the caller's business. */
  const reset = () => leave(forgetOfflineData);

  /** The same, but unsent messages wait for the member's return. */
  const stepOut = () => leave(setOfflineDataAside);

  /** Another tab has signed in or out: this one lets go of its member, and starts anew. */
  const followOtherTab = (start: () => void) =>
    sessionStore.trackCleanup(async () => {
      if (!tokenSlot.isTakenOver()) return;
      stepOut();
      tokenSlot.follow();
      start();
    });

  /** Ends the session of this token. Whoever has signed in meanwhile stays. */
  const closeSession = (token: string | null, clearMore?: () => Promise<void>, end = reset) =>
    sessionStore.trackCleanup(async () => {
      if ((await sessionStore.loadToken().catch(() => token)) !== token) return;
      await clearMore?.();
      // What another tab has stored is not this one's to delete: it only follows.
      if (tokenSlot.isTakenOver()) return;
      await sessionStore.clearToken().catch(() => {});
      end();
    });

  /** The session that its member has asked to end. */
  let farewell: { token: string; isAsking: boolean } | null = null;

  /** The same for a session that was ended elsewhere. All that its member has written waits for them. */
  const expire = (token: string | null, reason?: string) => {
    // The service was quicker than its answer: whoever leaves needn't be told that they are out.
    if (token && token === farewell?.token) return closeSession(token, forgetNativePush);
    return closeSession(token, undefined, () => {
      const memberId = me()?.member.id;
      if (memberId) awaitReturnOf(memberId);
      showActionToast({
        text: reason && TOLD_REASONS.includes(reason) ? reason : SESSION_OVER,
        shownMs: REASON_MS,
        outlivesSession: true,
      });
      stepOut();
      clearOfflineStorage(['cache']);
    });
  };

  async function requireSessionToken(): Promise<string> {
    const epoch = sessionEpoch();
    const token = await sessionStore.loadToken();
    if (token) return token;
    await expire(token);
    throw noSession(epoch);
  }

  client.setQueryDefaults(ME.queryKey, {
    enabled: ({ state }) => Boolean(state.data),
    async queryFn(): Promise<Me> {
      const token = await requireSessionToken();
      try {
        const answer = await api.me(token);
        if (!farewell?.isAsking) farewell = null;
        return answer;
      } catch (error) {
        // The service has the last word on who is signed in.
        if (isUnauthorizedError(error)) await expire(token, error.message);
        throw error;
      }
    },
  });

  /** Asks now, whatever is being asked already. */
  async function refresh(): Promise<MeResponse> {
    await client.cancelQueries(ME);
    const answer = await client.fetchQuery<Me>({ ...ME, staleTime: 0, retry: false });
    if (!answer) throw noSession();
    return answer;
  }

  /** A request was refused. That may be a slip on the way, so the service is asked who this is. */
  const doubt = () => client.refetchQueries(ME, { cancelRefetch: false });

  /** Under way, of the member or the family. */
  let changes = 0;

  /**
   * Every change of the member or the family. `apply` shows what the service's answer tells. All
   * the rest is asked for once the last change has ended, also badly: only its answer may be lost.
   */
  async function change<Answer>(
    send: (token: string) => Promise<Answer>,
    apply?: (me: MeResponse, answer: Answer) => MeResponse,
  ): Promise<Answer> {
    const whose = me()?.member.id;
    const token = await requireSessionToken();
    if (me()?.member.id !== whose) throw new SignedOutError();
    const epoch = sessionEpoch();
    changes += 1;
    try {
      const answer = await send(token);
      const now = me();
      if (apply && now && epoch === sessionEpoch()) show(apply(now, answer));
      return answer;
    } finally {
      changes -= 1;
      if (changes === 0) void client.invalidateQueries(ME);
    }
  }

  /** For all by which a member leaves. `tellService` ends the session there. */
  async function endSession(tellService: (token: string, pushToken?: string) => Promise<unknown>) {
    const [token, pushToken] = await Promise.all([
      sessionStore.loadToken(),
      storedNativePushToken().catch(() => null),
    ]);
    if (token) {
      const epoch = sessionEpoch();
      farewell = { token, isAsking: true };
      try {
        await tellService(token, pushToken ?? undefined);
      } catch (error) {
        // A session that is gone already has been left. Any other failure keeps the member in.
        if (!isUnauthorizedError(error) && epoch === sessionEpoch()) throw error;
      } finally {
        // Only the answer may have been lost: it counts until the service knows the member again.
        farewell = { token, isAsking: false };
      }
    }
    await closeSession(token, forgetNativePush);
  }

  return {
    me,
    signInWith,
    reset,
    stepOut,
    followOtherTab,
    endSession,
    requireSessionToken,
    refresh,
    doubt,
    change,

    signOut: () =>
      endSession((token, pushToken) =>
        api.logout(token, pushToken ? { pushDeviceToken: pushToken } : undefined),
      ),
    signOutAll: () => endSession((token) => api.logoutAll(token)),
  };
}
