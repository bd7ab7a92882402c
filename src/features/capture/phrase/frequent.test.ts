/*
 * Checks how past calendar entries become suggestions of events to add again: which entries count,
 * and which time, people and privacy stand for a group. Cases go through suggest, which completes
 * partial entries with sampleEntry and reads instants on a Moscow clock.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { timeOfInstant } from '@/time/recordForm/wallTime';
import { sampleEntry } from '@/time/sampleEntry';
import { frequentPhrase, frequentRecords } from './frequent';

const suggest = (records: Partial<CalendarEntry>[]) =>
  frequentRecords(records.map(sampleEntry), (instant) => timeOfInstant(instant, 'Europe/Moscow'));

test('a frequent event is suggested with its last title, usual time and usual people', () => {
  const records = suggest([
    { title: 'ёлка', allDay: true, participantIds: [] },
    { title: 'Елка', startsAt: '2025-03-01T06:05:00Z', participantIds: ['lev', 'asya'] },
    { title: ' Ёлка ', startsAt: '2025-03-08T06:05:00Z', participantIds: ['asya', 'lev'] },
  ]);
  // 06:05 UTC is 9:05 in Moscow, and the two timed entries outvote the all-day one. People are
  // compared sorted, so their order doesn't split the vote.
  expect(records).toEqual([
    {
      title: 'Ёлка',
      time: { hour: 9, minute: 5 },
      participantIds: ['asya', 'lev'],
      onlyMine: false,
      count: 3,
    },
  ]);
  expect(records.map(frequentPhrase)).toEqual(['Ёлка в 9:05 ']);
});

test('of two equally frequent times, the first is suggested', () => {
  expect(suggest([{ allDay: true }, {}]).map(frequentPhrase)).toEqual(['Плавание ']);
});

test('what was a secret half of the time is suggested as one, unless it was somebody else’s', () => {
  const anna = { participantIds: ['anna'] };
  const lev = { participantIds: ['lev'] };
  const secret = { ...anna, visibility: 'PRIVATE' as const };
  // One secret of two passes as 1 * 2 >= 2, one of three doesn't. With Lev twice, only his entries
  // are weighed, and none is secret.
  expect(suggest([secret, anna])).toMatchObject([{ onlyMine: true, ...anna }]);
  expect(suggest([secret, anna, anna])).toMatchObject([{ onlyMine: false, ...anna }]);
  expect(suggest([secret, lev, lev])).toMatchObject([{ onlyMine: false, ...lev }]);
});

test.each<Partial<CalendarEntry>>([
  { seriesId: 'weekly' },
  { status: 'CANCELLED' },
  { recordType: 'TASK' },
  { startsAt: null },
])('a record with %j does not make an event frequent', (fields) => {
  // The empty entry counts once, so leaving out the second keeps the group below two.
  expect(suggest([{}, fields])).toEqual([]);
});

test('the four most frequent are suggested, ties in alphabetical order', () => {
  const titles = ['Хор', 'Ёлка', 'Дача', 'Баня', 'Театр'];
  const records = suggest([...titles, ...titles, 'Хор'].map((title) => ({ title })));
  // Театр falls off as the fifth. By bare character codes, Ёлка would come before Баня.
  expect(records.map(({ title }) => title)).toEqual(['Хор', 'Баня', 'Дача', 'Ёлка']);
});
