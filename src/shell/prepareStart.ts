import { createSession } from '@/data/session/createSession';
import { openSavedSession } from '@/data/session/probeSession';
import { createQueryClient } from '@/data/sync/queryClient';
import { loadAppearance } from '@/design/appearanceStorage';
import { findStartRoute } from './findStartRoute';
import { loadFonts } from './fontsReady';

/** Holds all of the app's data; `prepareStart` fills it before the first drawing. */
export const client = createQueryClient();

/**
 * Reads what an earlier visit has left, so that the first drawing is the right one, and says where
 * the app opens. With a session and nothing saved only the service knows: then `useStartRoute` leads on.
 */
export async function prepareStart() {
  loadFonts();
  const session = createSession(client);
  // Android may have closed the screen and kept the app: then it knows more than was saved.
  const isKnown = Boolean(session.me());
  await Promise.all([loadAppearance(), isKnown || openSavedSession({ session, client })]);
  const me = session.me();
  return me === undefined ? null : findStartRoute(me !== null);
}
