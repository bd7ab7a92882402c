/*
 * Finds a date written in a normalized phrase and returns it as a calendar day together with the
 * exact text it was read from, or null if there is none. The two matchers for explicit dates share
 * a helper that supplies a missing year, while a bare day number or the end of a period is worked
 * out from today's date in the context. The matchers don't call one another, so which of them goes
 * first is up to the caller.
 */
import { MONTHS_GENITIVE } from '../formats';
import { addWallDays, daysInMonth, isValidCalendarDate, type WallDate } from '../zonedTime';
import { addWallMonths } from './shift';
import { anyOf, type DateMatch, type PhraseContext, wholeWords } from './words';

const MONTH_NAME = anyOf(MONTHS_GENITIVE);

const ISO_DATE = /(?<![\d.-])(\d{4})-(\d{2})-(\d{2})(?![\d-])/;
// «2.5 мл» is a dose, not the second of May.
const MEASURE = '(?:%|(?:мл|мг|кг|км|л|(?:литр|таблет|ложк|стакан)[а-я]*)(?![а-я]))';
/**
 * The refusal of a following word character also stops the pattern from giving up a digit: in
 * «2.55 мл» it can't settle for «2.5» to get past the measure check.
 */
const NUMERIC_DATE = new RegExp(
  `(?<!\\w)(\\d{1,2})[./](\\d{1,2})(?:[./](\\d{2,4}))?(?!\\w|\\s*${MEASURE})`,
);
const MONTH_NAME_DATE = new RegExp(
  `(?<!\\w)(\\d{1,2})(?:\\s*-\\s*(?:го|е))?\\s+(${MONTH_NAME})(?:\\s+(\\d{4}))?(?![а-я])`,
);

/**
 * A number right after a digit, point, colon or slash is the tail of a date or time, so the 15 of
 * «10:15» is not taken for a day.
 */
const DAY_NUMBER = '(?<![\\d.:/])(\\d{1,2})';
const NUMBERED_DAY = new RegExp(
  `${DAY_NUMBER}(?:\\s*(?:-\\s*)?(?:го|е|ое))?\\s+числ(?:а|у|о|ом)(?![а-я])`,
);
// «до 10-го», «10-го в 9», «10-го!», but not «10-го урок».
const BARE_DAY = `${DAY_NUMBER}\\s*-\\s*го(?![а-я])`;
/**
 * A lookbehind, so the preposition decides whether a day is meant but stays out of the matched
 * text.
 */
const BEFORE_DAY = '(?<=(?<![а-я])(?:до|к|с|по|на|после|от)\\s*)';
const TIME_WORD = '(?:в|к|с|до|утром|утра|днем|дня|вечером|вечера|ночью)(?![а-я])';
/**
 * Either what follows the ordinal or what precedes it must show that it is a date. The day pattern
 * occurs in both branches, so the number lands in group 1 or group 2.
 */
const BARE_ORDINAL = new RegExp(
  `${BARE_DAY}(?=\\s*(?:$|[,.;:!?)—–]|${TIME_WORD}))|${BEFORE_DAY}${BARE_DAY}(?!\\s*[а-я])`,
);

const PERIOD_END = wholeWords(
  `до\\s+конца\\s+(?:(?:этого|текущего|этой|текущей)\\s+)?(года|месяца|недели|${MONTH_NAME})(?:\\s+(\\d{2,4}))?`,
);
const YEAR_OR_SUMMER = wholeWords('до\\s+(?:нового\\s+(года)|лета)');

/** «2025-05-09» */
export function matchIsoDate({ norm }: PhraseContext): DateMatch | null {
  const [text, year, month, day] = ISO_DATE.exec(norm) ?? [];
  if (text === undefined) return null;
  const wall = { year: Number(year), month: Number(month), day: Number(day) };
  // The pattern admits any two digits, so 2025-02-30 gets this far and is turned down here.
  return isValidCalendarDate(wall) ? { kind: 'wall', wall, text } : null;
}

/** «9.05», «9/5/25» */
export function matchNumericDate(context: PhraseContext): DateMatch | null {
  const [text, day, month, year] = NUMERIC_DATE.exec(context.norm) ?? [];
  // Without a match the day and month are NaN, which does no harm because the helper looks at the
  // text first.
  return matchExplicitDate(context, text, Number(day), Number(month), year);
}

/** «9 мая», «9-го мая 2026» */
export function matchMonthNameDate(context: PhraseContext): DateMatch | null {
  const [text, day, month, year] = MONTH_NAME_DATE.exec(context.norm) ?? [];
  return matchExplicitDate(context, text, Number(day), monthNumber(month), year);
}

/** A date without a year is the next one that comes, today included. */
function matchExplicitDate(
  { nowParts }: PhraseContext,
  text: string | undefined,
  day: number,
  month: number,
  writtenYear: string | undefined,
): DateMatch | null {
  if (text === undefined) return null;
  // On 9 May, «9 мая» is still this year, and «8 мая» is next year.
  const isAhead = month > nowParts.month || (month === nowParts.month && day >= nowParts.day);
  const year = writtenYear ? fullYear(writtenYear) : nowParts.year + (isAhead ? 0 : 1);
  const wall = { year, month, day };
  return isValidCalendarDate(wall) ? { kind: 'wall', wall, text } : null;
}

/** «15 числа», «до 10-го»: the next month that has this day. */
export function matchMonthDay({ norm, nowParts }: PhraseContext): DateMatch | null {
  const match = NUMBERED_DAY.exec(norm) ?? BARE_ORDINAL.exec(norm);
  if (!match) return null;
  // A numbered day has group 1 only, and a bare ordinal fills one of its two groups.
  const day = Number(match[1] ?? match[2]);
  // No month has more than 31 days, so with a larger number the loop below would never end.
  if (day < 1 || day > 31) return null;
  // Counted from the first of the month, because today's day number may not exist in the next
  // month.
  let month = addWallMonths({ ...nowParts, day: 1 }, day >= nowParts.day ? 0 : 1);
  // Said on 31 January, «30 числа» starts at February, which is too short, and ends at 30 March.
  while (day > daysInMonth(month.year, month.month)) month = addWallMonths(month, 1);
  return { kind: 'wall', wall: { ...month, day }, text: match[0] };
}

/** «до конца недели», «до конца февраля», «до лета» */
export function matchPeriodEnd({ norm, nowParts }: PhraseContext): DateMatch | null {
  const { year, month, weekday } = nowParts;
  const end = PERIOD_END.exec(norm);
  if (end) {
    const [text, period = '', writtenYear] = end;
    const wall = (() => {
      if (period === 'года') return lastDayOf(year, 12);
      if (period === 'месяца') return lastDayOf(year, month);
      // Weekdays count from Sunday as 0, and the week ends on Sunday: on a Wednesday 7 − 3 = 4
      // days are added, on a Sunday none.
      if (period === 'недели') return addWallDays(nowParts, (7 - weekday) % 7);
      const named = monthNumber(period);
      // In March, «до конца марта» is this year and «до конца февраля» the next.
      const nextYear = named >= month ? year : year + 1;
      return lastDayOf(writtenYear ? fullYear(writtenYear) : nextYear, named);
    })();
    return { kind: 'wall', wall, text };
  }
  const season = YEAR_OR_SUMMER.exec(norm);
  if (!season) return null;
  // The group is filled only by «до нового года». Summer starts in June, so the last day before it
  // is 31 May, of next year if June has already begun.
  const wall = season[1] ? lastDayOf(year, 12) : lastDayOf(month < 6 ? year : year + 1, 5);
  return { kind: 'wall', wall, text: season[0] };
}

const lastDayOf = (year: number, month: number): WallDate => ({
  year,
  month,
  day: daysInMonth(year, month),
});

/**
 * Counts from 1; a name that isn't in the list gives 0.
 */
const monthNumber = (name = ''): number => (MONTHS_GENITIVE as readonly string[]).indexOf(name) + 1;

const fullYear = (written: string): number =>
  written.length === 2 ? 2000 + Number(written) : Number(written);
