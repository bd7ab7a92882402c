import { secureStorage } from '@/design/platform/secureStorage';
import { tokenSlot } from '../platform/tokenSlot';
import { sessionEpoch } from './epoch';
import { ApiError } from './errors';

const ONBOARDING_KEY = 'tamiro.onboarding-seen';

// Saving a token and clearing an old one run one after the other, so that the end of an old session
// never deletes the token of a new one.
let lastTurn: Promise<unknown> = Promise.resolve();

function takeTurn(step: () => Promise<void>): Promise<void> {
  const turn = lastTurn.then(step);
  lastTurn = turn.catch(() => {});
  return turn;
}

/** The stored session token. It is read again before every request. */
export const sessionStore = {
  loadToken: tokenSlot.read,
  saveToken: (token: string) => takeTurn(() => tokenSlot.write(token)),
  clearToken: tokenSlot.clear,

  /** Runs the cleanup of a session that has ended. `saveToken` waits for it. Never rejects. */
  trackCleanup: (cleanup: () => Promise<void>) => takeTurn(cleanup).catch(() => {}),

  isOnboardingSeen: async () => (await secureStorage.getItem(ONBOARDING_KEY)) === '1',
  markOnboardingSeen: () => secureStorage.setItem(ONBOARDING_KEY, '1'),
};

export const SESSION_OVER = 'Сессия истекла, войди заново';

export const noSession = (askedIn = sessionEpoch()) =>
  new ApiError(401, SESSION_OVER, null, askedIn);

/** The token for a request. Throws if nobody is signed in. */
export async function requireToken(): Promise<string> {
  const epoch = sessionEpoch();
  const token = await sessionStore.loadToken();
  if (!token) throw noSession(epoch);
  return token;
}
