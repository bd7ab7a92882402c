/*
 * Turns the days named in a message into a test that tells whether a record falls on them.
 * `meantDays` first rewrites some wordings for the parser, then looks for a period and for several
 * days joined by «и». A list of days wins over a period, and a period over a single day. The words
 * that named them are cut out, so that `rest` can be compared with titles.
 */
import { MONTH } from '@/contracts/rules/phrase/day/dayWords';
import { parseWhenPeriod, startOf, type WhenPeriod } from '@/contracts/rules/phrase/day/period';
import { normalizePhrase, wholeWords } from '@/contracts/rules/phrase/language/words';
import type { ParsedWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import {
  addWallDays,
  getZonedParts,
  mondayFirst,
  nextDayStartOf,
} from '@/contracts/rules/zonedTime';
import { dayKeyOfInstant } from '@/time/wallDate';
import { type Heard, leaveOut, whenIn } from '../words/heard';
import type { OpenRecord } from './candidates';

/**
 * The ending is matched too, so «завтрашнее собрание» becomes «завтра собрание» when `$1` replaces
 * it.
 */
const THAT_DAYS = /(сегодня|завтра)шн[а-яё]+/i;
/** «До апреля» is «до 1 апреля». */
export const UNTIL_MONTH = new RegExp(`(?<=(?:^|\\s)до\\s)(?=${MONTH})`, 'i');
/** «футбол 31» */
const LONE_DAY = /(?<=\s)(?:[1-9]|[12]\d|3[01])$/;

/**
 * Calendar days are compared, not instants, so the hour doesn't matter. A record without a start
 * is on no day.
 */
export const isOn = ({ startsAt }: Pick<OpenRecord, 'startsAt'>, day: Date, heard: Heard) =>
  startsAt !== null && dayKeyOfInstant(startsAt, heard) === dayKeyOfInstant(day, heard);

/**
 * The end is excluded: a record that starts exactly at `to` is outside.
 */
const isWithin = ({ startsAt }: OpenRecord, { from, to }: WhenPeriod) =>
  startsAt !== null && new Date(startsAt) >= from && new Date(startsAt) < to;

const UNTIL = /(?:^|\s)до\s+(конца\s)?/i;

/** «До пятницы» excludes that day, «до конца недели» includes Sunday. */
function untilIn(words: string, { startsAt, fragments }: ParsedWhen, { now, timeZone }: Heard) {
  const until = UNTIL.exec(words);
  // Group 1 is set only by «конца». The end then moves to the start of the following day, so that
  // the last day still counts.
  const to = until?.[1] ? nextDayStartOf(startsAt, timeZone) : startsAt;
  return until && { text: fragments[0] ?? '', from: now, to };
}

const THIS_WEEK = wholeWords('на (?:этой )?неделе');

function thisWeekIn(words: string, { now, timeZone }: Heard): WhenPeriod | null {
  const [text] = THIS_WEEK.exec(normalizePhrase(words)) ?? [];
  const today = getZonedParts(now, timeZone);
  // With Monday counted as 0, a Wednesday gives 7 − 2 = 5 days until next Monday.
  const monday = addWallDays(today, 7 - mondayFirst(today.weekday));
  return text ? { text, from: startOf(today, timeZone), to: startOf(monday, timeZone) } : null;
}

/** «Сегодня и в четверг» */
function severalDaysIn(words: string, heard: Heard): ParsedWhen[] {
  const days = words.split(/\sи\s/i).flatMap((part) => whenIn(part, heard) ?? []);
  // One part with an hour rejects the whole list, so «в четверг и в 18» isn't two days.
  return days.length > 1 && days.every(({ hasDate, hasTime }) => hasDate && !hasTime) ? days : [];
}

type MeantDays = {
  when: ParsedWhen | null;
  /** The message without its days. */
  rest: string;
  /** «Бассейна не будет до конца марта»: every lesson until then. */
  isUntil: boolean;
  /** «На этой неделе», «сегодня и в четверг» */
  isSeveral: boolean;
  /** Null if no day was named. */
  isThen: ((one: OpenRecord) => boolean) | null;
};

/** On which days the records are that a message is about. */
export function meantDays(said: string, heard: Heard): MeantDays {
  const clear = said.replace(THAT_DAYS, '$1').replace(UNTIL_MONTH, '1 ');
  // Tried only if no time was understood, or the 18 of «футбол в 18» would become a date.
  const words = whenIn(clear, heard) ? clear : clear.replace(LONE_DAY, '$& числа');
  const when = whenIn(words, heard);
  const until = when?.hasDate && !when.hasTime ? untilIn(words, when, heard) : null;
  // «В четверг на следующей неделе» is a day.
  const week = when?.hasDate ? null : (parseWhenPeriod(words, heard) ?? thisWeekIn(words, heard));
  const period = until ?? week;
  const several = severalDaysIn(words, heard);
  // A bare hour lands here too: `isThen` stays null, but its words must still leave `rest`.
  const days = several.length > 0 ? several : when ? [when] : [];
  const isOnDay = (one: OpenRecord) => days.some(({ startsAt }) => isOn(one, startsAt, heard));
  const isInPeriod = period && ((one: OpenRecord) => isWithin(one, period));
  return {
    when,
    rest: leaveOut(words, [period?.text ?? [], ...days.map(({ fragments }) => fragments)].flat()),
    isUntil: until !== null,
    isSeveral: period !== null || several.length > 0,
    isThen: several.length > 0 ? isOnDay : (isInPeriod ?? (when?.hasDate ? isOnDay : null)),
  };
}
