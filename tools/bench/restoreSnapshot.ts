/*
 * Times how long a stored snapshot takes to become a filled query cache again. The setup fills a
 * client with made-up records and keeps only the JSON text built from it. `restore` then parses,
 * checks and hydrates that text into a new client, first once under a clock of its own, then
 * repeatedly under `measure`.
 */
import { dehydrate, hydrate, QueryClient } from '@tanstack/react-query';
import { buildSnapshot, parseSnapshot } from '@/data/offline/snapshotFormat';
import { sampleMe } from '@/data/testing/sampleMe';
import { measure } from './measure';

// A family that writes everything down: eight months in the calendar and long lists, 2,000 records
// in all. Measures the work between the start of the app and its first screen.
const now = Date.now();
const me = sampleMe('anna');

const record = (number: number) => ({
  id: `record-${number}`,
  recordType: 'EVENT',
  title: `Забрать Машу с танцев ${number}`,
  description: 'Взять сменную обувь и воду, вход со двора',
  startsAt: new Date(now + number * 3_600_000).toISOString(),
  endsAt: null,
  allDay: false,
  participantIds: ['anna', 'masha'],
  authorId: 'anna',
  visibility: 'FAMILY',
  timezone: 'Europe/Moscow',
  status: 'CONFIRMED',
  text: 'Код домофона 7314',
  reminderOffsetsMin: [60, 1440],
  createdAt: new Date(now).toISOString(),
  completedAt: null,
});
const records = (count: number) => Array.from({ length: count }, (_, number) => record(number));

const client = new QueryClient();
// Each month has its own key: 8 × 150 = 1,200 records, and the three lists below add 800.
for (let month = 0; month < 8; month += 1) {
  client.setQueryData(['calendar-events', 'home', 'anna', `${month}`], records(150));
}
client.setQueryData(['deeds-tasks', 'home', 'anna'], records(300));
client.setQueryData(['deeds-purchases', 'home', 'anna'], records(300));
client.setQueryData(['deeds-notes', 'home', 'anna'], records(200));
const file = JSON.stringify(buildSnapshot(me, dehydrate(client), now, 'hash'));
client.clear();

const restore = () => {
  const snapshot = parseSnapshot(JSON.parse(file), Date.now(), 'hash');
  // Without this, a refused snapshot could pass for a very fast restore.
  if (!snapshot) throw new Error('the snapshot was refused');
  const next = new QueryClient();
  // Does the same as `restoreOfflineSnapshot`, whose file needs a device.
  hydrate(next, snapshot.state);
  return next;
};

/**
 * This has to be the first call of `restore`, since any earlier one would warm up the code.
 */
const start = performance.now();
const first = restore();
const coldMs = performance.now() - start;
/**
 * Counted after the clock has stopped, and before `clear` empties the cache. The cast holds
 * because every query above was given an array.
 */
const restored = first
  .getQueryCache()
  .getAll()
  .reduce((sum, query) => sum + (query.state.data as unknown[]).length, 0);
first.clear();
console.log(
  `${`a snapshot of ${restored} records, at a cold start`.padEnd(36)} ${coldMs.toFixed(1)} ms`,
);
measure('the same again', () => restore().clear());
