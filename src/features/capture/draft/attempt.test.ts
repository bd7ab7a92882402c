import type { CreateEventRequest } from '@/contracts/calendar';
import { nextAttempt } from './attempt';

const failed = { requestKey: 'old', title: 'Врач', startsAt: null };

test.each([
  ['the same record', 'Врач', 'old'],
  ['a changed record', 'Зубной', 'new'],
])('after a failure %s («%s») is sent with the %s request key', (_, title, requestKey) => {
  expect(nextAttempt({ ...failed, requestKey: 'new', title }, failed)).toEqual({
    ...failed,
    title,
    requestKey,
  });
});

const at = (hour: number) => `2025-03-04T${hour}:00:00.000Z`;
const [now, nextDay] = [new Date('2025-03-03T06:00:00.000Z'), new Date('2025-03-05T06:00:00.000Z')];
const visit = { requestKey: 'old', title: 'Врач', startsAt: at(10) };
const weekly = { weekdays: [2], endsOn: '2025-06-01' };

// Under the old key, the first record is changed. It may be in the calendar already.
test.each<[string, boolean, Partial<CreateEventRequest>, Date]>([
  ['at another time', true, { startsAt: at(11) }, now],
  ['with more words', true, { title: 'Врач, взять полис' }, now],
  ['with another word', false, { title: 'Врачебная справка' }, now],
  ['every week', false, { repeat: weekly }, now],
  ['on the next day, when the first is over', false, { startsAt: at(11) }, nextDay],
])('a record %s corrects the one that was sent before: %s', (_, isCorrected, changes, moment) => {
  const next = nextAttempt({ ...visit, requestKey: 'new', ...changes }, visit, moment);
  expect(next.requestKey).toBe(isCorrected ? 'old' : 'new');
  expect(Boolean(next.isCorrected)).toBe(isCorrected);
  // Sent again, it may still be the first version that is stored.
  expect(nextAttempt({ ...next, requestKey: 'third' }, next, moment)).toEqual(next);
});
