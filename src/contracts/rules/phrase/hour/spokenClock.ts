/*
 * Turns clock times said in words, such as half past, a quarter past, minutes to the hour, noon
 * and midnight, into an hour and a minute, or null when the wording is absent. Except for noon and
 * midnight, whose hour is fixed, the matchers hand the bare hour to `timeOf`, which settles the
 * half of the day.
 */
import { AMOUNT, amountValue, anyOf, type TimeMatch, wholeWords } from '../language/words';
import { DAYPART, HOUR, hourValue } from './clockWords';
import { meantTime, spokenHour } from './meantHour';

/**
 * The index is the hour already begun, one less than the hour named: «второго» has index 1, so
 * «полвторого» is 1:30 before the half of the day is chosen. Reordering the list would shift the
 * times.
 */
const ORDINAL_HOURS = [
  'перво',
  'второ',
  'третье',
  'четверто',
  'пято',
  'шесто',
  'седьмо',
  'восьмо',
  'девято',
  'десято',
  'одиннадцато',
  'двенадцато',
];
/** «полседьмого», «к полседьмому» */
const ORDINAL_HOUR = `(${ORDINAL_HOURS.join('|')})(?:го|му)`;

const MINUTES = new Map([
  ['двадцати пяти', 25],
  ['двадцати', 20],
  ['четверти', 15],
  ['пятнадцати', 15],
  ['десяти', 10],
  ['пяти', 5],
]);

const HALF_PAST = wholeWords(
  `(?:пол[\\s-]?|половин(?:а|е|у)\\s+)(?:${ORDINAL_HOUR}|(1[0-2]|[1-9])(?!\\d))(?:\\s+${DAYPART})?`,
);
// «в 8 с половиной»
const AND_A_HALF = wholeWords(`[вк]\\s+${HOUR}\\s+с\\s+половиной(?:\\s+${DAYPART})?`);
// «четверть девятого», «в двадцать минут девятого»
const MINUTES_PAST = wholeWords(
  `(?:четверть|(${AMOUNT})\\s+мин(?:ут[аы]?)?)\\s+${ORDINAL_HOUR}(?!\\s+(?:урока|класса))(?:\\s+${DAYPART})?`,
);
const MINUS_TO = new RegExp(
  `(?<![а-я])без\\s+(\\d{1,2}|${anyOf(MINUTES.keys())})(?:\\s+минут)?` +
    `\\s+${HOUR}(?:\\s+${DAYPART})?(?![а-я\\d])`,
);
const NOON = wholeWords('полдень|полудню|полудня|полночь|полуночи');

/** «полвторого», «пол 2», «половина восьмого вечера» */
export function matchHalfPast(norm: string): TimeMatch | null {
  const whole = AND_A_HALF.exec(norm);
  // Here the hour is the one that has struck, so nothing is subtracted: «в 8 с половиной» is 8:30,
  // while «пол 8» below is 7:30.
  if (whole) return timeOf(whole, hourValue(whole[1]), 30, whole[2]);
  const match = HALF_PAST.exec(norm);
  if (!match) return null;
  const [, ordinal = '', number, daypart] = match;
  return timeOf(match, number ? Number(number) - 1 : ORDINAL_HOURS.indexOf(ordinal), 30, daypart);
}

/** «четверть девятого», «20 минут девятого» */
export function matchMinutesPast(norm: string): TimeMatch | null {
  const match = MINUTES_PAST.exec(norm);
  if (!match) return null;
  const [, minutes, ordinal = '', daypart] = match;
  const minute = minutes ? amountValue(minutes) : 15;
  return timeOf(match, ORDINAL_HOURS.indexOf(ordinal), minute, daypart);
}

/** «без пяти три», «без 10 минут 5» */
export function matchMinusTo(norm: string): TimeMatch | null {
  const match = MINUS_TO.exec(norm);
  if (!match) return null;
  const [, writtenMinutes = '', writtenHour, daypart] = match;
  const minutes = MINUTES.get(writtenMinutes) ?? Number(writtenMinutes);
  const hour = hourValue(writtenHour);
  // Without these bounds, 0 minutes would give minute 60, and hour 0 would give -1.
  if (minutes < 1 || minutes > 59 || hour < 1 || hour > 24) return null;
  return timeOf(match, hour - 1, 60 - minutes, daypart);
}

/** «вечером в половине восьмого», «встать без пяти семь» */
function timeOf(match: RegExpExecArray, hour: number, minute: number, daypart?: string): TimeMatch {
  const [text] = match;
  // «Полпервого» is 12:30, not 0:30.
  if (daypart || hour === 0) return { hour: spokenHour(hour, daypart) % 24, minute, text };
  // With no daypart right after the time, the rest of the phrase decides: «без пяти три» arrives
  // as 2:55 and becomes 14:55, but stays 2:55 beside «встать».
  return meantTime(match, hour, minute);
}

export function matchNoon(norm: string): TimeMatch | null {
  const [text] = NOON.exec(norm) ?? [];
  if (text === undefined) return null;
  // «Полуночи» is compared whole because it shares «полу» with «полудню» and «полудня», which mean
  // 12.
  return { hour: text.startsWith('полн') || text === 'полуночи' ? 0 : 12, minute: 0, text };
}
