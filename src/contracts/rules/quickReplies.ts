/*
 * Offers ready-made answers to a question about the start or the last day of a record, and turns
 * the short code of such an answer back into words. The question's field and what is already known
 * decide between days, times and end dates, all reckoned in the member's zone. Codes carry an
 * absolute date or time, so decoding needs neither the question nor the current moment.
 */
import type { ClarificationPayload } from '../chat/clarifications';
import { capitalize } from './capitalize';
import { MONTHS_GENITIVE, twoDigits } from './formats';
import { formatDayReminderTime } from './reminderWording';
import { knownTimezone } from './timezone';
import {
  addWallDays,
  asUtc,
  dateOf,
  daysInMonth,
  getZonedParts,
  type Instant,
  isValidCalendarDate,
  type WallDate,
} from './zonedTime';

/** A ready-made answer to one of the assistant's questions. */
export type QuickReply = {
  label: string;
  /** What the member says by tapping it. */
  text: string;
  /** The same in a few characters, for a messenger's button: t0930, d20260305, u20261231. */
  code: string;
};

/** 9:00, 12:00, 15:00, 18:00 and 19:30. */
const TIMES = [540, 720, 900, 1080, 1170];
/**
 * Today and the six days after it, so each weekday comes up once.
 */
const DAYS_AHEAD = 7;
/**
 * Today, tomorrow, Saturday and Sunday make four at most, so the limit drops none of them; it only
 * ends the search early.
 */
const MAX_DAYS = 4;

type Question = Pick<ClarificationPayload, 'field' | 'hasDate' | 'startsAt' | 'edit'>;

/** Only answers that are possible now: no time that has passed, no end before the start. */
export function clarificationQuickReplies(
  { field, hasDate, startsAt, edit }: Question,
  now: Instant,
  zone: string,
): QuickReply[] {
  // Comes first, because a question about a reminder can carry the field of a question about the
  // start.
  if (edit === 'REMINDER') return [];
  const here = knownTimezone(zone);
  const today = getZonedParts(now, here);
  const start = startsAt === undefined ? null : getZonedParts(startsAt, here);
  if (field === 'seriesUntil') return lastDayReplies(today, start ?? today);
  if (field !== 'startsAt') return [];
  if (!hasDate) return dayReplies(today);

  // Whole days are compared, not moments: a start stored as midnight today must not count as past.
  // If the start isn't known, all times are offered.
  if (!start || midnightOf(start) > midnightOf(today)) return TIMES.map(timeReply);
  if (midnightOf(start) < midnightOf(today)) return [];
  // Strictly later: at 15:00 the minute is 900, so the first time left is 18:00.
  return TIMES.filter((minute) => minute > today.hour * 60 + today.minute).map(timeReply);
}

/** t0930 → «в 9:30», d20260305 → «5 марта 2026», u20261231 → «до 31 декабря 2026» */
export function quickReplyAnswer(code: string): string | null {
  const time = /^t([01]\d|2[0-3])([0-5]\d)$/.exec(code);
  if (time) return timeText(Number(time[1]) * 60 + Number(time[2]));

  const [, kind, year = '', month, day] = /^([du])(\d{4})(\d{2})(\d{2})$/.exec(code) ?? [];
  // For a code that doesn't fit, the month and day are NaN, but the missing kind is checked before
  // the date.
  const date = { year: Number(year), month: Number(month), day: Number(day) };
  if (!kind || !isValidCalendarDate(date)) return null;
  // The year is always written, so a tap on an old button still means the same day, where «завтра»
  // would have moved on.
  return `${kind === 'u' ? 'до ' : ''}${dayText(date)} ${year}`;
}

function timeReply(minute: number): QuickReply {
  // 570 minutes give t0930. Both parts are padded, since decoding expects exactly four digits.
  const code = `t${twoDigits(Math.floor(minute / 60))}${twoDigits(minute % 60)}`;
  return { label: formatDayReminderTime(minute), text: timeText(minute), code };
}

function dayReplies(today: WallDate & { weekday: number }): QuickReply[] {
  const replies: QuickReply[] = [];
  for (let ahead = 0; ahead < DAYS_AHEAD && replies.length < MAX_DAYS; ahead++) {
    // Sunday is 0, so from a Friday two days ahead is (5 + 2) % 7 = 0.
    const text = dayName(ahead, (today.weekday + ahead) % 7);
    if (!text) continue;
    replies.push({
      label: capitalize(text),
      text,
      code: `d${compactDate(addWallDays(today, ahead))}`,
    });
  }
  return replies;
}

/**
 * Today and tomorrow are tested before the weekday, so a Saturday that is tomorrow is called
 * «завтра» only.
 */
function dayName(ahead: number, weekday: number): string | null {
  if (ahead === 0) return 'сегодня';
  if (ahead === 1) return 'завтра';
  if (weekday === 6) return 'в субботу';
  return weekday === 0 ? 'в воскресенье' : null;
}

/** The end of the month and of the year in which the series is under way. */
function lastDayReplies(today: WallDate, start: WallDate): QuickReply[] {
  const isBegun = midnightOf(start) <= midnightOf(today);
  // Counted from the day after today, or after a start still to come, so that an end never falls
  // on that day itself: on 31 March this leads to the end of April.
  const { year, month } = addWallDays(isBegun ? today : start, 1);
  const isThisYear = year === today.year;
  const isThisMonth = isThisYear && month === today.month;
  const lastDay = (period: string, date: WallDate) => ({
    label: `До конца ${period}`,
    text: `до ${dayText(date)}${isThisYear ? '' : ` ${year}`}`,
    code: `u${compactDate(date)}`,
  });
  const endOfMonth = { year, month, day: daysInMonth(year, month) };
  const replies = [
    lastDay(isThisMonth ? 'месяца' : (MONTHS_GENITIVE[month - 1] ?? ''), endOfMonth),
  ];
  // In December the end of the month is already the end of the year.
  if (month < 12) {
    const period = isThisYear ? 'года' : `${year} года`;
    replies.push(lastDay(period, { year, month: 12, day: 31 }));
  }
  return replies;
}

/**
 * Reduces a date to its day, so that two of them can be compared whatever their hours.
 */
const midnightOf = (date: WallDate) => asUtc(dateOf(date));

const timeText = (minute: number) => `в ${formatDayReminderTime(minute)}`;

const dayText = ({ month, day }: WallDate) => `${day} ${MONTHS_GENITIVE[month - 1]}`;

const compactDate = ({ year, month, day }: WallDate) =>
  `${year}${twoDigits(month)}${twoDigits(day)}`;
