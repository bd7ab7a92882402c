import { DAY_MARK } from '../language/pieces';
import {
  EVENING,
  MORNING,
  type PhraseContext,
  type TimeMatch,
  wholeWords,
} from '../language/words';
import { matchClock } from './clock';
import { matchHourSpan } from './hourSpan';
import { BEFORE_SCHOOL } from './meantHour';
import { matchHalfPast, matchMinusTo, matchMinutesPast, matchNoon } from './spokenClock';
import { matchHour } from './wholeHour';

// The first row that matches wins, wherever it matches in the phrase. `ends`: hours after it don't
// belong to this part of the day.
const DAYPART_WORDS = [
  { pattern: wholeWords(MORNING), hour: 8, ends: 12 },
  { pattern: wholeWords('днем(?!\\s+рожден)'), hour: 13, lastHour: 17, ends: 17 },
  { pattern: wholeWords('после\\s+обеда'), hour: 14, lastHour: 17, ends: 24 },
  // In «деньги на обед» lunch is a purpose, not a time.
  {
    pattern: wholeWords('(?:в|к|(?<!(?:деньги|денег|руб[а-я]*|\\dр?)\\s+)на)\\s+обеду?'),
    hour: 13,
    ends: 15,
  },
  { pattern: wholeWords(EVENING), hour: 19, lastHour: 23, ends: 24 },
];
const ANY_DAYPART_WORD = /утр|днем|обед|вечер/;
const DAYPART = `(?:${MORNING}|днем|${EVENING}|ночью)`;
/** «утром и вечером» */
const DAYPARTS = wholeWords(`${DAYPART}(?:(?:,|\\s+и|\\s+или)\\s+${DAYPART})+`);

/** A number that names a day or a class as often as an hour. */
const BARE_NUMBER = new RegExp(`^(?:${DAY_MARK}.*|\\d{1,2})$`);

/**
 * The clock time of a phrase whose day is marked (`markDay`). The order of the matchers decides,
 * as in `matchDate`.
 */
export function matchTime({ norm }: Pick<PhraseContext, 'norm'>): TimeMatch | null {
  const time = matchNumbers(norm);
  if (!time) return ANY_DAYPART_WORD.test(norm) ? matchDaypartWord(norm) : null;
  const before = norm.slice(0, norm.indexOf(time.text));
  // «Завтра в 10 концерт, сбор в 9:30» is a record about the concert. In «сб 13 в 15» the 13 may be
  // a day, in «собрание 11 чт в 18» a class.
  const earlier = /\d/.test(before) ? matchNumbers(withSchool(before, norm)) : null;
  const isBare = earlier && BARE_NUMBER.test(earlier.text) && !before.includes(',');
  const first = (!isBare && earlier) || time;
  if (first !== time || !ANY_DAYPART_WORD.test(before)) return first;
  // «Завтра утром анализы, в 18 секция» begins in the morning, «на обед к бабушке в 14» at 14:00.
  const ends = DAYPART_WORDS.find(({ pattern }) => pattern.test(before))?.ends ?? 24;
  return time.hour > ends ? matchDaypartWord(before) : time;
}

/** «Тренировка завтра в 7, в 8:30 школа» begins in the morning. */
const withSchool = (before: string, norm: string): string =>
  BEFORE_SCHOOL.test(norm) ? `${before}, потом школа` : before;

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
  for (const { pattern, hour, lastHour } of DAYPART_WORDS) {
    const match = pattern.exec(norm);
    if (!match) continue;
    const several = DAYPARTS.exec(norm)?.[0];
    const text = several ?? match[0];
    return { hour, lastHour, minute: 0, text, staysInTitle: several !== undefined };
  }
  return null;
}
