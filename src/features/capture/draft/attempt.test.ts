/*
 * Checks under which key `nextAttempt` sends a record again: the old one changes what may have
 * been stored, a new one adds a second record. The cases start from one visit that was sent under
 * the key 'old', and vary the new body, the outcome of the first try and the time of its
 * confirmation.
 */
import type { CreateEventRequest } from '@/contracts/calendar';
import type { SentRecord } from '@/data/records/calendar';
import { firstAttempt, nextAttempt } from './attempt';

const at = (hour: number) => `2025-03-04T${hour}:00:00.000Z`;
/**
 * The visit starts at 10:00 UTC on the 4th: `now` is the day before it, `evening` five hours after
 * its start.
 */
const [now, evening] = [new Date('2025-03-03T06:00:00.000Z'), new Date(at(15))];
const timeZone = 'Europe/Moscow';
const visit: SentRecord = {
  requestKey: 'old',
  title: 'Врач',
  startsAt: at(10),
  visibility: 'FAMILY',
};
const secret = { visibility: 'PRIVATE' } as const;
const weekly = { repeat: { weekdays: [2], endsOn: '2025-06-01' } };
/**
 * Keeps the reference to `record`, because `nextAttempt` recognises the last record by identity.
 * Infinity stands for a record that isn't confirmed.
 */
const sent = (record: SentRecord, { hasFailed = false, confirmedAt = Infinity } = {}) => ({
  record,
  confirmedAt,
  hasFailed,
});
/**
 * The confirmation times 4 and 6 further down fall on either side of this 5.
 */
const attempt = { since: 5, record: visit };

const keyOf = ({ firstKey, requestKey }: SentRecord) => firstKey ?? requestKey;

// Under the old key, the first record is changed. It may be in the calendar already.
test.each<[string, Partial<CreateEventRequest>, string, string, Date?]>([
  ['the same', {}, 'old', 'old'],
  ['at another hour', { startsAt: at(11) }, 'new', 'old'],
  ['at another hour, when the first is over', { startsAt: at(18) }, 'new', 'new', evening],
  ['on another day', { startsAt: '2025-03-05T10:00:00.000Z' }, 'new', 'new'],
  ['for somebody else', { startsAt: at(11), participantIds: ['leva'] }, 'new', 'new'],
  ['with more words', { title: 'Врач Лёвы' }, 'new', 'new'],
  ['every week', weekly, 'new', 'new'],
  ['as a secret', secret, 'old', 'old'],
  ['as a secret at another hour', { ...secret, startsAt: at(11) }, 'old', 'old'],
  ['as a secret in other words', { ...secret, title: 'Врач, взять полис' }, 'new', 'old'],
])('a record %s', (_, changes, beforeResponse, afterError, moment = now) => {
  const body = { ...visit, requestKey: 'new', ...changes };
  // The first run has no answer yet, the second follows an error. Only the error allows a
  // correction of the hour.
  const next = [false, true].map((hasFailed) =>
    nextAttempt(body, attempt, [sent(visit, { hasFailed })], { timeZone, now: moment }),
  );
  expect(next.map(keyOf)).toEqual([beforeResponse, afterError]);

  // Sent again, it may still be the first version that is stored.
  for (const one of next) {
    const again = { ...body, requestKey: 'third' };
    const both = [sent(visit), sent(one)];
    // A fresh attempt has no last record, so the key has to be found by equal content alone. The
    // list is searched from its end, so `one` is met before `visit`.
    const third = nextAttempt(again, firstAttempt(), both, { timeZone, now: moment });
    expect(keyOf(third)).toBe(keyOf(one));
  }
});

test.each<[string, Partial<SentRecord>, number, string]>([
  ['confirmed before she began to write', {}, 4, 'new'],
  ['confirmed since', {}, 6, 'old'],
  ['hidden, but not confirmed', { ...secret, isExposed: true }, Number.POSITIVE_INFINITY, 'old'],
  ['secret from the start', secret, Number.POSITIVE_INFINITY, 'new'],
])('the secret version of a record that is %s', (_, changes, confirmedAt, key) => {
  // The added description makes the content differ, so the key depends on the confirmation time
  // and on whether the record was visible before.
  const body = { ...visit, ...secret, requestKey: 'new', description: 'Полис' };
  const earlier = [sent({ ...visit, ...changes }, { confirmedAt })];
  expect(keyOf(nextAttempt(body, attempt, earlier, { timeZone, now }))).toBe(key);
});
