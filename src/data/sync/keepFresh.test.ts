/*
 * Measures how often `keepFresh` refetches lists, by counting calls of their query functions while
 * fake time passes. `show` mounts a list as a screen would, and `pass` moves the clock and lets
 * promises settle. Cleanup functions gather in `stops` and run after each test, before real timers
 * return. Attendance, connectivity and the first paint are module state shared by the tests, so
 * the order of setup matters.
 */
import { MutationObserver, type QueryClient, QueryObserver } from '@tanstack/react-query';
import { ApiError } from '../api/errors';
import { startAwaiting } from '../cache/awaited';
import type { Kind } from '../cache/kinds';
import { noteSilence, resetConnectivity } from '../offline/connectivity';
import { moveApp } from '../platform/__mocks__/appState';
import { markFirstPaint } from '../stores/firstPaint';
import { noticeTouch } from '../stores/unattended';
import { keepFresh } from './keepFresh';
import { createQueryClient } from './queryClient';

const HOUR_MS = 3600_000;

let client: QueryClient;
let stops: (() => void)[] = [];

/** Shows a list on a screen, and counts its requests. */
function show(kind: Kind, isInFront = () => true, answer = async () => [{ id: '1' }]) {
  // With `retry: false`, a failing answer counts once per refetch, too.
  const queryFn = vi.fn(answer);
  const observer = new QueryObserver(client, {
    queryKey: [kind],
    queryFn,
    meta: { isInFront },
    retry: false,
  });
  stops.push(observer.subscribe(() => {}));
  return { asked: () => queryFn.mock.calls.length };
}

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  vi.useFakeTimers();
  resetConnectivity();
  // An earlier test may have moved the fake clock hours ahead. This sets the last touch to the
  // present, so that the phone counts as attended.
  noticeTouch();
  client = createQueryClient();
  stops = [];
});
afterEach(() => {
  for (const stop of stops) stop();
  vi.useRealTimers();
});

// The counts are per hour: 240 means every 15 s, 60 once a minute, and 12 every five minutes.
test.each<[Kind, { hasKids: boolean }, number, number]>([
  ['calendar-events', { hasKids: true }, 60, 60],
  ['deeds-purchases', { hasKids: true }, 240, 60],
  ['deeds-tasks', { hasKids: false }, 60, 60],
  ['deeds-tasks', { hasKids: true }, 240, 60],
  ['app-reminders', { hasKids: false }, 240, 60],
  ['me', { hasKids: false }, 240, 60],
  ['child-joins', { hasKids: true }, 60, 12],
])(
  '%s, %o: refetched %i times an hour, %i on an unattended phone',
  async (kind, { hasKids }, used, alone) => {
    stops.push(keepFresh(client, hasKids));
    const list = show(kind);
    // Lets the request made on mounting go out, so that `began` already includes it.
    await pass(0);
    const began = list.asked();
    for (let minute = 0; minute < 60; minute += 1) {
      // A touch each minute stays below the three minutes after which a phone counts as
      // unattended.
      noticeTouch();
      await pass(60_000);
    }
    expect(list.asked() - began).toBe(used);

    // The first hour without touches isn't counted, because it begins with an attended phone.
    await pass(HOUR_MS);
    const before = list.asked();
    await pass(HOUR_MS);
    expect(list.asked() - before).toBe(alone);
  },
);

test('the family is refetched every 5 s while a visible screen awaits somebody', async () => {
  stops.push(keepFresh(client, false));
  let isInFront = true;
  const stopWaiting = startAwaiting(() => isInFront);
  const [family, list] = [show('me'), show('calendar-events')];
  const askedInAMinute = async () => {
    noticeTouch();
    const before = [family.asked(), list.asked()];
    await pass(60_000);
    return [family.asked(), list.asked()].map((count, index) => count - (before[index] ?? 0));
  };
  await pass(0);
  // 60 s / 5 s = 12 requests for the family. The other list keeps to one a minute.
  expect(await askedInAMinute()).toEqual([12, 1]);
  isInFront = false;
  expect(await askedInAMinute()).toEqual([4, 1]);
  isInFront = true;
  // Ten minutes without a touch leave the phone unattended. That outweighs the waiting screen, and
  // the family is down to one request a minute.
  await pass(10 * 60_000);
  const alone = family.asked();
  await pass(60_000);
  expect(family.asked() - alone).toBe(1);
  stopWaiting();
  // `isInFront` is still true here, so the drop from 12 to 4 comes from `stopWaiting` alone.
  expect(await askedInAMinute()).toEqual([4, 1]);
});

test('covered screens are not refetched, and nothing is refetched offline', async () => {
  stops.push(keepFresh(client, true));
  let isCovered = true;
  const covered = show('deeds-tasks', () => !isCovered);
  const shown = show('rewards');
  await pass(60_000);
  // The covered list has made just its first request. The visible one has made that and four more,
  // one every 15 s.
  expect([covered.asked(), shown.asked()]).toEqual([1, 5]);
  isCovered = false;
  await pass(15_000);
  expect(covered.asked()).toBe(2);

  noteSilence();
  await pass(HOUR_MS);
  // The sixth request of the visible list came in the 15 s before the silence, and the offline
  // hour has added none.
  expect([covered.asked(), shown.asked()]).toEqual([2, 6]);
});

test('a list with a pending tick is not refetched until the service has answered', async () => {
  stops.push(keepFresh(client, true));
  const [ticked, other] = [show('deeds-tasks'), show('rewards')];
  await pass(0);
  // Held open by hand, so that the tick stays pending for as long as the test needs.
  const { promise, resolve: answer } = Promise.withResolvers<void>();
  const tick = new MutationObserver(client, {
    mutationKey: ['deeds-tasks'],
    mutationFn: () => promise,
  }).mutate();
  await pass(30_000);
  // In 30 s the other list is refetched twice after its first request, while the ticked one waits.
  // A refetch now could bring back the state from before the tick.
  expect([ticked.asked(), other.asked()]).toEqual([1, 3]);
  answer();
  await tick;
  await pass(15_000);
  expect(ticked.asked()).toBe(2);
});

test('a failing endpoint is soon refetched only about once a minute', async () => {
  stops.push(keepFresh(client, true));
  const broken = show(
    'rewards',
    () => true,
    () => Promise.reject(new ApiError(500, '')),
  );
  await pass(15_000);
  expect(broken.asked()).toBe(2);
  await pass(3600_000);
  // Going on every 15 s would add 240 requests in this hour. One a minute adds 60, which makes 62
  // with the first two.
  expect(broken.asked()).toBeLessThan(65);
});

test('open lists are refetched as usual after the phone’s clock is set back', async () => {
  stops.push(keepFresh(client, false));
  // Fails once and then answers, so this list has the time of an error to cope with as well as
  // that of its data.
  const stumble = vi.fn(async () => [{ id: '1' }]).mockRejectedValueOnce(new ApiError(500, ''));
  const lists = [show('deeds-tasks'), show('deeds-notes', undefined, stumble)];
  await pass(60_000);
  // Only the date jumps; running timers keep their pace. Earlier answers now seem to come from the
  // future, and a list that waited for their age to grow would stand still for an hour.
  vi.setSystemTime(Date.now() - HOUR_MS);
  await pass(15_000);
  const before = lists.map(({ asked }) => asked());
  await pass(10 * 60_000);
  expect(lists.map(({ asked }, index) => asked() - (before[index] ?? 0))).toEqual([10, 10]);
});

test.each<[string, Parameters<typeof moveApp>[0], () => void]>([
  ['opens the app again', 'background', () => moveApp('foreground')],
  ['touches a phone that was left alone', 'foreground', noticeTouch],
])('stale data is refetched at once when somebody %s', async (_name, meanwhile, comeBack) => {
  stops.push(keepFresh(client, false));
  const queue = show('child-joins');
  moveApp(meanwhile);
  // A refetch every five minutes falls on the full hour. The extra minute lets its data age before
  // somebody comes back.
  await pass(HOUR_MS + 60_000);
  const before = queue.asked();
  comeBack();
  await pass(0);
  expect(queue.asked()).toBe(before + 1);
});

test('restored data is refetched only after the first paint', async () => {
  // Stands for data restored from storage: it is already an hour old when the list mounts.
  client.setQueryData(['deeds-purchases'], [{ id: '1' }], { updatedAt: Date.now() - HOUR_MS });
  stops.push(keepFresh(client, false));
  const list = show('deeds-purchases');
  await pass(1000);
  expect(list.asked()).toBe(0);
  // Nothing sets this back, so a test that needs the time before the first paint can't come after
  // this one.
  markFirstPaint();
  await pass(0);
  expect(list.asked()).toBe(1);
});
