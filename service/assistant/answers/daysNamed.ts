/*
 * Turns the words for one day, weekend or month into first and last wall dates, both inclusive. A
 * name without a year or week is ambiguous, so today and `isOver` decide the turn: a month is
 * placed by arithmetic here, while other days come from whenIn and are moved back if the question
 * is about the past. Months are tried first, and null means the words name no day.
 */
import { MONTH, monthNumber } from '@/contracts/rules/phrase/day/dayWords';
import { addWallMonths } from '@/contracts/rules/phrase/day/shift';
import { ANY_WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import type { ParsedWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import {
  addWallDays,
  daysBetween,
  getZonedParts,
  type WallDate,
  wallWeekday,
  type ZonedParts,
} from '@/contracts/rules/zonedTime';
import { type Heard, whenIn } from '../words/heard';

// A single day, weekend or month in a question.

/** `between`: what «в среду и в пятницу» leaves out. */
export type Days = { first: WallDate; last: WallDate; between?: Days };
/** `isOver`: «что было …?» */
export type Asked = { heard: Heard; norm: string; today: ZonedParts; isOver: boolean };

const EVENING = 18;
const SUNDAY = 0;
export const SATURDAY = 6;

export const MONTH_NAME =
  '(?:январ[ьяе]|феврал[ьяе]|март[ае]?|апрел[ьяе]|ма[йяе]|июн[ьяе]|июл[ьяе]|август[ае]?|(?:сентя|октя|ноя|дека)бр[ьяе])';

/**
 * `more` counts the days after the first: 0 gives a single day, 6 a whole week.
 */
export const daysOn = (first: WallDate, more: number): Days => ({
  first,
  last: addWallDays(first, more),
});
export const isBefore = (one: WallDate, other: WallDate) => daysBetween(one, other) > 0;

/** «пятницы», «8 января», «выходных», «апреля» */
export const daysNamed = (words: string, asked: Asked): Days | null =>
  monthNamed(words, asked) ?? dayNamed(words, asked);

/**
 * The optional «до » is needed because the «до …» form passes its whole match. «8 января» doesn't
 * fit and goes on to dayNamed.
 */
const ONLY_MONTH = new RegExp(`^(?:до )?(${MONTH_NAME})$`);

export function monthNamed(words: string, { today, isOver }: Asked): Days | null {
  const [, name] = ONLY_MONTH.exec(words) ?? [];
  if (!name) return null;
  const month = monthNumber(name.replace(/^ма[йе]$/, 'мая'));
  // Asked in March, «январь» is next year's, but «что было в декабре» last year's. The current
  // month keeps this year either way.
  const years = isOver ? -Number(month > today.month) : Number(month < today.month);
  const first = { year: today.year + years, month, day: 1 };
  return { first, last: addWallDays(addWallMonths(first, 1), -1) };
}

export function dayNamed(words: string, { heard, today, isOver }: Asked): Days | null {
  const when = whenIn(words, heard);
  if (!when?.hasDate) return null;
  const named = getZonedParts(when.startsAt, heard.timeZone);
  const isAhead = isBefore(today, named) || ANY_WEEKDAY.test(when.matchedText);
  // A weekday that falls on today also moves back: on a Thursday, «что было в четверг» means a
  // week ago, while «сегодня» stays.
  const day = isOver && isAhead && !isBefore(named, today) ? turnBefore(named, when) : named;
  if (!words.includes('выходн')) return { first: day, last: day };
  if (wallWeekday(day) === SATURDAY) return daysOn(day, 1);
  if (isOver) return daysOn(addWallDays(day, -1), 1);
  // On Sunday evening, «что на выходных?» means the next weekend.
  const isEnding = today.weekday === SUNDAY && today.hour >= EVENING;
  // From Sunday 7 March at 20:00, six days on is Saturday the 13th. Before 18:00 only the Sunday
  // is left.
  return isEnding ? daysOn(addWallDays(day, 6), 1) : daysOn(day, 0);
}

const HAS_MONTH = new RegExp(`\\.|${MONTH}`);

/** «31 декабря» a year ago, «10-го» a month ago, «в среду» a week ago */
function turnBefore(day: WallDate, { matchedText }: ParsedWhen): WallDate {
  if (!/\d/.test(matchedText)) return addWallDays(day, -7);
  return addWallMonths(day, HAS_MONTH.test(matchedText) ? -12 : -1);
}
