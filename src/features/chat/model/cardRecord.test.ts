import { expect, test } from 'vitest';
import { recordDayParam, recordMembers, recordWhenParts } from './cardRecord';

test("a record's members are found in any case, and keep its order", () => {
  const family = [{ displayName: 'Анна' }, { displayName: 'Лёва' }];
  expect(recordMembers({ participants: ['лёва', 'Бабушка', 'АННА'] }, family)).toEqual(
    family.toReversed(),
  );
});

test.each([
  ['2025-03-06T21:05:00Z', true, { day: 'Пт, 7 марта', time: '00:05' }, '2025-03-07'],
  ['2030-12-31T21:00:00Z', false, { day: 'Ср, 1 января', time: null }, '2031-01-01'],
  [null, false, null, null],
])("%s is read in the card's zone", (startsAt, hasExplicitTime, when, day) => {
  expect(recordWhenParts({ startsAt, hasExplicitTime }, 'Europe/Moscow')).toEqual(when);
  expect(recordDayParam(startsAt, 'Europe/Moscow')).toBe(day);
});
