import type { QueryClient } from '@tanstack/react-query';
import { clearOfflineStorage } from '../offline/files';
import { restoreOfflineSnapshot } from '../offline/restoreSnapshot';
import { hashSessionToken, loadOfflineSnapshot } from '../offline/snapshot';
import type { Session } from './createSession';
import { sessionEpoch } from './epoch';
import { sessionStore } from './tokenStore';

type Start = {
  session: Pick<Session, 'signInWith' | 'stepOut'>;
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
