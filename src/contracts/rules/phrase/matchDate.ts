import { matchDaySpan, matchWeekdaySpan } from './daySpan';
import { MONTH } from './dayWords';
import {
  matchExactOffset,
  matchRelativeAmount,
  matchRelativeDayWord,
  matchRelativeMonths,
} from './relativeDates';
import { matchWeekdayPhrase, matchWeekend, weekdayBeside } from './weekdays';
import { type DateMatch, type PhraseContext, wholeWords } from './words';
import {
  matchIsoDate,
  matchMonthDay,
  matchMonthNameDate,
  matchNumericDate,
  matchPeriodEnd,
} from './writtenDates';

const DAY_OR_MONTH = new RegExp(`\\d|числ|${MONTH}`);

/** «Каждый месяц 5 числа»: the first such day is read, and no word of it is lost. */
const MONTHLY_OR_YEARLY = wholeWords(
  'кажд(?:ый|ого)\\s+(?:месяца?|года?)|каждое\\s+\\d[а-я\\d-]*|ежемесячно|ежегодно|раз\\s+в\\s+(?:месяц|год)',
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
    (DAY_OR_MONTH.test(norm) ? matchDayNumber(context) : null) ??
    matchWeekdaySpan(context) ??
    matchWeekdayPhrase(context) ??
    (norm.includes('выходн') ? matchWeekend(context) : null) ??
    (norm.includes('до') ? matchPeriodEnd(context) : null)
  );
}

const matchDistance = (context: PhraseContext) =>
  matchRelativeAmount(context) ?? matchRelativeMonths(context) ?? matchExactOffset(context);

function matchDayNumber(context: PhraseContext): DateMatch | null {
  const clear = matchIsoDate(context) ?? matchDaySpan(context);
  if (clear) return clear;
  const numeric = matchNumericDate(context);
  const beside = numeric && weekdayBeside(numeric, context.norm);
  // In «пт 9.10 врач» it is the hour, unless the ninth of October is a Friday.
  if (numeric && beside?.isItsOwn !== false)
    return { ...numeric, text: beside?.text ?? numeric.text };
  const date = matchMonthNameDate(context) ?? matchMonthDay(context);
  const weekday = date && weekdayBeside(date, context.norm);
  const text = weekday?.isItsOwn ? weekday.text : date?.text;
  return date && { ...date, text: text ?? '', staysInTitle: MONTHLY_OR_YEARLY.test(context.norm) };
}
