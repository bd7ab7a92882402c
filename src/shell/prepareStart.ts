import { createSession } from '@/data/session/createSession';
import { openSavedSession } from '@/data/session/openSavedSession';
import { loadAppearance } from '@/design/appearanceStorage';
import { client } from './client';
import { loadFonts } from './fontsReady';
import { findOpening } from './useOpening';

/**
 * Reads what an earlier visit has left, so that the first drawing is the right one. Who has a
 * session and nothing saved must wait for the service: then `useOpening` leads on from «/».
 */
export async function prepareStart() {
  loadFonts();
  const session = createSession(client);
  await Promise.all([loadAppearance(), openSavedSession({ session, client })]);

  const me = session.me();
  if (location.pathname !== '/' || me === undefined) return;
  history.replaceState(null, '', await findOpening(me !== null));
}
