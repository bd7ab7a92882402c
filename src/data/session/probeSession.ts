import type { QueryClient } from '@tanstack/react-query';
import { sessionEpoch } from '../api/epoch';
import { mayPass } from '../api/errors';
import { sessionStore } from '../api/tokenStore';
import { clearOfflineStorage } from '../offline/files';
import { restoreOfflineSnapshot } from '../offline/restoreSnapshot';
import { hashSessionToken, loadOfflineSnapshot } from '../offline/snapshot';
import type { Session } from './createSession';
import { ME, type Me } from './me';

const RETRIES = 2;
const RETRY_DELAY_MS = 1500;

type Start = {
  session: Pick<Session, 'me' | 'signInWith' | 'stepOut'>;
  client: QueryClient;
  isCancelled?: () => boolean;
};

/**
 * Signs the member in with the persisted data. Returns whether there is a token that the service
 * can check.
 */
export async function openSavedSession({ session, client, isCancelled }: Start): Promise<boolean> {
  const epoch = sessionEpoch();
  /** Whether somebody has signed in or out meanwhile, so that the result no longer matters. */
  const isOutdated = () => isCancelled?.() || epoch !== sessionEpoch();

  let token: string | null;
  try {
    token = await sessionStore.loadToken();
  } catch {
    // The token exists, but can't be read at the moment.
    if (!isOutdated()) session.stepOut();
    return false;
  }
  if (isOutdated()) return false;
  if (!token) {
    // The last session may have expired: its member's unsent messages are kept.
    session.stepOut();
    clearOfflineStorage(['cache']);
    return false;
  }

  // If anything is wrong with the persisted data, the app starts without it.
  const saved = await hashSessionToken(token)
    .then(loadOfflineSnapshot)
    .catch(() => null);
  if (isOutdated()) return false;
  if (saved && restoreOfflineSnapshot(client, saved)) session.signInWith(saved.me);
  return true;
}

/**
 * Signs in with the persisted data, unless that was done before the first render. Then checks the
 * session with the service.
 */
export async function probeSession(start: Start) {
  if (start.session.me() || (await openSavedSession(start))) await checkSession(start);
}

/**
 * Without a response, the app goes on with the persisted data. If there is none, it still isn't
 * known who is signed in: `useSessionProbe` then checks again.
 */
export async function checkSession({ session, client, isCancelled }: Start) {
  const epoch = sessionEpoch();
  const isOutdated = () => isCancelled?.() || epoch !== sessionEpoch();

  try {
    await client.fetchQuery<Me>({
      ...ME,
      staleTime: 0,
      retry: (failures, error) => mayPass(error) && failures < RETRIES,
      retryDelay: (failures) => RETRY_DELAY_MS * (failures + 1),
    });
  } catch (error) {
    if (isOutdated() || mayPass(error)) return;
    session.stepOut();
    // Data of a rejected session must not appear at the next start, not even for a moment.
    clearOfflineStorage(['cache']);
  }
}
