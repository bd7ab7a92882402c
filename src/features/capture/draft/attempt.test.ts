import type { CreateEventRequest } from '@/contracts/calendar';
import type { SentRecord } from '@/data/records/calendar';
import { NOTHING_SENT, nextAttempt } from './attempt';

const at = (hour: number) => `2025-03-04T${hour}:00:00.000Z`;
const [now, nextDay] = [new Date('2025-03-03T06:00:00.000Z'), new Date('2025-03-05T06:00:00.000Z')];
const visit: SentRecord = { requestKey: 'old', title: 'Врач', startsAt: at(10) };
const weekly = { weekdays: [2], endsOn: '2025-06-01' };
const sent = new Map([[visit.requestKey, visit]]);
const failed = { ...NOTHING_SENT, record: visit, hasFailed: true };

// Under the old key, the first record is changed. It may be in the calendar already.
test.each<[string, boolean, Partial<CreateEventRequest>, Date]>([
  ['at another time', true, { startsAt: at(11) }, now],
  ['with more words', true, { title: 'Врач, взять полис' }, now],
  ['with another word', false, { title: 'Врачебная справка' }, now],
  ['every week', false, { repeat: weekly }, now],
  ['on the next day, when the first is over', false, { startsAt: at(11) }, nextDay],
])('a record %s corrects the one that has just failed: %s', (_, isCorrected, changes, moment) => {
  const body = { ...visit, requestKey: 'new', ...changes };
  const next = nextAttempt(body, failed, sent, moment);
  expect(next.requestKey).toBe(isCorrected ? 'old' : 'new');
  expect(Boolean(next.isCorrected)).toBe(isCorrected);

  // Sent again, it may still be the first version that is stored.
  const sentNow = new Map(sent).set(next.requestKey, next);
  const again = { ...failed, record: next };
  expect(nextAttempt({ ...body, requestKey: 'third' }, again, sentNow, moment)).toEqual(next);
});

test.each([
  ['before the response', { ...failed, hasFailed: false }],
  ['in a line that was emptied', NOTHING_SENT],
])('%s, only the very same words are the record that was sent', (_, attempt) => {
  const keyOf = (startsAt: string) =>
    nextAttempt({ ...visit, requestKey: 'new', startsAt }, attempt, sent, now).requestKey;
  expect([at(10), at(11)].map(keyOf)).toEqual(['old', 'new']);
});
