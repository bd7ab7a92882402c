import { isFarAhead } from '../../needsYear';
import { together } from '../language/pieces';
import { type DateMatch, type PhraseContext, type WallMatch, wholeWords } from '../language/words';
import { matchDayList, matchDaySpan, matchWeekdaySpan } from './daySpan';
import { MONTH } from './dayWords';
import {
  matchExactOffset,
  matchRelativeAmount,
  matchRelativeDayWord,
  matchRelativeMonths,
} from './relativeDates';
import { matchWeekdayPhrase, matchWeekend, weekdayBeside } from './weekdays';
import {
  matchDayBesideClock,
  matchDayOfWeekday,
  matchIsoDate,
  matchMonthDay,
  matchMonthNameDate,
  matchNumericDate,
  matchPeriodEnd,
  nextCelebrated,
} from './writtenDates';

// A date has its month in words or after a separator, unless it is only a day: «15 числа», «15го».
const WRITTEN_DATE = new RegExp(
  `\\d[./-]\\d|(?:\\d\\s?-?\\s?о?|[вртм]о|ье)(?:го|му|е)(?![а-я])|числ|${MONTH}`,
);

/**
 * «Каждый месяц 5 числа»: the record gets the next such day, and keeps these words in its title.
 */
const MONTHLY_OR_YEARLY = wholeWords(
  'кажд(?:ый|ого)\\s+(?:месяца?|года?)|каждое(?=\\s+\\d)|ежемесячно|ежегодно|раз\\s+в\\s+(?:месяц|год)',
);

/**
 * The date of a phrase. The order of the matchers decides, not that of the words: «завтра,
 * 5 мая» is tomorrow. This runs on every keystroke, so a group whose key word is missing is
 * not tried at all.
 */
export function matchDate(context: PhraseContext): DateMatch | null {
  const { norm } = context;
  return (
    matchRelativeDayWord(context) ??
    (norm.includes('через') ? matchDistance(context) : null) ??
    (WRITTEN_DATE.test(norm) ? matchWrittenDate(context) : null) ??
    (/\d/.test(norm) ? matchDayOfWeekday(context) : null) ??
    matchWeekdaySpan(context) ??
    matchWeekdayPhrase(context) ??
    (norm.includes('выходн') ? matchWeekend(context) : null) ??
    (norm.includes('до') ? matchPeriodEnd(context) : null) ??
    (/\d\d(?!\d)/.test(norm) ? matchDayBesideClock(context) : null)
  );
}

const matchDistance = (context: PhraseContext) =>
  matchRelativeAmount(context) ?? matchRelativeMonths(context) ?? matchExactOffset(context);

function matchWrittenDate(context: PhraseContext): DateMatch | null {
  const clear = matchIsoDate(context) ?? matchDaySpan(context) ?? matchDayList(context);
  if (clear) return clear;
  const { norm } = context;
  const numeric = matchNumericDate(context);
  const day = matchMonthNameDate(context) ?? matchMonthDay(context);
  const found = numeric && !isClock(numeric, day, context) ? numeric : day;
  if (!found) return null;
  const date = nextCelebrated(found, context);

  const weekday = weekdayBeside(date, norm);
  const text = weekday?.isItsOwn ? weekday.text : date.text;
  const [cadence] = MONTHLY_OR_YEARLY.exec(norm) ?? [];
  if (!cadence) return { ...date, text };
  return { ...date, text: together(norm, text, cadence), staysInTitle: true };
}

/** In «пт 9.10 врач» and «20 октября 13.10» the number is a time, as the phrase names another day. */
function isClock(numeric: WallMatch, day: WallMatch | null, context: PhraseContext): boolean {
  const { norm, nowParts } = context;
  const weekday = weekdayBeside(numeric, norm);
  const isHour = CLOCK.test(numeric.text);
  // On 14 October, «в среду 13.10» isn't in a year, even if that day is a Wednesday, too.
  if (weekday) return !weekday.isItsOwn || (isHour && isFarAhead(numeric.wall, nowParts));
  return isHour && (day ?? matchWeekdayPhrase(context)) !== null;
}

const CLOCK = /^(?:[7-9]|1\d|2[0-3])\.\d\d$/;
