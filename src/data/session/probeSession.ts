import type { QueryClient } from '@tanstack/react-query';
import { mayPass } from '../api/errors';
import { clearOfflineStorage } from '../offline/files';
import type { Session } from './createSession';
import { sessionEpoch } from './epoch';
import { ME, type Me } from './me';
import { openSavedSession } from './openSavedSession';

const RETRIES = 2;
const RETRY_DELAY_MS = 1500;

type Probe = {
  session: Pick<Session, 'me' | 'signInWith' | 'stepOut'>;
  client: QueryClient;
  isCancelled: () => boolean;
};

/**
 * Opens the app with the data it saved last, unless that has been done before the first drawing,
 * then asks the service whether the session is still good. While nobody answers, the saved data has
 * to do.
 */
export async function probeSession({ session, client, isCancelled }: Probe) {
  if (!session.me() && !(await openSavedSession({ session, client, isCancelled }))) return;
  const epoch = sessionEpoch();
  /** Someone may have signed in or out while we waited: then the outcome is about the past. */
  const isOutdated = () => isCancelled() || epoch !== sessionEpoch();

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
