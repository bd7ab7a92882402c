import { secureStorage } from '@/design/platform/secureStorage';
import { ApiError } from '../api/errors';
import { sessionEpoch } from './epoch';

const TOKEN_KEY = 'tamiro.session-token';
const ONBOARDING_KEY = 'tamiro.onboarding-seen';

// Saving a token and cleaning up an old one take turns: a new sign-in is never deleted by the
// end of an old session.
let lastTurn: Promise<unknown> = Promise.resolve();

function takeTurn(step: () => Promise<void>): Promise<void> {
  const turn = lastTurn.then(step);
  lastTurn = turn.catch(() => {});
  return turn;
}

/** Where the token lives. It is read anew before every request and never kept in memory. */
export const sessionStore = {
  loadToken: () => secureStorage.getItem(TOKEN_KEY),
  saveToken: (token: string) => takeTurn(() => secureStorage.setItem(TOKEN_KEY, token)),
  clearToken: () => secureStorage.deleteItem(TOKEN_KEY),

  /** Runs the end of a session. A token saved meanwhile waits for it; its failure is its own. */
  trackCleanup: (cleanup: () => Promise<void>) => takeTurn(cleanup).catch(() => {}),

  isOnboardingSeen: async () => (await secureStorage.getItem(ONBOARDING_KEY)) === '1',
  markOnboardingSeen: () => secureStorage.setItem(ONBOARDING_KEY, '1'),
};

export const noSession = () =>
  new ApiError(401, 'Сессия истекла, войди заново', null, sessionEpoch());

/** The token for a request about to be made. */
export async function requireToken(): Promise<string> {
  const token = await sessionStore.loadToken();
  if (!token) throw noSession();
  return token;
}
