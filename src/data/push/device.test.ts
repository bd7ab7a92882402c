/*
 * Runs the real registration code from `device` against a mocked service, a simulated phone and an
 * in-memory vault. Tests set the stored token and member or the phone's state, call the exported
 * functions, then compare the tokens sent to the service with what is left in the vault. The task
 * queue and the flag for a failed registration live in the module, so they carry over from one
 * test to the next.
 */
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { ApiError } from '../api/errors';
import { device, pushDevice } from '../platform/__mocks__/pushDevice';
import {
  disableAppPush,
  enableAppPush,
  releaseNativeDeviceOnAccountSwitch,
  resolveAppPushState,
  syncNativeDevice,
} from './device';
import { NATIVE_PUSH_UNCONFIGURED_MESSAGE, NATIVE_TOKEN_TAKEN_MESSAGE } from './texts';

vi.mock('../api');

const service = vi.mocked(api);
const STORED = 'tamiro.push-device-token';
const MEMBER = 'tamiro.push-member';
/**
 * Tokens in the order of the calls, repeats included, so these lists also show retries.
 */
const added = () => service.pushDeviceRegister.mock.calls.map(([, { token }]) => token);
const removed = () => service.pushDeviceUnregister.mock.calls.map(([, { token }]) => token);

beforeEach(() => {
  vi.resetAllMocks();
  vault.clear();
  vault.set('tamiro.session-token', 'session');
  service.pushDeviceRegister.mockResolvedValue(null);
  service.pushDeviceUnregister.mockResolvedValue(null);
  // Tests change this shared object in place, so every field they touch is restored here.
  Object.assign(device, { configured: true, granted: true, canAskAgain: true, token: 'new' });
});

// After 409 or 503 the token is forgotten at once. After 500 it is forgotten because the service
// confirms the removal. With status 0 the removal fails as well, so the token stays stored for a
// later sync to finish.
test.each([
  [409, NATIVE_TOKEN_TAKEN_MESSAGE, undefined],
  [503, NATIVE_PUSH_UNCONFIGURED_MESSAGE, undefined],
  [500, 'от сервера', undefined],
  [0, 'от сервера', 'new'],
])('turning notifications on when the service answers %i', async (status, message, stored) => {
  service.pushDeviceRegister.mockRejectedValue(new ApiError(status, 'от сервера'));
  if (status === 0) service.pushDeviceUnregister.mockRejectedValue(new ApiError(0, ''));
  await expect(enableAppPush('anna')).rejects.toThrow(message);
  expect(vault.get(STORED)).toBe(stored);
});

test('a new token is registered first; removing the old one is retried if it fails', async () => {
  vault.set(STORED, 'old');
  service.pushDeviceUnregister.mockRejectedValueOnce(new ApiError(0, ''));
  expect(await resolveAppPushState('anna')).toBe('on');
  // Still the old token, since its removal wasn't confirmed. That difference makes the next sync
  // register "new" again and retry the removal. The sync after it finds "new" stored and sends
  // nothing.
  expect(vault.get(STORED)).toBe('old');
  await syncNativeDevice('anna', 'new');
  expect([added(), removed(), vault.get(STORED)]).toEqual([['new', 'new'], ['old', 'old'], 'new']);
  await syncNativeDevice('anna', 'new');
  expect(added()).toHaveLength(2);
});

// A refusal unregisters the stored token and clears it; `canAskAgain` only chooses between
// "denied" and "off". A build without push keys returns before the vault is touched.
test.each([
  ['refused for good', { granted: false, canAskAgain: false }, 'denied', undefined],
  ['refused for now', { granted: false }, 'off', undefined],
  ['not in this build', { configured: false }, 'unsupported', 'old'],
])('notifications %s', async (_name, state, expected, stored) => {
  vault.set(STORED, 'old');
  Object.assign(device, state);
  expect(await resolveAppPushState('anna')).toBe(expected);
  expect(vault.get(STORED)).toBe(stored);
});

test('notifications blocked in Android return once allowed, for the member who had them on', async () => {
  await enableAppPush('anna');
  device.granted = false;
  await syncNativeDevice('anna');
  // Only the token is cleared. Anna stays stored as the member, which is why Oleg gets "off" below
  // while her own sync registers again.
  expect([removed(), vault.has(STORED)]).toEqual([['new'], false]);

  device.granted = true;
  expect(await resolveAppPushState('oleg')).toBe('off');
  expect(added()).toHaveLength(1);
  await syncNativeDevice('anna', 'new');
  expect(added()).toHaveLength(2);

  // Unlike the block in Android, this forgets the member too, so a later sync has nobody to
  // restore notifications for.
  await disableAppPush();
  await syncNativeDevice('anna', 'new');
  expect(added()).toHaveLength(2);
});

test('a token whose registration failed after a sign-in is registered again', async () => {
  vault.set(STORED, 'new').set(MEMBER, 'anna');
  // The first sync fails but leaves "new" stored. The second would normally skip a token equal to
  // the stored one, but the remembered failure makes it register. The third skips.
  service.pushDeviceRegister.mockRejectedValueOnce(new ApiError(0, ''));
  await syncNativeDevice('anna');
  await syncNativeDevice('anna', 'new');
  await syncNativeDevice('anna', 'new');
  expect(added()).toEqual(['new', 'new']);
});

test('turning notifications off removes both the stored and the current token', async () => {
  vault.set(STORED, 'old');
  // A 401 for "old" counts as already unregistered, so the loop goes on to "new".
  service.pushDeviceUnregister.mockRejectedValueOnce(new ApiError(401, ''));
  await disableAppPush();
  expect([removed(), vault.has(STORED)]).toEqual([['old', 'new'], false]);
});

// Columns: who signs in, the previous session, tokens registered afterwards, and calls to
// unregister. Anna keeps her registration. For Oleg, "old" is removed with her session; without
// one it is only forgotten on the phone.
test.each([
  ['anna', 'hers', ['new'], []],
  ['oleg', 'hers', [], [['hers', { token: 'old' }]]],
  ['anna', null, ['new'], []],
  ['oleg', null, [], []],
])(
  'notifications were on for Anna; %s signs in over the session %s',
  async (next, session, on, off) => {
    vault.set(STORED, 'old').set(MEMBER, 'anna');
    await releaseNativeDeviceOnAccountSwitch({ previousSessionToken: session, nextMemberId: next });
    expect(service.pushDeviceUnregister.mock.calls).toEqual(off);
    await syncNativeDevice(next);
    expect(added()).toEqual(on);
  },
);

test('a sign-in after a sign-out does not wait for the phone’s push services', async () => {
  vault.set(STORED, 'old');
  let find = (_token: string) => {};
  // Keeps the sync waiting inside the queue until `find` is called.
  vi.spyOn(pushDevice, 'token').mockReturnValueOnce(new Promise((resolve) => (find = resolve)));
  const syncing = syncNativeDevice('anna');
  // With no previous session the release bypasses the queue. If it were queued, this line would
  // wait forever, because `find` is called only after it.
  await releaseNativeDeviceOnAccountSwitch({ previousSessionToken: null, nextMemberId: 'anna' });
  expect(added()).toEqual([]);
  find('new');
  await syncing;
  expect(added()).toEqual(['new']);
});
