import type { EventSource } from '@/contracts/calendar';
import { capitalize } from '@/contracts/rules/capitalize';
import {
  formatDate,
  formatTime,
  MONTHS_GENITIVE,
  twoDigits,
  WEEKDAYS_SHORT,
} from '@/contracts/rules/formats';
import { knownTimezone } from '@/contracts/rules/timezone';
import { type Instant, toMs } from '@/contracts/rules/zonedTime';
import type { IncomingMessageType } from '@/contracts/values';
import { type SkyPhase, skyPhaseOf } from '@/design/sky';
import { nearDay, nearDayWord } from './nearDay';
import {
  dayKey,
  dayRange,
  type InZone,
  type Month,
  type WallDate,
  wallOfInstant,
  wallWeekday,
} from './wallDate';

const WEEKDAYS = [
  'воскресенье',
  'понедельник',
  'вторник',
  'среда',
  'четверг',
  'пятница',
  'суббота',
] as const;

const MONTHS = [
  'Январь',
  'Февраль',
  'Март',
  'Апрель',
  'Май',
  'Июнь',
  'Июль',
  'Август',
  'Сентябрь',
  'Октябрь',
  'Ноябрь',
  'Декабрь',
] as const;

const MONTHS_SHORT = [
  'янв',
  'фев',
  'мар',
  'апр',
  'мая',
  'июн',
  'июл',
  'авг',
  'сен',
  'окт',
  'ноя',
  'дек',
] as const;

const GREETINGS: Record<SkyPhase, string> = {
  night: 'Доброй ночи',
  morning: 'Доброе утро',
  day: 'Добрый день',
  evening: 'Добрый вечер',
};

const SOURCES: Record<IncomingMessageType, string> = {
  VOICE: 'Голосовое',
  TEXT: 'Сообщение',
  PHOTO: 'Фото',
  FORWARD: 'Пересланное сообщение',
  OTHER: 'Запись',
};

// Days and months

/** «СР»; 0 is Sunday. */
export const weekdayShort = (weekday: number): string =>
  (WEEKDAYS_SHORT[weekday] ?? '').toUpperCase();

/** «среда» */
export const weekdayLower = (date: WallDate): string => WEEKDAYS[wallWeekday(date)] ?? '';

/** «Среда» */
export const weekdayTitle = (date: WallDate): string => capitalize(weekdayLower(date));

/** «Март» */
export const monthName = (month: number): string => MONTHS[month - 1] ?? '';

/** «марта» */
export const monthGenitive = (month: number): string => MONTHS_GENITIVE[month - 1] ?? '';

/** «Март 2025» */
export const monthTitle = ({ year, month }: Month): string => `${monthName(month)} ${year}`;

/** «5 марта» */
export const dayMonthLabel = ({ day, month }: WallDate): string => `${day} ${monthGenitive(month)}`;

/** «5 мар», «5 мар 2026». If `currentYear` is null, always with the year. */
export const dayMonthShort = (date: WallDate, currentYear: number | null): string =>
  `${date.day} ${MONTHS_SHORT[date.month - 1]}${otherYear(date, currentYear)}`;

/** «ср, 5 мар» */
export const weekdayDateShort = (date: WallDate, currentYear: number): string =>
  `${WEEKDAYS_SHORT[wallWeekday(date)]}, ${dayMonthShort(date, currentYear)}`;

/** «Ср, 5 марта», «Чт, 1 января 2026» */
export const weekdayDateLabel = (date: WallDate, currentYear: number | null): string =>
  capitalize(
    `${WEEKDAYS_SHORT[wallWeekday(date)]}, ${dayMonthLabel(date)}${otherYear(date, currentYear)}`,
  );

/** «05.03» */
export const numericDateLabel = ({ day, month }: WallDate): string =>
  `${twoDigits(day)}.${twoDigits(month)}`;

const otherYear = ({ year }: WallDate, currentYear: number | null) =>
  year === currentYear ? '' : ` ${year}`;

/** When something happened: «сегодня», «вчера», «6 мар», «31 дек 2025». Never «завтра». */
export function relativeDayLabel(
  instant: Instant,
  now: Instant,
  timeZone: string,
  dateLabel: (date: WallDate, currentYear: number) => string = dayMonthShort,
): string {
  const day = wallOfInstant(instant, { timeZone });
  const today = wallOfInstant(now, { timeZone });
  return nearDayWord(day, today, ['yesterday', 'today']) ?? dateLabel(day, today.year);
}

// A record as one of its days shows it

/** «09:00», «с 03.03», and in the list of today «вчера». */
export function dayStartLabel(
  start: Instant | null,
  day: WallDate,
  zone: InZone,
  isToday = true,
): string {
  if (start === null) return 'весь день';
  const firstDay = wallOfInstant(start, zone);
  if (dayKey(firstDay) >= dayKey(day)) return formatTime(start, zone.timeZone);
  const near = isToday ? nearDayWord(firstDay, day, ['yesterday']) : null;
  return near ?? `с ${numericDateLabel(firstDay)}`;
}

/** «до 18:00», «до вс 02:00», «до 07.03», and in the list of today «до завтра 02:00». */
export function dayEndLabel(end: Instant, day: WallDate, zone: InZone, isToday = true): string {
  const lastDay = wallOfInstant(end, zone);
  const time = formatTime(end, zone.timeZone);
  if (dayKey(lastDay) <= dayKey(day) || isNextMidnight(end, day, zone)) return `до ${time}`;
  if (nearDay(lastDay, day) !== 'tomorrow') return `до ${numericDateLabel(lastDay)}`;
  return `до ${isToday ? 'завтра' : WEEKDAYS_SHORT[wallWeekday(lastDay)]} ${time}`;
}

/** The midnight at the end of this day, which nobody calls tomorrow. */
export const isNextMidnight = (instant: Instant, day: WallDate, zone: InZone): boolean =>
  toMs(instant) === toMs(dayRange(day, zone).to);

export const calendarLabels = (zone: string) => ({
  /** «Голосовое · 5 марта», «Анна · голосовое · 5 марта» */
  sourceLabel({ kind, receivedAt }: EventSource, authorName: string | null): string {
    const day = formatDate(receivedAt, knownTimezone(zone));
    // A newer service may send kinds for which this version has no word.
    const source = SOURCES[kind] ?? SOURCES.OTHER;
    return authorName === null
      ? `${source} · ${day}`
      : `${authorName} · ${source.toLowerCase()} · ${day}`;
  },
});

// People

export const greetingOfPhase = (phase: SkyPhase): string => GREETINGS[phase];

/** «Доброе утро», by the member's local time. */
export const greeting = ({ hour }: { hour: number }): string => greetingOfPhase(skyPhaseOf(hour));
