/*
 * Checks which reminder times are offered, which picked ones are accepted and how the confirmation
 * names the day. The cases sit on both sides of each limit, such as 17:59 and 18:00 for the
 * evening.
 */
import { expect, test } from 'vitest';
import { pickedMoment, remindConfirmation, remindPresets } from './remindMoments';

const ZONE = 'Europe/Moscow';
/** A day and time in March 2026, which begins on a Sunday. */
const at = (dayAndTime: string) => new Date(`2026-03-${dayAndTime}+03:00`).toISOString();

test.each([
  ['04T10:02', 'hour', '04T11:05'],
  ['04T10:00', 'hour', '04T11:00'],
  ['04T17:59', 'evening', '04T19:00'],
  ['04T18:00', 'evening', null],
  ['04T00:30', 'morning', '05T09:00'],
  ['01T12:00', 'weekend', '07T10:00'],
  ['05T23:59', 'weekend', '07T10:00'],
  ['06T00:00', 'weekend', null],
  ['07T08:00', 'weekend', null],
])('at %s "%s" is %s', (now, key, start) => {
  // A preset that isn't offered is missing from the list, and is compared as null.
  const preset = remindPresets(at(now), ZONE).find((one) => one.key === key);
  expect(preset?.startsAt ?? null).toBe(start && at(start));
});

test.each([
  [5, null, '05T09:00'],
  [4, null, null],
  [4, { hour: 15, minute: 0 }, null],
  [4, { hour: 15, minute: 5 }, '04T15:05'],
])('picked on the 4th at 15:00: day %i at %j', (day, time, start) => {
  // 15:00 picked at 15:00 is refused, because the moment has to be later than now.
  const moment = pickedMoment({ year: 2026, month: 3, day }, time, at('04T15:00'), ZONE);
  expect(moment).toBe(start && at(start));
});

test.each([
  ['04T23:55', 'сегодня в 23:55'],
  ['05T00:05', 'завтра в 00:05'],
  ['07T10:00', '7.03 в 10:00'],
  ['07T10:00', '7.03.2026 в 10:00', '2025-03-20T15:00+03:00'],
])('%s is confirmed as «%s»', (start, when, now = at('04T15:00')) => {
  // A date gets its year only when that differs from the current one, hence the separate `now` in
  // the last case.
  expect(remindConfirmation(at(start), now, ZONE)).toBe(`Напомню ${when} — задача в «Списках»`);
});
