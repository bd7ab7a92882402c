/*
 * Reads a phrase about reminders into a sorted list of numbers. A plain number is minutes before
 * the start, while a time of day on some day before is packed into a code by reminderAtCode. The
 * phrase is normalized and cut at commas and conjunctions, and each part is tried as a time of day
 * first and as an offset second. One unclear part makes the whole phrase null, whereas the
 * function for ready lists of values just drops what doesn't fit.
 */
import {
  MAX_RECORD_REMINDERS,
  MAX_REMINDER_AT_DAYS_BEFORE,
  MAX_REMINDER_OFFSET_MIN,
  MIN_REMINDER_AT_CODE,
} from '../constants';
import { compareReminders, type ReminderValue, reminderAtCode } from '../reminders';
import { NUMBER_WORDS, normalizePhrase } from './phrase/language/words';

/** Minutes after midnight. */
const DAY_PARTS = new Map([
  ['утром', 480],
  ['утро', 480],
  ['днем', 780],
  ['обед', 780],
  ['в обед', 780],
  ['вечером', 1140],
  ['вечер', 1140],
  ['перед сном', 1260],
  ['на ночь', 1260],
]);

/** Minutes before the start. */
const FIXED_OFFSETS = new Map([
  ['полчаса', 30],
  ['полдня', 720],
  ['накануне', 1440],
  ['в момент', 0],
  ['вмомент', 0],
  ['вовремя', 0],
  ['к началу', 0],
]);

/**
 * The halves work only where a fraction makes sense: «полтора часа» is 90 minutes, but as a number
 * of days before a clock time it is refused.
 */
const COUNTS = new Map([...NUMBER_WORDS, ['пара', 2], ['полтора', 1.5], ['полторы', 1.5]]);

/**
 * Stems cover the declined forms, «час», «часа», «часов». Where a stem ends in $, only the whole
 * word counts.
 */
const UNITS: readonly [word: RegExp, minutes: number][] = [
  [/^(?:мин$|минут)/, 1],
  [/^час/, 60],
  [/^(?:день$|дн|сут)/, 1440],
  [/^недел/, 10_080],
];

// In «за 10 минут перед едой» only the ten minutes matter.
const MEAL = /\s(?:во время|перед|после|за)\s(?:еды|едой|(?:завтрак|обед|ужин)(?:а|ом))(?=$|[ ,])/g;

const CLOCK_TIME =
  /^в (\d{1,2})(?:[:.](\d{2}))?(?: (?:час|часа|часов))?(?: (утра|дня|вечера|ночи))?$/;

// What may stand before a clock time.
const DAY_BEFORE = /^(?:накануне|за день|за сутки) (.+)$/;
/**
 * The count is a single word, in digits or letters; the singular «за день» is left to the pattern
 * above.
 */
const DAYS_BEFORE = /^за (\S+) (?:дня|дней|суток) (.+)$/;
const SAME_DAY = /^(?:в тот же день|в этот день|в день(?: (?:записи|события|начала))?) (.+)$/;

/** «за час и накануне в 20:00» → [60, −2641]. Null when any part of the phrase is unclear. */
export function parseReminderOffsetsMin(phrase: string): ReminderValue[] | null {
  const text = normalizePhrase(phrase).replace(/\s+/g, ' ').replace(MEAL, '').trim();
  // A set, so «за час и за 60 минут» yields 60 once and takes up one place.
  const values = new Set<ReminderValue>();
  for (const part of text.split(/ ?, ?| (?:и|да) /).flatMap(splitDayParts)) {
    const value = readPart(part.trim().replace(/^напомни(?:ть|те)? /, ''));
    if (value === null || !isInRange(value)) return null;
    values.add(value);
  }
  // Too many reminders make the phrase null instead of being cut, so none is lost unnoticed.
  return values.size > MAX_RECORD_REMINDERS ? null : [...values].sort(compareReminders);
}

/**
 * Duplicates go before the cut so that they don't use up places, and the sorting decides which
 * values survive it.
 */
export const normalizeReminderOffsetsMin = (
  values: readonly (ReminderValue | null)[],
): ReminderValue[] =>
  [...new Set(values)]
    .filter((value) => value !== null)
    .filter(isInRange)
    .sort(compareReminders)
    .slice(0, MAX_RECORD_REMINDERS);

const isInRange = (value: ReminderValue) =>
  value >= MIN_REMINDER_AT_CODE && value <= MAX_REMINDER_OFFSET_MIN;

/** «утром вечером» names two times. */
function splitDayParts(part: string): string[] {
  // «в обед» stays in one piece, because «в» by itself is no part of the day.
  const words = part.split(' ');
  return words.every((word) => DAY_PARTS.has(word)) ? words : [part];
}

/**
 * The order matters for «накануне»: with a time after it, it means the day before, and alone it
 * falls through to the fixed offset of 1440 minutes.
 */
const readPart = (part: string): ReminderValue | null => readClockTime(part) ?? readOffset(part);

function readClockTime(part: string): ReminderValue | null {
  const { daysBefore, time } = splitDaysBefore(part);
  const minute = DAY_PARTS.get(time) ?? readMinuteOfDay(time);
  if (minute === null || daysBefore === null) return null;
  return reminderAtCode(minute, daysBefore);
}

function splitDaysBefore(part: string): { daysBefore: number | null; time: string } {
  const [, dayBefore] = DAY_BEFORE.exec(part) ?? [];
  if (dayBefore) return { daysBefore: 1, time: dayBefore };

  const [, count = '', time] = DAYS_BEFORE.exec(part) ?? [];
  if (time) {
    // An unknown count becomes 0 and is refused like a fraction or too many days. The null then
    // makes the clock time unreadable, where a 0 would silently mean the same day.
    const days = readCount(count) ?? 0;
    const isAllowed = Number.isInteger(days) && days >= 1 && days <= MAX_REMINDER_AT_DAYS_BEFORE;
    return { daysBefore: isAllowed ? days : null, time };
  }
  return { daysBefore: 0, time: SAME_DAY.exec(part)?.[1] ?? part };
}

/**
 * «в 8:30 вечера» gives 20 × 60 + 30 = 1230; without minutes, 0 is assumed.
 */
function readMinuteOfDay(time: string): number | null {
  const [, hourText, minuteText = '0', dayPart] = CLOCK_TIME.exec(time) ?? [];
  if (!hourText) return null;
  const hour = readHour(Number(hourText), dayPart);
  const minute = Number(minuteText);
  return hour === null || minute > 59 ? null : hour * 60 + minute;
}

function readHour(hour: number, dayPart: string | undefined): number | null {
  if (!dayPart) return hour < 24 ? hour : null;
  if (hour < 1 || hour > 12) return null;
  // Twelve becomes 0 on the dial, so «12 ночи» is hour 0 and «12 дня» is 0 + 12.
  const onDial = hour % 12;
  // Day and night are accepted for 12 and for 1 to 5 only; «9 дня» is unclear.
  if ((dayPart === 'дня' || dayPart === 'ночи') && onDial > 5) return null;
  return dayPart === 'дня' || dayPart === 'вечера' ? onDial + 12 : onDial;
}

function readOffset(part: string): ReminderValue | null {
  const text = part.replace(/^за /, '').replace(/ начала$/, '');
  const fixed = FIXED_OFFSETS.get(text);
  // Compared with undefined, because 0 is a real answer: «в момент начала» means at the start.
  if (fixed !== undefined) return fixed;

  const words = text.split(' ');
  const unitWord = words.pop() ?? '';
  const [, minutes] = UNITS.find(([pattern]) => pattern.test(unitWord)) ?? [];
  // A unit without a count stands for one of it, so «за неделю» is 10 080 minutes.
  const count = words.length === 0 ? 1 : readCount(words.join(' '));
  return minutes && count !== null ? Math.round(count * minutes) : null;
}

/**
 * Up to four digits, or a number word from the list; null tells an unknown word apart from a count
 * of 0.
 */
const readCount = (count: string): number | null =>
  /^\d{1,4}$/.test(count) ? Number(count) : (COUNTS.get(count) ?? null);
