import { ApiError } from '../api/errors';
import { moveApp } from '../platform/__mocks__/appState';
import {
  connectivity,
  noteRequestFailed,
  noteServerReached,
  onReconnect,
  requestReconnectCheck,
  resetConnectivity,
} from './connectivity';
import { watchConnection } from './watchConnection';

const SILENCE = new ApiError(0, '');
const silent = () => Promise.reject(SILENCE);

const refresh = vi.fn<() => Promise<unknown>>();
let stop = () => {};

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  resetConnectivity();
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
      noteServerReached();
      throw SILENCE;
    },
    'online',
  ],
])('one request found no answer; %s', async (_name, answer, expected) => {
  refresh.mockImplementation(answer);
  const reconnected = vi.fn();
  const stopListening = onReconnect(reconnected);
  noteRequestFailed(SILENCE);
  await settle();
  expect(reach()).toBe(expected);
  expect(reconnected).not.toHaveBeenCalled();
  stopListening();
});

test('an hour in a tunnel takes few tries, and its end is noticed within a minute', async () => {
  refresh.mockImplementation(silent);
  noteRequestFailed(SILENCE);
  await vi.advanceTimersByTimeAsync(3600_000);
  expect(refresh.mock.calls.length).toBeLessThan(70);

  refresh.mockResolvedValue({});
  await vi.advanceTimersByTimeAsync(60_000);
  expect(reach()).toBe('online');
});

test.each([
  ['looks at the app again', () => moveApp('foreground')],
  ['taps the banner', requestReconnectCheck],
])('whoever %s need not wait', async (_name, act) => {
  refresh.mockImplementation(silent);
  noteRequestFailed(SILENCE);
  await vi.advanceTimersByTimeAsync(600_000);
  refresh.mockResolvedValue({});
  act();
  await settle();
  expect(reach()).toBe('online');
});
