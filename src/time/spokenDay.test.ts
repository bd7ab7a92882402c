/*
 * Checks the sentence read out for a day, whose parts keep a fixed order whatever marks are given.
 */
import { spokenDay } from './spokenDay';

const MONDAY = { year: 2026, month: 12, day: 28 };

// Zero records are still read out and null is read as unknown, while an absent count or an empty
// list of people adds nothing.
test.each<[Parameters<typeof spokenDay>[1], string]>([
  [{}, 'понедельник, 28 декабря'],
  [{ isYearTold: true }, 'понедельник, 28 декабря 2026'],
  [{ isToday: true }, 'понедельник, 28 декабря, сегодня'],
  [{ isToday: true, records: 0 }, 'понедельник, 28 декабря, записей: 0, сегодня'],
  [{ records: null }, 'понедельник, 28 декабря, записей: неизвестно'],
  [{ records: 2, hasClash: true }, 'понедельник, 28 декабря, записей: 2, накладка'],
  [{ busy: ['Анна', 'Лёва'] }, 'понедельник, 28 декабря, события: Анна, Лёва'],
  [{ busy: [] }, 'понедельник, 28 декабря'],
])('a day with %j is read out as «%s»', (marks, spoken) => {
  expect(spokenDay(MONDAY, marks)).toBe(spoken);
});
