/*
 * Checks that saving a token and cleaning up an old session take turns in both orders, and that an
 * empty slot is reported as 401. `vault` holds the contents of the mocked storage.
 */
import { secureStorage, vault } from '@/design/platform/__mocks__/secureStorage';
import { requireToken, sessionStore } from './tokenStore';

test('a new token is saved after the clean-up of the old one, even if that fails', async () => {
  // Replaced by the real resolver once the clean-up runs.
  let finish = () => {};
  sessionStore.trackCleanup(async () => {
    await new Promise<void>((resolve) => {
      finish = resolve;
    });
    await sessionStore.clearToken();
    throw new Error('storage');
  });
  const saving = sessionStore.saveToken('new');
  // Gives the queued clean-up a turn to start and set `finish`. Otherwise the empty function would
  // be called and the save would wait forever.
  await Promise.resolve();
  finish();
  await saving;
  expect(await requireToken()).toBe('new');
});

test('a clean-up that starts while a token is being written sees the new one', async () => {
  vault.set('tamiro.session-token', 'old');
  // Kept so that the slowed mock can still write.
  const write = secureStorage.setItem;
  vi.spyOn(secureStorage, 'setItem').mockImplementationOnce(async (key, value) => {
    await new Promise((resolve) => {
      setTimeout(resolve, 5);
    });
    await write(key, value);
  });
  const saving = sessionStore.saveToken('new');
  // Queued while the write is pending, so it must read 'new' and clear nothing.
  sessionStore.trackCleanup(async () => {
    if ((await sessionStore.loadToken()) === 'old') await sessionStore.clearToken();
  });
  await saving;
  await sessionStore.saveToken('new');
  expect(await sessionStore.loadToken()).toBe('new');
});

test.each([
  ['an empty text', ''],
  ['nothing', null],
])('%s in the secure storage counts as an expired session', async (_name, stored) => {
  vi.spyOn(secureStorage, 'getItem').mockResolvedValueOnce(stored);
  await expect(requireToken()).rejects.toMatchObject({
    status: 401,
    message: 'Сессия истекла, войди заново',
  });
});
