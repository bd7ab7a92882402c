import {
  matchExactOffset,
  matchRelativeAmount,
  matchRelativeDayWord,
  matchRelativeMonths,
} from './relativeDates';
import { matchWeekdayPhrase, matchWeekend } from './weekdays';
import type { DateMatch, PhraseContext } from './words';
import {
  matchIsoDate,
  matchMonthDay,
  matchMonthNameDate,
  matchNumericDate,
  matchPeriodEnd,
} from './writtenDates';

const DIGIT = /\d/;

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
    (DIGIT.test(norm) ? matchDayNumber(context) : null) ??
    matchWeekdayPhrase(context) ??
    (norm.includes('выходн') ? matchWeekend(context) : null) ??
    (norm.includes('до') ? matchPeriodEnd(context) : null)
  );
}

const matchDistance = (context: PhraseContext) =>
  matchRelativeAmount(context) ?? matchRelativeMonths(context) ?? matchExactOffset(context);

const matchDayNumber = (context: PhraseContext) =>
  matchIsoDate(context) ??
  matchNumericDate(context) ??
  matchMonthNameDate(context) ??
  matchMonthDay(context);
