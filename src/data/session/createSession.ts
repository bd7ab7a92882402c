import type { QueryClient } from '@tanstack/react-query';
import { REMOVED_FROM_FAMILY, SESSION_ENDED_BY_PASSWORD } from '@/contracts/accountConstants';
import type { MeResponse } from '@/contracts/auth';
import { api } from '../api';
import { beginEpoch, sessionEpoch } from '../api/epoch';
import { isUnauthorizedError, SignedOutError } from '../api/errors';
import { noSession, SESSION_OVER, sessionStore } from '../api/tokenStore';
import { clearFamilyCache } from '../cache/familyData';
import { clearOfflineStorage } from '../offline/files';
import { forgetOfflineData, setOfflineDataAside } from '../offline/snapshot';
import { tokenSlot } from '../platform/tokenSlot';
import { forgetNativePush, storedNativePushToken } from '../push/deviceToken';
import { showActionToast } from '../stores/actionToast';
import { dropOtherDrafts, keepDraftsOf } from '../stores/drafts';
import { clearFirstPhrase } from '../stores/firstPhrase';
import { clearPendingShare } from '../stores/pendingShare';
import { clearExportCache } from './dataExport';
import { ME, type Me, showMe } from './me';

/** Longer than usual: people who are suddenly signed out don't look at the toast first. */
const REASON_MS = 6000;
const TOLD_REASONS: string[] = [SESSION_ENDED_BY_PASSWORD, REMOVED_FROM_FAMILY];

export type Session = ReturnType<typeof createSession>;

function dropWhatWaitsForChat() {
  clearPendingShare();
  clearFirstPhrase();
}

/**
 * All changes of the signed-in member. The member is stored in the query cache, under `ME`, and the
 * token in secure storage.
 */
export function createSession(client: QueryClient) {
  const me = () => client.getQueryData<Me>(ME.queryKey);

  const show = (next: Me) => showMe(client, next);

  function signInWith({ member, family }: MeResponse) {
    // A deep link may sign somebody in while another member is still signed in.
    const before = me();
    if (before && before.member.id !== member.id) dropWhatWaitsForChat();
    if (before?.member.id !== member.id) dropOtherDrafts(member.id);
    beginEpoch();
    show({ member, family });
  }

  function leave(letGoOfOfflineData: () => void) {
    clearFamilyCache(client);
    letGoOfOfflineData();
    // If nobody was signed in, a shared photo or a first phrase belongs to the next member.
    if (me()) {
      dropWhatWaitsForChat();
      void clearExportCache();
    }
    beginEpoch();
    show(null);
  }

  /** Shows the sign-in and deletes offline data. The caller takes care of the stored token. */
  const reset = () => leave(forgetOfflineData);

  /** The same, but unsent messages are kept for the member's return. */
  const stepOut = () => leave(setOfflineDataAside);

  /** Another tab has signed in or out: this one drops its member and starts again. */
  const followOtherTab = (start: () => void) =>
    sessionStore.trackCleanup(async () => {
      if (!tokenSlot.isTakenOver()) return;
      stepOut();
      tokenSlot.follow();
      start();
    });

  /** Ends the session of this token. A member who has signed in meanwhile stays signed in. */
  const closeSession = (token: string | null, clearMore?: () => Promise<void>, end = reset) =>
    sessionStore.trackCleanup(async () => {
      if ((await sessionStore.loadToken().catch(() => token)) !== token) return;
      await clearMore?.();
      // A token that another tab has stored must not be deleted here.
      if (tokenSlot.isTakenOver()) return;
      await sessionStore.clearToken().catch(() => {});
      end();
    });

  /** The session that is being ended by its own member. */
  let farewell: { token: string; isAsking: boolean } | null = null;

  /** The same for a session that was ended elsewhere. The member's drafts and messages are kept. */
  const expire = (token: string | null, reason?: string) => {
    // The member is signing out, so a 401 needs no explanation.
    if (token && token === farewell?.token) return closeSession(token, forgetNativePush);
    return closeSession(token, undefined, () => {
      const memberId = me()?.member.id;
      if (memberId) keepDraftsOf(memberId);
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
        // Only a 401 of this request means that the session is over.
        if (isUnauthorizedError(error)) await expire(token, error.message);
        throw error;
      }
    },
  });

  /** Fetches now, even if a fetch is under way. */
  async function refresh(): Promise<MeResponse> {
    await client.cancelQueries(ME);
    const answer = await client.fetchQuery<Me>({ ...ME, staleTime: 0, retry: false });
    if (!answer) throw noSession();
    return answer;
  }

  /** Another request got a 401, perhaps by mistake: `ME` is refetched to check the session. */
  const doubt = () => client.refetchQueries(ME, { cancelRefetch: false });

  /** The number of pending changes of the member or the family. */
  let changes = 0;

  /**
   * For every change of the member or the family. `apply` shows what the response contains. The
   * rest is refetched after the last pending change, even a failed one: it may have been saved.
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

  /** For every way to end one's own session. `tellService` ends it on the service. */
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
        // A 401 means that the session is over already. After any other error the member stays.
        if (!isUnauthorizedError(error) && epoch === sessionEpoch()) throw error;
      } finally {
        // Kept, since perhaps only the response was lost. Reset once the service accepts the token.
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
