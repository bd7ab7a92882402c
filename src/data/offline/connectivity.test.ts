/*
 * Checks how request outcomes move the shared connectivity store between online and offline, and
 * which timestamp it keeps; the store outlives a test, so each one resets it first.
 */
import { ApiError } from '../api/errors';
import {
  connectivity,
  noteFreshData,
  noteRequestFailed,
  noteRestoredData,
  noteServerReached,
  onReconnect,
  resetConnectivity,
} from './connectivity';

const SILENCE = new ApiError(0, '');

test.each([
  [SILENCE, 'offline'],
  [new ApiError(401, ''), 'online'],
  [new ApiError(500, ''), 'online'],
  [new Error('a mistake of our own'), 'online'],
])('after the error %o, the app is %s', (error, reach) => {
  resetConnectivity();
  noteRequestFailed(error);
  expect(connectivity().reach).toBe(reach);
});

test('reconnect callbacks run once per lost connection', () => {
  resetConnectivity();
  const callback = vi.fn();
  const stop = onReconnect(callback);
  noteFreshData(2000);
  noteRequestFailed(SILENCE);
  noteRequestFailed(SILENCE);
  // The older time brings the app online, which fires the callback, but the maximum of 1000 and
  // 2000 stays 2000.
  noteFreshData(1000);
  noteServerReached();
  expect(callback).toHaveBeenCalledTimes(1);
  expect(connectivity()).toEqual({ reach: 'online', freshAt: 2000 });
  noteRestoredData(3000);
  expect(connectivity().freshAt).toBe(2000);
  stop();
});
