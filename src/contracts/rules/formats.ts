import { needsYear } from './needsYear';
import { offsetAt } from './timezone';
import { getZonedParts, type Instant, toMs } from './zonedTime';

export const MONTHS_GENITIVE = [
  'января',
  'февраля',
  'марта',
  'апреля',
  'мая',
  'июня',
  'июля',
  'августа',
  'сентября',
  'октября',
  'ноября',
  'декабря',
] as const;

// Not left to `Intl`: some phones' engines abbreviate Russian months in their own ways.
const MONTHS_SHORT = [
  'янв.',
  'февр.',
  'мар.',
  'апр.',
  'мая',
  'июн.',
  'июл.',
  'авг.',
  'сент.',
  'окт.',
  'нояб.',
  'дек.',
] as const;

export const WEEKDAYS_SHORT = ['вс', 'пн', 'вт', 'ср', 'чт', 'пт', 'сб'] as const;

const UTC_NAMES = /^(Etc\/)?(UTC|GMT|UCT|Universal|Zulu)$/i;

/** «4 марта» */
export function formatDate(instant: Instant, zone: string): string {
  const { day, month } = getZonedParts(instant, zone);
  return `${day} ${MONTHS_GENITIVE[month - 1]}`;
}

/** «09:05» */
export function formatTime(instant: Instant, zone: string): string {
  const { hour, minute } = getZonedParts(instant, zone);
  return `${twoDigits(hour)}:${twoDigits(minute)}`;
}

/** «вт, 4 мар.», «вт, 4 мар. 2025» */
export function formatDayLabel(instant: Instant, zone: string, withYear = false): string {
  const { weekday, day, month, year } = getZonedParts(instant, zone);
  const date = `${WEEKDAYS_SHORT[weekday]}, ${day} ${MONTHS_SHORT[month - 1]}`;
  return withYear ? `${date} ${year}` : date;
}

/** The day of a new record, with its year if people could take it for another. */
export const formatNewDay = (instant: Instant, zone: string, now: Instant): string =>
  formatDayLabel(instant, zone, needsYear(getZonedParts(instant, zone), getZonedParts(now, zone)));

/** «вт, 4 мар., 09:05», «вт, 4 мар. 2025, 09:05» */
export const formatDateTime = (instant: Instant, zone: string, withYear = false): string =>
  `${formatDayLabel(instant, zone, withYear)}, ${formatTime(instant, zone)}`;

/** «вт, 4 мар., 09:05 (GMT+3)» */
export const formatDateTimeZone = (instant: Instant, zone: string): string =>
  `${formatDateTime(instant, zone)} (${shortZoneName(instant, zone)})`;

export const twoDigits = (n: number): string => (n < 10 ? `0${n}` : `${n}`);

/** «GMT+3», «GMT-3:30», «UTC»: Russian has no abbreviations of its own for time zones. */
export function shortZoneName(instant: Instant, zone: string): string {
  if (UTC_NAMES.test(zone)) return 'UTC';
  const offset = offsetAt(toMs(instant), zone) / 1000;
  const size = Math.abs(offset);
  const minutes = Math.floor(size / 60) % 60;
  const seconds = size % 60;
  const hours = `GMT${offset < 0 ? '-' : '+'}${Math.floor(size / 3600)}`;
  if (seconds) return `${hours}:${twoDigits(minutes)}:${twoDigits(seconds)}`;
  return minutes ? `${hours}:${twoDigits(minutes)}` : hours;
}
