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
 * Signs the member in with the data that the app saved last. Says whether there is a session that
 * the service can be asked about.
 */
export async function openSavedSession({ session, client, isCancelled }: Start): Promise<boolean> {
  const epoch = sessionEpoch();
  /** Someone may have signed in or out while we waited: then the outcome is about the past. */
  const isOutdated = () => isCancelled?.() || epoch !== sessionEpoch();

  let token: string | null;
  try {
    token = await sessionStore.loadToken();
  } catch {
    // The token is still there, only out of reach for now.
    if (!isOutdated()) session.stepOut();
    return false;
  }
  if (isOutdated()) return false;
  if (!token) {
    // The last session may have ended by itself: its member's unsent messages go on waiting.
    session.stepOut();
    clearOfflineStorage(['cache']);
    return false;
  }

  // Whatever is wrong with the saved data, the start goes on without it.
  const saved = await hashSessionToken(token)
    .then(loadOfflineSnapshot)
    .catch(() => null);
  if (isOutdated()) return false;
  if (saved && restoreOfflineSnapshot(client, saved)) session.signInWith(saved.me);
  return true;
}

/**
 * Opens the app with the data it saved last, unless that has been done before the first drawing,
 * then asks the service whether the session is still good. While nobody answers, the saved data has
 * to do.
 */
export async function probeSession({ session, client, isCancelled }: Start) {
  if (!session.me() && !(await openSavedSession({ session, client, isCancelled }))) return;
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
    if (isOutdated() || (mayPass(error) && session.me())) return;
    session.stepOut();
    // What the service refuses isn't shown at the next start either, not even for a moment.
    if (!mayPass(error)) clearOfflineStorage(['cache']);
  }
}
