import type { MeResponse } from '@/contracts/auth';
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
const added = () => service.pushDeviceRegister.mock.calls.map(([, { token }]) => token);
const removed = () => service.pushDeviceUnregister.mock.calls.map(([, { token }]) => token);

beforeEach(() => {
  vi.resetAllMocks();
  vault.clear();
  vault.set('tamiro.session-token', 'session');
  service.pushDeviceRegister.mockResolvedValue(null);
  service.pushDeviceUnregister.mockResolvedValue(null);
  Object.assign(device, { configured: true, granted: true, canAskAgain: true, token: 'new' });
});

test.each([
  [409, NATIVE_TOKEN_TAKEN_MESSAGE, undefined],
  [503, NATIVE_PUSH_UNCONFIGURED_MESSAGE, undefined],
  [500, 'от сервера', undefined],
  [0, 'от сервера', 'new'],
])('turning on, answered %i', async (status, message, stored) => {
  service.pushDeviceRegister.mockRejectedValue(new ApiError(status, 'от сервера'));
  if (status === 0) service.pushDeviceUnregister.mockRejectedValue(new ApiError(0, ''));
  await expect(enableAppPush()).rejects.toThrow(message);
  expect(vault.get(STORED)).toBe(stored);
});

test('a new token is registered before the old one is dropped, which is retried', async () => {
  vault.set(STORED, 'old');
  service.pushDeviceUnregister.mockRejectedValueOnce(new ApiError(0, ''));
  expect(await resolveAppPushState()).toBe('on');
  expect(vault.get(STORED)).toBe('old');
  await syncNativeDevice('new');
  expect([added(), removed(), vault.get(STORED)]).toEqual([['new', 'new'], ['old', 'old'], 'new']);
  await syncNativeDevice('new');
  expect(added()).toHaveLength(2);
});

test.each([
  ['refused for good', { granted: false, canAskAgain: false }, 'denied', undefined],
  ['refused for now', { granted: false }, 'off', undefined],
  ['not in this build', { configured: false }, 'unsupported', 'old'],
])('notifications %s', async (_name, state, expected, stored) => {
  vault.set(STORED, 'old');
  Object.assign(device, state);
  expect(await resolveAppPushState()).toBe(expected);
  expect(vault.get(STORED)).toBe(stored);
});

test('turning off removes the token the phone had and the one it has', async () => {
  vault.set(STORED, 'old');
  service.pushDeviceUnregister.mockRejectedValueOnce(new ApiError(401, ''));
  await disableAppPush();
  expect([removed(), vault.has(STORED)]).toEqual([['old', 'new'], false]);
});

test.each([
  ['anna', 'old'],
  ['oleg', undefined],
])('the phone was Anna’s; %s signs in', async (nextMemberId, stored) => {
  vault.set(STORED, 'old');
  service.me.mockResolvedValue({ member: { id: 'anna' } } as MeResponse);
  await releaseNativeDeviceOnAccountSwitch({ previousSessionToken: 'hers', nextMemberId });
  expect(vault.get(STORED)).toBe(stored);
  if (!stored) {
    expect(service.pushDeviceUnregister).toHaveBeenCalledWith('hers', { token: 'old' });
  }
});

test('a sign-in after a sign-out does not wait for the phone’s push services', async () => {
  vault.set(STORED, 'old');
  let find = (_token: string) => {};
  vi.spyOn(pushDevice, 'token').mockReturnValueOnce(new Promise((resolve) => (find = resolve)));
  const syncing = syncNativeDevice();
  await releaseNativeDeviceOnAccountSwitch({ previousSessionToken: null, nextMemberId: 'anna' });
  expect(added()).toEqual([]);
  find('new');
  await syncing;
  expect(added()).toEqual(['new']);
});
