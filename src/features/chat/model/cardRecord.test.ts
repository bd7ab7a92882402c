/*
 * Checks how a card's record is turned into members, a readable start and a calendar day. The
 * start and the day must agree on the time zone, so the same records go through both functions as
 * seen from three zones.
 */
import { expect, test } from 'vitest';
import { recordDayParam, recordMembers, recordWhenParts } from './cardRecord';

// By name, «Саша» would lead to `uncle`, because the later of two equal keys wins in the map.
// «Бабушка» isn't in the family and is left out.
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
  ['Europe/Moscow', { day: 'Пт, 7 марта', time: '00:05' }, '2025-03-07'],
  ['Asia/Vladivostok', { day: 'Пт, 7 марта', time: '07:05' }, '2025-03-07'],
  ['America/New_York', { day: 'Чт, 6 марта', time: '16:05' }, '2025-03-06'],
])('in %s, a record shows the local time, and a whole day keeps its date', (here, when, day) => {
  const record = { startsAt: '2025-03-06T21:05:00Z', hasExplicitTime: true };
  expect(recordWhenParts(record, 'Europe/Moscow', '2025-03-05T09:00:00Z', here)).toEqual(when);
  expect(recordDayParam(record, 'Europe/Moscow', here)).toBe(day);

  // Midnight of 1 January in Moscow is still 31 December in New York. Without an explicit time the
  // record's own zone decides, so the day doesn't shift.
  const newYear = { startsAt: '2030-12-31T21:00:00Z', hasExplicitTime: false };
  const firstDay = { day: 'Ср, 1 января', time: null };
  expect(recordWhenParts(newYear, 'Europe/Moscow', '2030-12-28T09:00:00Z', here)).toEqual(firstDay);
  expect(recordDayParam(newYear, 'Europe/Moscow', here)).toBe('2031-01-01');
});

// The year is left out for a date eight days ahead, even across New Year, but told for one just
// past or almost a year away.
test.each([
  ['2026-12-28T09:00:00Z', 'Вт, 5 января'],
  ['2027-01-10T09:00:00Z', 'Вт, 5 января 2027'],
  ['2026-01-10T09:00:00Z', 'Вт, 5 января 2027'],
])('on a card of %s, 5 January 2027 is «%s»', (now, day) => {
  const record = { startsAt: '2027-01-05T09:00:00Z', hasExplicitTime: true };
  const when = recordWhenParts(record, 'Europe/Moscow', now, 'Europe/Moscow');
  expect(when?.day).toBe(day);
});
