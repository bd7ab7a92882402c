import { matchClock } from './clock';
import { matchHourSpan } from './hourSpan';
import { matchHalfPast, matchMinusTo, matchNoon, matchQuarterPast } from './spokenClock';
import { matchHour } from './wholeHour';
import { EVENING, MORNING, type PhraseContext, type TimeMatch, wholeWords } from './words';

// The first row that occurs wins, wherever it stands in the phrase.
const DAYPART_WORDS = [
  { pattern: wholeWords(MORNING), hour: 8 },
  { pattern: wholeWords('днем(?!\\s+рожден)'), hour: 13, lastHour: 17 },
  { pattern: wholeWords('после\\s+обеда'), hour: 14, lastHour: 17 },
  { pattern: wholeWords('(?:в|на|к)\\s+обеду?'), hour: 13 },
  { pattern: wholeWords(EVENING), hour: 19, lastHour: 23 },
];
const ANY_DAYPART_WORD = /утр|днем|обед|вечер/;

/**
 * The clock time of a phrase whose day is marked (`markDay`). The order of the matchers decides,
 * as in `matchDate`.
 */
export function matchTime({ norm }: PhraseContext): TimeMatch | null {
  const time = matchNumbers(norm);
  if (!time) return ANY_DAYPART_WORD.test(norm) ? matchDaypartWord(norm) : null;
  // «Завтра в 10 концерт, сбор в 9:30» is about the concert.
  const opening = norm.slice(0, norm.lastIndexOf(',', norm.indexOf(time.text)) + 1);
  return (opening && matchNumbers(opening)) || time;
}

function matchNumbers(norm: string): TimeMatch | null {
  return (
    matchHourSpan(norm) ??
    matchClock(norm) ??
    (norm.includes('пол') ? matchHalfPast(norm) : null) ??
    (norm.includes('четверть') ? matchQuarterPast(norm) : null) ??
    (norm.includes('без') ? matchMinusTo(norm) : null) ??
    (norm.includes('пол') ? matchNoon(norm) : null) ??
    matchHour(norm)
  );
}

function matchDaypartWord(norm: string): TimeMatch | null {
  for (const { pattern, ...time } of DAYPART_WORDS) {
    const match = pattern.exec(norm);
    if (match) return { ...time, minute: 0, text: match[0] };
  }
  return null;
}
