import { matchClock } from './clock';
import { matchHourSpan } from './hourSpan';
import { matchHalfPast, matchMinusTo, matchMinutesPast, matchNoon } from './spokenClock';
import { matchHour } from './wholeHour';
import { EVENING, MORNING, type PhraseContext, type TimeMatch, wholeWords } from './words';

// The first row that matches wins, wherever it matches in the phrase.
const DAYPART_WORDS = [
  { pattern: wholeWords(MORNING), hour: 8 },
  { pattern: wholeWords('днем(?!\\s+рожден)'), hour: 13, lastHour: 17 },
  { pattern: wholeWords('после\\s+обеда'), hour: 14, lastHour: 17 },
  // In «деньги на обед» lunch is a purpose, not a time.
  {
    pattern: wholeWords('(?:в|к|(?<!(?:деньги|денег|руб[а-я]*|\\dр?)\\s+)на)\\s+обеду?'),
    hour: 13,
  },
  { pattern: wholeWords(EVENING), hour: 19, lastHour: 23 },
];
const ANY_DAYPART_WORD = /утр|днем|обед|вечер/;
const DAYPART = `(?:${MORNING}|днем|${EVENING}|ночью)`;
// «концерт в 12 сбор в 11:30»
const GATHERING = /(?<![а-я])(?:сбор|быть|выход|выезд)\s+$/;
/** «утром и вечером» */
const DAYPARTS = wholeWords(`${DAYPART}(?:(?:,|\\s+и|\\s+или)\\s+${DAYPART})+`);

/**
 * The clock time of a phrase whose day is marked (`markDay`). The order of the matchers decides,
 * as in `matchDate`.
 */
export function matchTime({ norm }: Pick<PhraseContext, 'norm'>): TimeMatch | null {
  const time = matchNumbers(norm);
  if (!time) return ANY_DAYPART_WORD.test(norm) ? matchDaypartWord(norm) : null;
  const before = norm.slice(0, norm.indexOf(time.text));
  // «Завтра в 10 концерт, сбор в 9:30» is a record about the concert.
  const opening = GATHERING.test(before) ? before : before.slice(0, before.lastIndexOf(',') + 1);
  const first = (opening && matchNumbers(opening)) || time;
  // «Завтра утром анализы, в 18 секция» begins in the morning.
  const daypart = ANY_DAYPART_WORD.test(before) ? matchDaypartWord(before) : null;
  return daypart && first === time && time.hour > (daypart.lastHour ?? 12) ? daypart : first;
}

function matchNumbers(norm: string): TimeMatch | null {
  return (
    matchHourSpan(norm) ??
    matchClock(norm) ??
    (norm.includes('пол') ? matchHalfPast(norm) : null) ??
    (/четверть|мин/.test(norm) ? matchMinutesPast(norm) : null) ??
    (norm.includes('без') ? matchMinusTo(norm) : null) ??
    (norm.includes('пол') ? matchNoon(norm) : null) ??
    matchHour(norm)
  );
}

function matchDaypartWord(norm: string): TimeMatch | null {
  for (const { pattern, ...time } of DAYPART_WORDS) {
    const match = pattern.exec(norm);
    if (!match) continue;
    const several = DAYPARTS.exec(norm)?.[0];
    return { ...time, minute: 0, text: several ?? match[0], staysInTitle: several !== undefined };
  }
  return null;
}
