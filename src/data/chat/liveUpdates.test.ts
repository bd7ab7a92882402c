/*
 * Tests the long-polling loop of listenToChat on fake time: its pauses after failures, its stop in
 * the background, its rest on an unattended phone and its reaction to a 401. `api.chatUpdates` is
 * mocked as `poll`, so a test scripts the answers and reads the requests back from the mock's
 * calls. Each test starts one listener, and afterEach ends it, since a loop left running would
 * poll into the next test.
 */
import { QueryClient, QueryObserver } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { sessionEpoch } from '../api/epoch';
import { ApiError } from '../api/errors';
import { connectivity, resetConnectivity } from '../offline/connectivity';
import { moveApp } from '../platform/__mocks__/appState';
import { onUnauthorized } from '../session/unauthorized';
import { noticeTouch } from '../stores/unattended';
import { listenToChat } from './liveUpdates';

vi.mock('../api');

const poll = vi.mocked(api.chatUpdates);
const SILENCE = new ApiError(0, '');
const cursor = '2026-04-03T09:00:00.000Z';
/**
 * As the default answer it holds the loop at one request. Answers that came at once would follow
 * each other without any fake time passing.
 */
const forever = () => new Promise<never>(() => {});

const client = new QueryClient();
let stop = () => {};
const start = () => {
  stop = listenToChat({ client, memberId: 'anna' });
};
const since = () => poll.mock.calls.map(([, asked]) => asked.since);

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  resetConnectivity();
  vault.set('tamiro.session-token', 'token');
  poll.mockImplementation(forever);
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

test('without a response, polling slows down to once a minute; a response resets the delay', async () => {
  const asked: number[] = [];
  const failures = 7;
  poll.mockImplementation(async () => {
    asked.push(Date.now());
    if (asked.length === failures + 2) return forever();
    if (asked.length === failures + 1) return { changed: false, cursor };
    throw SILENCE;
  });
  start();
  // A touch every minute keeps the phone attended. Otherwise the loop would wait for onReturn
  // instead of polling.
  for (let minute = 0; minute < 10; minute += 1) {
    noticeTouch();
    await vi.advanceTimersByTimeAsync(60_000);
  }
  const pauses = asked.slice(1).map((at, n) => (at - (asked[n] ?? 0)) / 1000);
  // Pauses double from 3 s and are capped at 60: the sixth would be 96. The eighth request is
  // answered, so the ninth follows at once.
  expect(pauses).toEqual([3, 6, 12, 24, 48, 60, 60, 0]);
  expect(connectivity().reach).toBe('online');
});

test('polling stops in the background and resumes from the last cursor', async () => {
  poll.mockResolvedValueOnce({ changed: false, cursor });
  start();
  await vi.advanceTimersByTimeAsync(0);
  const signal = poll.mock.lastCall?.[2];
  poll.mockRejectedValueOnce(SILENCE);
  moveApp('background');
  await vi.advanceTimersByTimeAsync(600_000);
  expect(signal?.aborted).toBe(true);
  expect(connectivity().reach).toBe('online');

  moveApp('foreground');
  await vi.advanceTimersByTimeAsync(0);
  // The second request was cut off by the background. The third repeats its cursor, which outlives
  // the restart.
  expect(since()).toEqual([undefined, cursor, cursor]);
  // The first request failed: the phone had no network yet.
  await vi.advanceTimersByTimeAsync(3000);
  expect(since()).toHaveLength(4);
});

test('an unattended phone polls only while the chat is open, until somebody touches it', async () => {
  noticeTouch();
  poll.mockImplementation(
    () => new Promise((resolve) => setTimeout(resolve, 20_000, { changed: false, cursor })),
  );
  start();
  const asked = async (minutes: number) => {
    const before = poll.mock.calls.length;
    await vi.advanceTimersByTimeAsync(minutes * 60_000);
    return poll.mock.calls.length - before;
  };
  // Each answer takes 20 s, so requests start at 0, 20 and so on up to 180 s, which makes 10.
  expect(await asked(3)).toBe(10);
  expect(await asked(60)).toBe(0);
  noticeTouch();
  expect(await asked(3)).toBe(10);

  // Stands for the open chat: on an unattended phone, the loop looks this query up by its key
  // before each request.
  const chat = new QueryObserver(client, { queryKey: ['chat-history', 'anna'], initialData: {} });
  const close = chat.subscribe(() => {});
  noticeTouch();
  expect(await asked(60)).toBe(180);
  close();
});

test('a 401 is reported, and polling goes on unless the session ends', async () => {
  const refused = vi.fn();
  const stopTelling = onUnauthorized(refused);
  poll.mockRejectedValueOnce(new ApiError(401, '', null, sessionEpoch()));
  start();
  await vi.advanceTimersByTimeAsync(3000);
  // Nothing stops the listener here, so the 401 is followed by the usual first pause of 3 s and a
  // second request.
  expect([refused.mock.calls.length, poll.mock.calls.length]).toEqual([1, 2]);
  stopTelling();
});
