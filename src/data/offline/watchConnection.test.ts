/*
 * Runs `watchConnection` on a fake clock, with a mock in place of the session request, and reads
 * the outcome from `connectivity().reach`. Each test reports one failed request and then decides
 * how `refresh` answers.
 */
import { ApiError } from '../api/errors';
import { moveApp } from '../platform/__mocks__/appState';
import { noticeTouch } from '../stores/unattended';
import {
  connectivity,
  noteRequestFailed,
  noteServerReached,
  onReconnect,
  requestReconnectCheck,
  resetConnectivity,
} from './connectivity';
import { watchConnection } from './watchConnection';

/**
 * Status 0 stands for no response at all. An error with a status such as 500 still proves that the
 * service was reached.
 */
const SILENCE = new ApiError(0, '');
const silent = () => Promise.reject(SILENCE);

const refresh = vi.fn<() => Promise<unknown>>();
let stop = () => {};

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  resetConnectivity();
  noticeTouch();
  stop = watchConnection(refresh);
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

const settle = () => vi.advanceTimersByTimeAsync(0);
const reach = () => connectivity().reach;

test.each<[string, () => Promise<unknown>, string]>([
  ['the session is answered', async () => ({}), 'online'],
  ['the session is refused', () => Promise.reject(new ApiError(500, '')), 'online'],
  ['nothing else answers', silent, 'offline'],
  [
    'the session is silent, but not the rest',
    async () => {
      // Another request gets through while the session's own stays silent.
      noteServerReached();
      throw SILENCE;
    },
    'online',
  ],
])('after one request without a response: %s', async (_name, answer, expected) => {
  refresh.mockImplementation(answer);
  const reconnected = vi.fn();
  const stopListening = onReconnect(reconnected);
  noteRequestFailed(SILENCE);
  await settle();
  expect(reach()).toBe(expected);
  // In the "online" rows the connection was never given up, so there is no return to announce.
  expect(reconnected).not.toHaveBeenCalled();
  stopListening();
});

test('an hour offline takes few retries, and the reconnect is noticed within a minute', async () => {
  refresh.mockImplementation(silent);
  noteRequestFailed(SILENCE);
  await vi.advanceTimersByTimeAsync(3600_000);
  // On average at most one try in about 48 s. A steady 15 s interval would make 240.
  expect(refresh.mock.calls.length).toBeLessThan(75);

  refresh.mockResolvedValue({});
  await vi.advanceTimersByTimeAsync(60_000);
  expect(reach()).toBe('online');
});

test('while somebody uses the phone, the reconnect is noticed within 15 seconds', async () => {
  refresh.mockImplementation(silent);
  noteRequestFailed(SILENCE);
  for (let minute = 0; minute < 5; minute += 1) {
    // One touch a minute keeps the phone in use, so the retries must not thin out as in the hour
    // above.
    noticeTouch();
    await vi.advanceTimersByTimeAsync(60_000);
  }
  refresh.mockResolvedValue({});
  await vi.advanceTimersByTimeAsync(15_000);
  expect(reach()).toBe('online');
});

test.each([
  ['looks at the app again', () => moveApp('foreground')],
  ['touches a phone that was left alone', noticeTouch],
  ['taps the banner', requestReconnectCheck],
])('the connection is checked at once when somebody %s', async (_name, act) => {
  refresh.mockImplementation(silent);
  noteRequestFailed(SILENCE);
  await vi.advanceTimersByTimeAsync(600_000);
  refresh.mockResolvedValue({});
  act();
  // No time passes here, so the action itself has to trigger the check.
  await settle();
  expect(reach()).toBe('online');
});
