import { DEFAULT_DAY_REMINDER_MINUTE, MAX_REMINDER_AT_DAYS_BEFORE } from '../../../constants';
import { decodeReminder, type ReminderValue, reminderAtCode } from '../../../reminders';
import { parseReminderOffsetsMin } from '../../reminderPhrase';
import { daysBetween, type Instant } from '../../zonedTime';
import { MONTH } from '../day/dayWords';
import { WEEKDAY } from '../day/weekdays';
import { isInfinitive } from '../language/title';
import { normalizePhrase, wholeWords, wordsOf } from '../language/words';
import { type DatedPhrase, readDatedPhrase, readDayOfPhrase } from './datedPhrase';

type Moment = { now: Instant; timeZone: string };

type AskedReminder = {
  /** The phrase without the reminder. */
  rest: string;
  /** Null: «напомни» without saying when. */
  reminders: ReminderValue[] | null;
};

const REMIND = wholeWords(
  '(?:напомн(?:и|ите|ить)|напомина(?:й|йте|ть|ние))(?:\\s(?:мне|нам|ему|ей|им|всем|пожалуйста))*',
);
const NO_REMINDER = wholeWords('без напоминани[йя]');
const SEPARATORS = /(?<![\s,.;:–—-])[\s,.;:–—-]+$/;
// An offset right after a date: «отпуск 1 июля за неделю». In «завтра заплатить за неделю» the week
// is what is paid for.
const OFFSET_LAST = new RegExp(`(?=[,\\s])(?<=\\d|${MONTH}|${WEEKDAY}|завтра),?\\s(?=за\\s[^,]+$)`);
const MOST_WORDS = 10;

/**
 * Takes the reminder out of «Стоматолог завтра в 17, напомни за 2 часа». Null when no reminder
 * follows the record.
 */
export function splitReminder(phrase: string, moment: Moment): AskedReminder | null {
  const norm = normalizePhrase(phrase);
  // A quick exit for nearly all phrases, because this runs on every keystroke.
  if (!/напом[ни]/.test(norm)) return null;
  const asked = NO_REMINDER.exec(norm) ?? REMIND.exec(norm);
  if (!asked?.index) return null;
  const head = phrase.slice(0, asked.index).replace(SEPARATORS, '');
  const tail = phrase.slice(asked.index + asked[0].length).trimStart();
  const joined = (rest: string) => [head, rest].filter(Boolean).join(', ');
  if (asked[0].startsWith('без')) return { rest: joined(tail), reminders: [] };

  const offsets = offsetsAtStart(tail);
  const when = readDatedPhrase(offsets ? joined(offsets.after) : head, moment);
  if (!when) {
    // «Полить цветы, напомни завтра в 9»: the reminder's time is the record's as well.
    const isBefore = offsets?.reminders.every((value) => value > 0);
    return isBefore && offsets
      ? { rest: joined(offsets.after), reminders: offsets.reminders }
      : { rest: joined(tail), reminders: [0] };
  }
  if (!tail) return { rest: head, reminders: null };
  if (offsets) {
    const reminders = offsets.reminders.map((value) => beforeStart(value, when));
    return { rest: joined(offsets.after), reminders };
  }
  const reminder = reminderOnDay(readDatedPhrase(tail, moment), when);
  return reminder === null ? null : { rest: head, reminders: [reminder] };
}

const REMIND_THEN = /^([^,]{1,40}?),?\s+напомни(?:те)?(?:\s(?:мне|нам))?,?\s+(?=\S)/i;

/** «Вечером напомни полить цветы» → «напомни Вечером полить цветы», unless the wish has its own time */
export function withReminderFirst(phrase: string, moment: Moment): string {
  const [said = '', when = ''] = REMIND_THEN.exec(phrase) ?? [];
  const wish = phrase.slice(said.length);
  const isPlain =
    said !== '' &&
    wordsOf(wish).slice(0, 2).some(isInfinitive) &&
    readDatedPhrase(when, moment)?.what === '' &&
    readDayOfPhrase(wish, moment) === null;
  return isPlain ? `напомни ${when} ${wish}` : phrase;
}

/**
 * Reads the text after a leading «напомни»: «за 2 часа до поезда завтра в 20», «завтра в 9
 * позвонить маме».
 */
export function reminderFirst(text: string): AskedReminder {
  const last = normalizePhrase(text).search(OFFSET_LAST);
  const lastOffsets = last > 0 && parseReminderOffsetsMin(text.slice(last));
  if (lastOffsets) return { rest: text.slice(0, last), reminders: lastOffsets };
  const offsets = /^(?:за|накануне)\s/i.test(text) ? offsetsAtStart(text) : null;
  // «За 2 часа до поезда» stays in the title, so that nobody takes the reminder for the departure.
  const isAbout = offsets?.after && !/^(?:до|перед|от|после)\s/i.test(offsets.after);
  return { rest: isAbout ? offsets.after : text, reminders: offsets?.reminders ?? [0] };
}

function offsetsAtStart(text: string) {
  const words = text.split(' ', MOST_WORDS);
  for (let count = words.length; count > 0; count--) {
    const said = words.slice(0, count).join(' ');
    const reminders = parseReminderOffsetsMin(said.replace(SEPARATORS, ''));
    if (reminders) return { reminders, after: text.slice(said.length).trimStart() };
  }
  return null;
}

/** In «Врач завтра в 9, напомни вечером» the evening before is meant. */
function beforeStart(value: ReminderValue, { time }: DatedPhrase): ReminderValue {
  const reminder = decodeReminder(value);
  const isLate =
    reminder.kind === 'at' &&
    reminder.daysBefore === 0 &&
    time !== null &&
    reminder.minuteOfDay >= time.hour * 60 + time.minute;
  return isLate ? reminderAtCode(reminder.minuteOfDay, 1) : value;
}

/** «Сдать отчёт в пятницу, напомни в четверг» */
function reminderOnDay(said: DatedPhrase | null, { day }: DatedPhrase): ReminderValue | null {
  if (!said || said.what) return null;
  const daysBefore = daysBetween(said.day, day);
  if (daysBefore < 0 || daysBefore > MAX_REMINDER_AT_DAYS_BEFORE) return null;
  const { time } = said;
  return reminderAtCode(
    time ? time.hour * 60 + time.minute : DEFAULT_DAY_REMINDER_MINUTE,
    daysBefore,
  );
}
