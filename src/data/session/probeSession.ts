import type { QueryClient } from '@tanstack/react-query';
import { api } from '../api';
import { isUnauthorizedError, mayPass } from '../api/errors';
import { noteRequestFailed, noteServerReached } from '../offline/connectivity';
import { clearOfflineStorage } from '../offline/files';
import { restoreOfflineSnapshot } from '../offline/restoreSnapshot';
import { hashSessionToken, loadOfflineSnapshot } from '../offline/snapshot';
import type { Session } from './createSession';
import { sessionStore } from './tokenStore';

const RETRIES = 2;
const RETRY_DELAY_MS = 1500;

type Probe = {
  session: Pick<Session, 'signInWith' | 'reset' | 'stepOut' | 'closeSession'>;
  client: QueryClient;
  isCancelled: () => boolean;
};

/**
 * Opens the app with the data it saved last, then asks the service whether the session is still
 * good. While nobody answers, the saved data has to do.
 */
export async function probeSession({ session, client, isCancelled }: Probe) {
  let token: string | null;
  try {
    token = await sessionStore.loadToken();
  } catch {
    // The token is still there, only out of reach for now.
    if (!isCancelled()) session.stepOut();
    return;
  }
  if (isCancelled()) return;
  if (!token) {
    session.reset();
    return;
  }

  /** Someone may have signed in or out while we waited: then the outcome is about the past. */
  const isOutdated = async () => {
    const stored = await sessionStore.loadToken().catch(() => token);
    return isCancelled() || stored !== token;
  };

  // Whatever is wrong with the saved data, the start goes on without it.
  const saved = await hashSessionToken(token)
    .then(loadOfflineSnapshot)
    .catch(() => null);
  if (await isOutdated()) return;
  const snapshot = saved && restoreOfflineSnapshot(client, saved) ? saved : null;
  if (snapshot) session.signInWith(snapshot.me);

  for (let attempt = 1; ; attempt += 1) {
    try {
      const answer = await api.me(token);
      if (await isOutdated()) return;
      noteServerReached();
      if (snapshot && snapshot.me.member.id !== answer.member.id) session.reset();
      session.signInWith(answer);
      return;
    } catch (error) {
      if (await isOutdated()) return;
      if (mayPass(error) && attempt <= RETRIES) {
        await pause(RETRY_DELAY_MS * attempt);
        if (await isOutdated()) return;
      } else if (mayPass(error) && snapshot) {
        noteRequestFailed(error);
        return;
      } else if (isUnauthorizedError(error)) {
        void session.closeSession(token);
        return;
      } else {
        session.stepOut();
        // What the service refuses isn't shown at the next start either, not even for a moment.
        if (!mayPass(error)) clearOfflineStorage(['cache']);
        return;
      }
    }
  }
}

const pause = (ms: number) =>
  new Promise<void>((resolve) => {
    setTimeout(resolve, ms);
  });
