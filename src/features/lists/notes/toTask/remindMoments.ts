/*
 * Calculates when a reminder may ring and words its confirmation. Days and hours are counted on
 * the wall clock of the given zone and then turned into UTC, and presets that no longer make sense
 * are left out.
 */
import { formatTime } from '@/contracts/rules/formats';
import { type Instant, MS_PER_MINUTE, toMs } from '@/contracts/rules/zonedTime';
import { nearDayWord } from '@/time/nearDay';
import type { WallTime } from '@/time/recordForm/wallTime';
import {
  addWallDays,
  type WallDate,
  wallDateTimeToUtc,
  wallOfInstant,
  wallWeekday,
} from '@/time/wallDate';
import { numericDay } from './taskFromNote';

const HOUR_MS = 60 * MS_PER_MINUTE;
const ROUND_MS = 5 * MS_PER_MINUTE;
const SATURDAY = 6;
const MORNING = { hour: 9, minute: 0 };

export function remindPresets(now: Instant, timeZone: string) {
  const today = wallOfInstant(now, { timeZone });
  const at = (days: number, hour: number) =>
    wallDateTimeToUtc(addWallDays(today, days), { hour, minute: 0 }, timeZone);
  // The limit for the evening, too: at 18:00 it equals 19:00, so only «Через час» remains. That
  // one is rounded up to five minutes: 10:02 gives 11:02, then 11:05.
  const inAnHour = toMs(now) + HOUR_MS;
  const evening = at(0, 19);
  // Sunday counts as 0, so Sunday gives 6 and Thursday 2. Friday gives 1 and Saturday 0, which are
  // too near for the weekend preset.
  const toSaturday = SATURDAY - wallWeekday(today);

  return [
    { key: 'hour', label: 'Через час', start: new Date(Math.ceil(inAnHour / ROUND_MS) * ROUND_MS) },
    {
      key: 'evening',
      label: 'Вечером, 19:00',
      start: evening && evening.getTime() > inAnHour ? evening : null,
    },
    { key: 'morning', label: 'Завтра, 09:00', start: at(1, MORNING.hour) },
    // On a Friday, Saturday is «завтра».
    {
      key: 'weekend',
      label: 'В субботу, 10:00',
      start: toSaturday >= 2 ? at(toSaturday, 10) : null,
    },
  ].flatMap(({ start, ...preset }) => (start ? { ...preset, startsAt: start.toISOString() } : []));
}

/** A day without a time means its morning. Null for a time in the past, which would never ring. */
export function pickedMoment(date: WallDate, time: WallTime | null, now: Instant, zone: string) {
  // The morning applies to today as well: a day picked without a time after 09:00 gives null.
  const start = wallDateTimeToUtc(date, time ?? MORNING, zone);
  return start && start.getTime() > toMs(now) ? start.toISOString() : null;
}

/** «Напомню завтра в 09:00 — задача в «Списках»» */
export function remindConfirmation(startsAt: string, now: Instant, timeZone: string) {
  const date = wallOfInstant(startsAt, { timeZone });
  const today = wallOfInstant(now, { timeZone });
  const day = nearDayWord(date, today, ['today', 'tomorrow']) ?? numericDay(date, today);
  return `Напомню ${day} в ${formatTime(startsAt, timeZone)} — задача в «Списках»`;
}
