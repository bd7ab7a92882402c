/*
 * Checks the names and offsets shown for time zones, including one the phone doesn't know, and
 * that each offered zone has an offset.
 */
import { TIMEZONE_OPTIONS, timezoneOptionLabel } from '@/contracts/rules/timezoneOptions';
import { timezoneOffsetLabel } from './timezones';

/**
 * London shows why the instant matters: it reads UTC in December and UTC+1 in July.
 */
const WINTER = '2026-12-26T12:00:00Z';
const SUMMER = '2026-07-01T12:00:00Z';

test.each([
  ['Europe/Moscow', WINTER, 'Москва', 'UTC+3'],
  ['Europe/London', WINTER, 'Лондон', 'UTC'],
  ['Europe/London', SUMMER, 'Лондон', 'UTC+1'],
  ['America/New_York', WINTER, 'Нью-Йорк', 'UTC-5'],
  ['Asia/Kolkata', WINTER, 'Asia/Kolkata', 'UTC+5:30'],
  ['UTC', WINTER, 'UTC', 'UTC'],
  ['Mars/Olympus', WINTER, 'Mars/Olympus', ''],
])('%s on %s: %s, %s', (zone, now, city, offset) => {
  expect(timezoneOptionLabel(zone)).toBe(city);
  expect(timezoneOffsetLabel(zone, now)).toBe(offset);
});

test('every offered time zone is supported by the engine', () => {
  // An empty label means that the engine doesn't know the zone.
  const unknown = TIMEZONE_OPTIONS.filter(({ value }) => !timezoneOffsetLabel(value, WINTER));
  expect(unknown).toEqual([]);
});
