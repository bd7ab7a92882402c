import { MONTH } from '../day/dayWords';
import { ANOTHER_WEEKDAY } from '../day/unreadDay';
import { WEEKDAY } from '../day/weekdays';
import { DAYPART, HOUR } from '../hour/clockWords';
import { GOES_ON } from '../language/counted';
import { markDay } from '../language/pieces';
import { AMOUNT, wholeWords } from '../language/words';

// A record has one hour, and repeats every week. What a phrase says beyond that would be lost, so it
// is asked about.

const SEVERAL_A_DAY =
  /раза?\s+в\s+(?:день|сутки)|(?<![а-я])в\s+\d{1,2}(?::\d\d)?\s+и\s+(?:в\s+)?\d|утром и вечером/;
const UNTIL = /(?<![а-я])до\s+(?!еды|обеда|сна)/;

/** «Капли 3 раза в день до пятницы»: a course that begins today, not something on Friday. */
export const isCourse = (norm: string): boolean =>
  norm.includes('до ') && SEVERAL_A_DAY.test(norm) && UNTIL.test(norm);

const HOUR_OF_DAY = `(?:(?:утром|днем|вечером)\\s+)?(?:в\\s+)?${HOUR}(?:[:.][0-5]\\d)?(?:\\s+${DAYPART})?`;
const BESIDE = '(?:,\\s*|\\s+)';
/** «в 8 и в 20», «в 8 утра и 8 вечера», «в 8 16 и 24», but not «в 10 и 12 марта» */
const SEVERAL_HOURS = new RegExp(
  `(?=в)(?<![а-я])в\\s+(?:${HOUR_OF_DAY}(?:${BESIDE}${HOUR_OF_DAY}){0,2},?\\s+и\\s+${HOUR_OF_DAY}|` +
    `\\d{1,2}(?:${BESIDE}\\d{1,2}){2,})(?!${GOES_ON}|\\s*(?:${MONTH}|числ))`,
);

/** Whether the phrase names several hours for the same thing, which a record can't hold. */
export const namesSeveralHours = (norm: string): boolean => SEVERAL_HOURS.test(norm);

/** «раз в 2 недели», «через неделю по вторникам», «каждый день кроме среды» */
const EVERY_FEW_WEEKS = wholeWords(
  `кроме\\s+${WEEKDAY}|(?:раз\\s+в|кажд(?:ые|ую|ый))\\s+(?:${AMOUNT}|втор(?:ую|ой)|треть?(?:ю|ий))\\s+недел[а-я]+|через\\s+неделю(?=\\s+по\\s)`,
);

export const isEveryFewWeeks = (norm: string): boolean =>
  /недел|кроме/.test(norm) && EVERY_FEW_WEEKS.test(norm);

/** «Хор по вт в 17 и по чт в 18», «таблетки каждый день в 8 и вечером в 9» */
const ANOTHER_TURN = new RegExp(
  `${ANOTHER_WEEKDAY.source}|(?<![а-я])(?:по|каждый|каждую|каждое)\\s${WEEKDAY}(?![а-я])`,
);
const ANOTHER_HOUR = /(?:,|\sи)\s+(?:(?:утром|днем|вечером)\s+)?в\s+\d{1,2}(?![а-я\d])/;

/**
 * Whether a series names further weekdays or a second time, which a record can't hold. The weekdays
 * that were read are marked.
 */
export const hasAnotherTurn = (marked: string, read: string[]): boolean =>
  ANOTHER_TURN.test(marked) || ANOTHER_HOUR.test(read.reduce(markDay, marked));
