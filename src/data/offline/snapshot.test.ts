/*
 * Lets the snapshot writer run on one query client and checks what a second, empty client gets
 * back from the mocked disk. The setup starts a writer before each test; the tests change its
 * cache, then let three seconds pass or move the app to the background, and `restored` loads the
 * file the way a start does. Time is faked throughout, since ages, order and the write delay all
 * depend on it. The table of stored snapshots skips the disk and calls `parseSnapshot` directly.
 */
import { QueryClient } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { sampleEntry } from '@/time/sampleEntry';
import { request } from '../api/transport';
import { listedUntil } from '../cache/listedUntil';
import { moveApp } from '../platform/__mocks__/appState';
import { disk } from '../platform/__mocks__/fileSystem';
import { markFirstPaint } from '../stores/firstPaint';
import { sampleMe } from '../testing/sampleMe';
import { connectivity } from './connectivity';
import { restoreOfflineSnapshot } from './restoreSnapshot';
import {
  forgetOfflineData,
  hashSessionToken,
  loadOfflineSnapshot,
  writeSnapshots,
} from './snapshot';
import { OFFLINE_MAX_AGE_MS, parseSnapshot } from './snapshotFormat';

const FILE = 'file:///cache/offline/snapshot.json';
const NOW = Date.parse('2026-04-03T09:00:00Z');
const anna = sampleMe('anna');

const task = sampleEntry({ id: 'task' });
const bread = { id: 'bread', title: 'Хлеб', visibility: 'FAMILY', createdAt: task.createdAt };

let client: QueryClient;
let stop = () => {};

// The order matters. The clock must be fake before `writeSnapshots` starts its first timer, and
// `forgetOfflineData` must come before it, too: it raises the epoch, and a writer started earlier
// would never write again. Without a token in the vault nothing is written, either.
beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  forgetOfflineData();
  disk.clear();
  vault.set('tamiro.session-token', 'token');
  client = new QueryClient();
  stop = writeSnapshots(client, anna);
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

/**
 * Hashes the same token that the vault holds, otherwise the snapshot would be refused. If none is
 * loaded the client stays empty, so an `undefined` query alone doesn't prove that a snapshot was
 * read.
 */
const restored = async () => {
  const snapshot = await loadOfflineSnapshot(await hashSessionToken('token'));
  const next = new QueryClient();
  if (snapshot) restoreOfflineSnapshot(next, snapshot);
  return next;
};
/**
 * The positions count: the kind comes first, the member's id must be somewhere in the key, and a
 * calendar range is read from the fourth and fifth elements, which is where `rest` begins.
 */
const key = (kind: string, ...rest: string[]) => [kind, 'home', 'anna', ...rest];

test('a snapshot restores tasks, the newest calendar ranges and the latest chat page', async () => {
  for (let week = 0; week < 10; week += 1) {
    // Gives each range its own `dataUpdatedAt`, from NOW to NOW + 9. Eight are kept per kind, so
    // weeks 0 and 1 drop out.
    vi.setSystemTime(NOW + week);
    client.setQueryData(key('calendar-events', String(week)), [sampleEntry({ id: String(week) })]);
  }
  client.setQueryData(key('deeds-tasks'), [task]);
  client.setQueryData(key('rewards'), {});
  client.setQueryData(['deeds-tasks', 'home', 'oleg'], []);
  const [newest, older] = [
    { entries: [], nextCursor: 'b' },
    { entries: [], nextCursor: null },
  ];
  client.setQueryData(['chat-history', 'anna'], {
    pages: [newest, older],
    pageParams: [null, 'b'],
  });
  // The first write was scheduled in `beforeEach` and is due now. The async variant is needed
  // because the writer awaits the token and its hash before it writes.
  await vi.advanceTimersByTimeAsync(3000);

  const next = await restored();
  const weeks = Array.from({ length: 10 }, (_, week) =>
    Boolean(next.getQueryData(key('calendar-events', String(week)))),
  );
  expect(weeks).toEqual([false, false, ...Array(8).fill(true)]);
  expect(next.getQueryData(key('deeds-tasks'))).toEqual([task]);
  expect(next.getQueryData(key('rewards'))).toBeUndefined();
  expect(next.getQueryData(['deeds-tasks', 'home', 'oleg'])).toBeUndefined();
  expect(next.getQueryData(['chat-history', 'anna'])).toEqual({
    pages: [newest],
    pageParams: [null],
  });
  // The freshest query counts, not the time of saving, which is about three seconds later.
  expect(connectivity().freshAt).toBe(NOW + 9);
});

test('today is restored even after paging through many months of the calendar', async () => {
  const show = (from: string, to: string) =>
    client.setQueryData(key('calendar-events', from, to), [sampleEntry({ id: from })]);
  // This range includes NOW, so it is sorted first. By age alone it would be last of 13, behind
  // the twelve months fetched after it, and only eight are kept.
  const today = ['2026-04-02T21:00:00.000Z', '2026-04-04T21:00:00.000Z'] as const;
  show(...today);
  for (let month = 10; month < 22; month += 1) {
    vi.advanceTimersByTime(1);
    show(`20${month}-01-01T00:00:00.000Z`, `20${month}-02-01T00:00:00.000Z`);
  }
  await vi.advanceTimersByTimeAsync(3000);
  expect((await restored()).getQueryData(key('calendar-events', ...today))).toEqual([
    sampleEntry({ id: today[0] }),
  ]);
});

test('a list whose last refetch failed is saved without the error', async () => {
  const queryKey = key('deeds-purchases');
  client.setQueryData(queryKey, [bread]);
  const queryFn = () => Promise.reject(new Error('silence'));
  // Leaves the query with the status "error" but with its old data, and having data is what
  // decides whether it is saved.
  await client.fetchQuery({ queryKey, queryFn, retry: false }).catch(() => {});
  await vi.advanceTimersByTimeAsync(3000);

  const saved = (await restored()).getQueryState(queryKey);
  expect(saved).toMatchObject({ status: 'success', error: null, data: [bread] });
});

test('restored data does not count as fetched until the service responds', async () => {
  const queryKey = key('deeds-tasks');
  await client.fetchQuery({ queryKey, queryFn: async () => [task] });
  await vi.advanceTimersByTimeAsync(3000);
  const next = await restored();
  // `isFetched` looks at the update counters, which are saved as 0.
  const isAnswered = () => next.getQueryCache().find({ queryKey })?.isFetched();
  expect(isAnswered()).toBe(false);
  await next.fetchQuery({ queryKey, queryFn: async () => [task] });
  expect(isAnswered()).toBe(true);
});

test('restored data is stale, so an unsaved tick is replaced by the first fetch', async () => {
  const queryKey = key('deeds-purchases');
  client.setQueryData(queryKey, [{ ...bread, bought: true }]);
  await vi.advanceTimersByTimeAsync(3000);
  const next = await restored();
  const queryFn = async () => [{ ...bread, bought: false }];
  // The data is only 3 s old, within the `staleTime` of 30 s. It is fetched nevertheless, because
  // it was saved as invalidated.
  expect(await next.fetchQuery({ queryKey, queryFn, staleTime: 30_000 })).toEqual([
    { ...bread, bought: false },
  ]);
});

test('offline, the chat still knows up to which message the task list is complete', async () => {
  listedUntil.set(NOW);
  client.setQueryData(key('deeds-tasks'), [task]);
  await vi.advanceTimersByTimeAsync(3000);
  // The value lives in memory, outside the query client. Unless it is reset here, the test would
  // pass without reading the file.
  listedUntil.set(0);
  await restored();
  expect(listedUntil.get()).toBe(NOW);
});

test('a deleted record is removed from the snapshot, even if nothing else changes', async () => {
  const queryKey = key('calendar-entry', 'feast');
  client.setQueryData(queryKey, sampleEntry({ id: 'feast' }));
  await vi.advanceTimersByTimeAsync(3000);
  // The removal itself has to start the timer: the app's move to the background writes only if a
  // write is pending or timestamps are out of date.
  client.removeQueries({ queryKey });
  moveApp('background');
  await vi.advanceTimersByTimeAsync(0);
  expect((await restored()).getQueryData(queryKey)).toBeUndefined();
});

test('changes are saved after 3 s, or at once when the app goes to the background', async () => {
  await vi.advanceTimersByTimeAsync(3000);
  disk.clear();
  // Nothing has changed since the first write, so there is nothing to save.
  moveApp('background');
  await vi.advanceTimersByTimeAsync(0);
  expect(disk.has(FILE)).toBe(false);

  client.setQueryData(key('deeds-tasks'), []);
  await vi.advanceTimersByTimeAsync(2000);
  // The second change doesn't restart the timer: the write comes 3 s after the first change, only
  // 1 s after this one, and contains both.
  client.setQueryData(key('deeds-tasks'), [sampleEntry({ id: 'late' })]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(disk.get(FILE)).toContain('late');

  disk.clear();
  client.setQueryData(key('deeds-tasks'), []);
  moveApp('background');
  await vi.advanceTimersByTimeAsync(0);
  expect(disk.has(FILE)).toBe(true);
});

test('a refetch without changes writes no snapshot until the app goes to the background', async () => {
  const queryKey = key('deeds-tasks');
  const ask = () => client.fetchQuery({ queryKey, queryFn: async () => [task] });
  await ask();
  await vi.advanceTimersByTimeAsync(3000);
  disk.clear();
  // The equal response leaves the cached array the same object, by which the writer recognises
  // that only the timestamp is newer. That starts no timer, but is remembered for the move to the
  // background.
  await ask();
  await vi.advanceTimersByTimeAsync(3000);
  expect(disk.has(FILE)).toBe(false);

  moveApp('background');
  await vi.advanceTimersByTimeAsync(0);
  expect((await restored()).getQueryState(queryKey)?.dataUpdatedAt).toBe(NOW + 3000);
});

test('a snapshot that is pending at the sign-out is never written', async () => {
  // Not the async variant: the timer fires, but the write is still awaiting the token when the
  // session ends on the next line. The check of the epoch after that await has to stop it.
  vi.advanceTimersByTime(3000);
  forgetOfflineData();
  await vi.advanceTimersByTimeAsync(3000);
  expect(disk.has(FILE)).toBe(false);
});

describe('a stored snapshot', () => {
  // The least that a stored query needs to be readable: a persisted key, a hash and a numeric
  // time.
  const query = (dataUpdatedAt: number, data: unknown = []) => ({
    queryKey: key('deeds-tasks'),
    queryHash: 'tasks',
    state: { data, dataUpdatedAt },
  });
  const chat = (...pages: unknown[]) => ({
    ...query(NOW, { pages, pageParams: [null] }),
    queryKey: ['chat-history', 'anna'],
  });
  const snapshot = { v: 2, savedAt: NOW, tokenHash: 'hash', me: anna, state: { queries: [] } };
  const aged = (...ages: number[]) => ({
    ...snapshot,
    state: { queries: ages.map((age) => query(NOW - age)) },
  });

  // The number is how many lists survive, and null means that the whole snapshot is refused. The
  // freshest list decides about the snapshot, then each list is judged by its own age. If no list
  // is readable, `savedAt` counts instead, hence 0 and not null for an object in place of a list.
  test.each<[string, unknown, number | null]>([
    ['without lists', snapshot, 0],
    ['exactly seven days old', aged(OFFLINE_MAX_AGE_MS), 1],
    ['a moment older', aged(OFFLINE_MAX_AGE_MS + 1), null],
    ['from the future', aged(-1), null],
    ['with one list too old', aged(0, OFFLINE_MAX_AGE_MS + 1), 1],
    ['with one list damaged', { ...snapshot, state: { queries: [null, {}, query(NOW)] } }, 1],
    ['with no list for a list', { ...snapshot, state: { queries: [query(NOW, {})] } }, 0],
    ['with a hole in a list', { ...snapshot, state: { queries: [query(NOW, [null])] } }, 1],
    [
      'with pages of the chat that have no entries',
      {
        ...snapshot,
        state: { queries: [chat(null), chat({}), chat({ entries: [], nextCursor: null })] },
      },
      1,
    ],
    ['of another version', { ...snapshot, v: 1 }, null],
    ['of another session', { ...snapshot, tokenHash: 'other' }, null],
    ['without a family', { ...snapshot, me: { member: { id: 'anna' } } }, null],
    ['that is a text', 'snapshot', null],
    ['that is nothing', null, null],
  ])('%s', (_name, stored, lists) => {
    expect(parseSnapshot(stored, NOW, 'hash')?.state.queries.length ?? null).toBe(lists);
  });
});

test('the first request waits until the restored data has been rendered', async () => {
  client.setQueryData(key('deeds-tasks'), [task]);
  await vi.advanceTimersByTimeAsync(3000);
  await restored();
  const ask = vi.fn(async () => new Response('{}'));
  vi.stubGlobal('fetch', ask);
  // Not awaited yet: restoring has put requests on hold, and only `markFirstPaint` below lets this
  // one go.
  const asking = request({ path: '/' });
  await vi.advanceTimersByTimeAsync(1000);
  expect(ask).not.toHaveBeenCalled();
  markFirstPaint();
  await asking;
  expect(ask).toHaveBeenCalledOnce();
  vi.unstubAllGlobals();
});
