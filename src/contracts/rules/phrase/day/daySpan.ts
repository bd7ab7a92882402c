import { asUtc, dateOf, daysBetween, isValidCalendarDate, type WallDate } from '../../zonedTime';
import { type DateMatch, type PhraseContext, WEEKDAY_WORDS, wholeWords } from '../language/words';
import { DAY, dayValue, MONTH, monthNumber } from './dayWords';
import { addWallMonths } from './shift';
import { WEEKDAY } from './weekdays';
import { nextYearOf } from './writtenDates';

const DASH = '\\s*[-–—]\\s*';
// In «в 10 и 12 марта» the 10 is an hour.
const OPENING = '(?<![\\wа-я.:/-]|(?<![а-я])в\\s+(?:\\d{1,2}(?::\\d\\d)?\\s+и\\s+)?)(?:с\\s+)?';

// «дежурство с 17 на 18 марта», but not «перенести врача с 17 на 18 марта»
const OVERNIGHT = '(?<!(?:пере|сдви|двин|меня)[а-я]+\\s.*)на';

/**
 * «с 1 по 14 июля», «28 июня - 11 июля», «5, 9 и 13 марта», «сб 8 и вс 9 марта», «10-12 числа», «с
 * 10-го по 15-е», «в ночь с 30 на 31 мая»
 */
const WRITTEN = new RegExp(
  `${OPENING}(${DAY})(?:\\s+(${MONTH}))?(?:,\\s*${DAY})*` +
    `(?:${DASH}|\\s+(?:по|до|и|(?<=(?<![а-я])с\\s.*)${OVERNIGHT})\\s+)` +
    `(?:${WEEKDAY},?\\s+)?(${DAY})(?:\\s+(${MONTH}|числ[аоу](?![а-я]))|(?<=\\d-?о?(?:го|е)))`,
);
/** «смены 16 20 24 марта», «дежурю 16, 20 марта», but not «врач 10 15 20 марта» */
const LISTED = new RegExp(
  `(?<=^|(?:[ыияю]|ства)\\s)((?:(?:\\d{1,2}(?:,\\s*|\\s+)){2,}|\\d{1,2},\\s*)\\d{1,2})\\s+(${MONTH})`,
);
/** «12.07-25.07», «с 12 по 25.07», «17.10 на 18.10» */
const MONTH_NUMBER = '(0?[1-9]|1[0-2])';
const NUMERIC = new RegExp(
  `${OPENING}(\\d{1,2})(?:\\.${MONTH_NUMBER})?(?:${DASH}|\\s+(?:по|до|(?<=\\.\\d+\\s+)${OVERNIGHT})\\s+)` +
    `(\\d{1,2})\\.${MONTH_NUMBER}(?![\\w.])`,
);
/** «с понедельника по среду», «сб-вс», but not «с субботы по средам» */
const WEEKDAYS = wholeWords(
  `(?:со?\\s+)?(${WEEKDAY})(?:${DASH}|\\s+(?:по|до)\\s+)(?![а-я]+[ая]м(?![а-я]))(${WEEKDAY})`,
);

/**
 * The first day of a span, or today if it has already begun. The span stays in the title, which may
 * be a task's, and a task has a single day.
 */
export function matchDaySpan({ norm, nowParts }: PhraseContext): DateMatch | null {
  const match = WRITTEN.exec(norm) ?? NUMERIC.exec(norm);
  if (!match) return null;
  const [text, writtenFirst, firstMonth, writtenLast, lastMonth = ''] = match;
  const [first, last] = [dayValue(writtenFirst), dayValue(writtenLast)];
  const end = endOf(last, lastMonth, nowParts);
  const month = firstMonth ? asMonth(firstMonth) : addWallMonths(end, first > last ? -1 : 0).month;
  const start = { year: month > end.month ? end.year - 1 : end.year, month, day: first };
  if (!isValidCalendarDate(end) || !isValidCalendarDate(start)) return null;
  const today = dateOf(nowParts);
  const isPast = (day: WallDate) => asUtc(day) < asUtc(today);
  // «5, 9 и 13 марта», «31 декабря и 1 января» are separate days: the next of them counts.
  const [, ...later] = /\sи\s/.test(text) ? (text.match(/\d+/g) ?? []).map(Number) : [];
  const next = later
    .map((day) => ({ ...(day > last ? start : end), day }))
    .find((day) => !isPast(day));
  const wall = isPast(start) ? (next ?? today) : start;
  const isSpan = !/\s(?:и|на)\s/.test(text);
  const lastsDays = isSpan ? daysBetween(wall, end) + 1 : undefined;
  return { kind: 'wall', wall, text, staysInTitle: true, lastsDays };
}

/** The next of several days. The list stays in the title. */
export function matchDayList({ norm, nowParts }: PhraseContext): DateMatch | null {
  const [text, written = '', monthName] = LISTED.exec(norm) ?? [];
  if (text === undefined) return null;
  const days = (written.match(/\d+/g) ?? []).map(Number);
  // In «14 30 20 марта» the first numbers are a time.
  if (days.some((day, at) => at > 0 && day <= (days[at - 1] ?? 0))) return null;
  const month = monthNumber(monthName);
  const year = nextYearOf(days.at(-1) ?? 0, month, nowParts);
  const walls = days.map((day) => ({ year, month, day }));
  const wall = walls.find((day) => asUtc(day) >= asUtc(dateOf(nowParts)));
  return wall && walls.every(isValidCalendarDate)
    ? { kind: 'wall', wall, text, staysInTitle: true }
    : null;
}

export function matchWeekdaySpan({ norm, nowParts }: PhraseContext): DateMatch | null {
  const [text, first = '', last = ''] = WEEKDAYS.exec(norm) ?? [];
  const [weekday, lastWeekday = 0] = [WEEKDAY_WORDS.get(first), WEEKDAY_WORDS.get(last)];
  if (text === undefined || weekday === undefined) return null;
  const days = (weekday - nowParts.weekday + 7) % 7;
  const lastsDays = ((lastWeekday - weekday + 7) % 7 || 7) + 1;
  return { kind: 'shift', days, text, staysInTitle: true, lastsDays };
}

function endOf(day: number, writtenMonth: string, today: WallDate): WallDate {
  if (!writtenMonth || writtenMonth.startsWith('числ')) {
    return { ...addWallMonths({ ...today, day: 1 }, day >= today.day ? 0 : 1), day };
  }
  const month = asMonth(writtenMonth);
  return { year: nextYearOf(day, month, today), month, day };
}

const asMonth = (written: string) => Number(written) || monthNumber(written);
