import { createSession } from '@/data/session/createSession';
import { openSavedSession } from '@/data/session/probeSession';
import { createQueryClient } from '@/data/sync/queryClient';
import { loadAppearance } from '@/design/appearanceStorage';
import { findStartRoute } from './findStartRoute';
import { loadFonts } from './fontsReady';

/** The app's query cache. `prepareStart` fills it with persisted data before the first render. */
export const client = createQueryClient();

/**
 * Restores persisted data, so that the first render already shows it, and returns the start route.
 * Null if there is a session without such data: `useStartRoute` then waits for the service.
 */
export async function prepareStart() {
  loadFonts();
  const session = createSession(client);
  // Android may have closed the window but kept the process, whose data is fresher than what was
  // persisted.
  const isKnown = Boolean(session.me());
  await Promise.all([loadAppearance(), isKnown || openSavedSession({ session, client })]);
  const me = session.me();
  return me === undefined ? null : findStartRoute(me !== null);
}
