import { expect, test } from 'vitest';
import { recordDayParam, recordMembers, recordWhenParts } from './cardRecord';

test.each([
  ['by id, though two have one name', ['Саша', 'Лёва'], ['sasha', 'leva'], 'sasha leva'],
  ['by name in any case, where no id is told', ['лёва', 'Бабушка', 'АННА'], [], 'leva anna'],
])("a record's members are found %s", (_, participants, participantIds, found) => {
  const family = [
    { id: 'anna', displayName: 'Анна' },
    { id: 'sasha', displayName: 'Саша' },
    { id: 'leva', displayName: 'Лёва' },
    { id: 'uncle', displayName: 'Саша' },
  ];
  const members = recordMembers({ participants, participantIds }, family);
  expect(members.map(({ id }) => id).join(' ')).toBe(found);
});

test.each([
  ['2025-03-06T21:05:00Z', true, { day: 'Пт, 7 марта', time: '00:05' }, '2025-03-07'],
  ['2030-12-31T21:00:00Z', false, { day: 'Ср, 1 января', time: null }, '2031-01-01'],
  [null, false, null, null],
])("%s is read in the card's zone", (startsAt, hasExplicitTime, when, day) => {
  expect(recordWhenParts({ startsAt, hasExplicitTime }, 'Europe/Moscow')).toEqual(when);
  expect(recordDayParam(startsAt, 'Europe/Moscow')).toBe(day);
});
