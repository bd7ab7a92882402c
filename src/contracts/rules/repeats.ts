import type { SeriesCadence } from '../calendar';
import type { RepeatEnd } from '../chat/records';
import { formatDate, MONTHS_GENITIVE, WEEKDAYS_SHORT } from './formats';
import { joinAnd } from './joinAnd';
import { knownTimezone } from './timezone';
import {
  asUtc,
  dateOf,
  daysInMonth,
  findZonedTime,
  getZonedParts,
  type Instant,
  MS_PER_DAY,
  mondayFirst,
  toMs,
  type WallDate,
} from './zonedTime';

/** The weekdays of a daily repeat. 0 is Sunday. */
export const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];

/** When a series takes place. */
export type SeriesRule = {
  /** 0 is Sunday. They apply with every cadence, even a monthly or yearly one. */
  weekdays: readonly number[];
  cadence: SeriesCadence | null;
  /** The series ends with the local day of this moment; a stored repeat has a plain day instead. */
  endsOn: Date | null;
  /** Minute of the day at which each occurrence starts; null is local midnight. */
  timeMinutes: number | null;
};

/** The repeat of a proposed record: its end is a moment, not the plain day of a stored repeat. */
type CardRepeat = {
  weekdays: readonly number[];
  cadence?: SeriesCadence | null;
  endsOn: RepeatEnd | null;
};

const SCAN_DAYS = 370;

export const normalizeWeekdays = (weekdays: readonly number[]): number[] =>
  [...new Set(weekdays)].sort((a, b) => a - b);

/** The first occurrence on the given day or later; null when none comes within a year. */
export function firstOccurrenceFrom(rule: SeriesRule, first: WallDate, zone: string): Date | null {
  const from = asUtc(dateOf(first));
  const until = Math.min(from + (SCAN_DAYS - 1) * MS_PER_DAY, lastDayOf(rule, zone));
  for (const start of occurrences(rule, from, until, zone)) return start;
  return null;
}

/** Occurrences from the day after `after` up to and including the horizon. */
export function occurrencesAfter(
  rule: SeriesRule,
  after: Instant,
  horizon: Instant,
  zone: string,
): Date[] {
  const latest = toMs(horizon);
  if (latest <= toMs(after)) return [];
  const from = localDay(after, zone) + MS_PER_DAY;
  const until = Math.min(localDay(horizon, zone), lastDayOf(rule, zone));
  const starts: Date[] = [];
  for (const start of occurrences(rule, from, until, zone)) {
    if (start.getTime() > latest) break;
    starts.push(start);
  }
  return starts;
}

export function occurrencesTailAfter(
  rule: SeriesRule,
  after: Instant,
  horizon: Instant,
  zone: string,
): { remaining: number; last: Date } | null {
  const starts = occurrencesAfter(rule, after, horizon, zone);
  const last = starts.at(-1);
  return last ? { remaining: starts.length, last } : null;
}

/** Days are counted as their midnights in UTC, which has no daylight saving. */
const localDay = (instant: Instant, zone: string): number => {
  const { year, month, day } = getZonedParts(instant, zone);
  return asUtc({ year, month, day });
};

const lastDayOf = ({ endsOn }: SeriesRule, zone: string): number =>
  endsOn ? localDay(endsOn, zone) : Number.POSITIVE_INFINITY;

function* occurrences(rule: SeriesRule, from: number, until: number, zone: string) {
  const minutes = rule.timeMinutes ?? 0;
  const time = { hour: Math.floor(minutes / 60), minute: minutes % 60 };
  for (let at = from; at <= until; at += MS_PER_DAY) {
    const date = new Date(at);
    if (!rule.weekdays.includes(date.getUTCDay())) continue;
    const day = {
      year: date.getUTCFullYear(),
      month: date.getUTCMonth() + 1,
      day: date.getUTCDate(),
    };
    if (rule.cadence && !admits(rule.cadence, day, at)) continue;
    // When daylight saving begins, clocks may skip this time. Such a day is left out, not moved.
    const start = findZonedTime({ ...day, ...time }, zone);
    if (start) yield start;
  }
}

function admits(cadence: SeriesCadence, { year, month, day }: WallDate, at: number): boolean {
  const length = daysInMonth(year, month);
  switch (cadence.kind) {
    case 'monthDay':
      return day === Math.min(cadence.day, length);
    case 'yearly':
      return month === cadence.month && day === Math.min(cadence.day, length);
    case 'monthWeek':
      return cadence.week === -1 ? day + 7 > length : Math.ceil(day / 7) === cadence.week;
    case 'weekly':
      return (weekOf(at) - weekOf(Date.parse(cadence.anchor))) % cadence.intervalWeeks === 0;
  }
}

/** Weeks run from Monday; 1 January 1970 was a Thursday. */
const weekOf = (at: number): number => Math.floor((at / MS_PER_DAY + 3) / 7);

const WEEKDAYS_ACCUSATIVE = [
  { name: 'воскресенье', gender: 'neuter' },
  { name: 'понедельник', gender: 'masculine' },
  { name: 'вторник', gender: 'masculine' },
  { name: 'среду', gender: 'feminine' },
  { name: 'четверг', gender: 'masculine' },
  { name: 'пятницу', gender: 'feminine' },
  { name: 'субботу', gender: 'feminine' },
] as const;

// By the week of the month; the last week, −1, comes first.
const ORDINALS = {
  masculine: ['последний', '', 'первый', 'второй', 'третий', 'четвёртый', 'пятый'],
  feminine: ['последнюю', '', 'первую', 'вторую', 'третью', 'четвёртую', 'пятую'],
  neuter: ['последнее', '', 'первое', 'второе', 'третье', 'четвёртое', 'пятое'],
} as const;

/** «через неделю по средам», «в первую субботу месяца», «каждый год 12 ноября» */
export function cadencePhrase(
  weekdays: readonly number[],
  cadence: SeriesCadence | null | undefined,
): string | null {
  if (!cadence) return null;
  switch (cadence.kind) {
    case 'monthDay':
      return `каждый месяц ${cadence.day}-го числа`;
    case 'yearly':
      return `каждый год ${cadence.day} ${MONTHS_GENITIVE[cadence.month - 1]}`;
    case 'monthWeek': {
      const { name, gender } = WEEKDAYS_ACCUSATIVE[weekdays[0] ?? 0] ?? WEEKDAYS_ACCUSATIVE[0];
      const ordinal = ORDINALS[gender][cadence.week + 1] ?? '';
      return `${ordinal.startsWith('втор') ? 'во' : 'в'} ${ordinal} ${name} месяца`;
    }
    case 'weekly': {
      const { intervalWeeks } = cadence;
      const rhythm = intervalWeeks === 2 ? 'через неделю' : `раз в ${intervalWeeks} недели`;
      return `${rhythm} ${repeatDaysLabel(weekdays)}`;
    }
  }
}

/** By their sorted numbers; 0 is Sunday. */
const NAMED_DAYS: Record<string, string> = {
  '0123456': 'каждый день',
  '12345': 'по будням',
  '06': 'по выходным',
  '0': 'по воскресеньям',
  '1': 'по понедельникам',
  '2': 'по вторникам',
  '3': 'по средам',
  '4': 'по четвергам',
  '5': 'по пятницам',
  '6': 'по субботам',
};

/** «по будням», «по средам», «по пн, ср и вс» */
export function repeatDaysLabel(weekdays: readonly number[]): string {
  const days = normalizeWeekdays(weekdays);
  const named = NAMED_DAYS[days.join('')];
  if (named) return named;
  const fromMonday = days.sort((a, b) => mondayFirst(a) - mondayFirst(b));
  return `по ${joinAnd(fromMonday.map((day) => WEEKDAYS_SHORT[day] ?? ''))}`;
}

/** «по средам до 30 июня», «каждый месяц 5-го числа» */
export function repeatPhrase({ weekdays, cadence, endsOn }: CardRepeat, zone: string): string {
  const days = cadencePhrase(weekdays, cadence) ?? repeatDaysLabel(weekdays);
  return endsOn ? `${days} до ${formatDate(endsOn, knownTimezone(zone))}` : days;
}
