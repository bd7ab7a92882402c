/*
 * Rewrites the vague start of a series into words that name a day, leaving the rest of the phrase
 * as typed. The patterns ignore case for that reason.
 */
import { MONTHS_GENITIVE } from '../../formats';
import { addWallDays, getZonedParts, type Instant, mondayFirst } from '../../zonedTime';
import { anyOf, wholeWords } from '../language/words';

/**
 * The lookahead leaves «с» in place, as the patterns for the week, the month and tomorrow need it.
 */
const BEGINNING = wholeWords('начиная(?=\\s+со?\\s)', 'gi');
const NEXT_WEEK = wholeWords('со?\\s+(?:след(?:ующей|\\.)?|будущей|той)\\s+недели', 'i');
const MONTH = wholeWords(`с\\s+(${anyOf(MONTHS_GENITIVE)})`, 'i');
const TOMORROW = wholeWords('с\\s+завтрашнего\\s+дня', 'i');

/**
 * Replaces the first day of a series with a date: «Хор по средам с апреля», «со следующей недели».
 */
export function withFirstDaySpelled(
  phrase: string,
  { now, timeZone }: { now: Instant; timeZone: string },
): string {
  const today = getZonedParts(now, timeZone);
  // On a Wednesday this adds 7 - 2 = 5 days; on a Monday it adds a full week.
  const monday = addWallDays(today, 7 - mondayFirst(today.weekday));
  return phrase
    .replace(BEGINNING, '')
    .replace(NEXT_WEEK, `с ${monday.day} ${MONTHS_GENITIVE[monday.month - 1]}`)
    .replace(TOMORROW, 'завтра')
    .replace(MONTH, 'с 1 $1');
}
