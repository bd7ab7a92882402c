/*
 * Reads clock times said in words, such as half past, quarter past, minutes to the hour, noon and
 * midnight, from a normalised phrase. Each matcher runs its own pattern and gives null if nothing
 * fits, or else the hour, the minute and the matched text. The relative forms name the coming
 * hour, so they step back one before `spokenHour` weighs it with the part of day, if one was said.
 */
import { HOUR, hourValue } from './clockWords';
import { spokenHour } from './meantHour';
import { anyOf, type TimeMatch, wholeWords } from './words';

const DAYPART = '(утра|дня|вечера|ночи)';

/**
 * The index is the hour already running, not the one named: «второго» is at 1, so «полвторого» is
 * 1:30. The order must stay.
 */
const ORDINAL_HOURS = [
  'первого',
  'второго',
  'третьего',
  'четвертого',
  'пятого',
  'шестого',
  'седьмого',
  'восьмого',
  'девятого',
  'десятого',
  'одиннадцатого',
  'двенадцатого',
];
const ORDINAL_HOUR = `(${ORDINAL_HOURS.join('|')})`;

const MINUTES = new Map([
  ['двадцати пяти', 25],
  ['двадцати', 20],
  ['четверти', 15],
  ['пятнадцати', 15],
  ['десяти', 10],
  ['пяти', 5],
]);

/**
 * The look-ahead after the digits keeps «пол 15» from being read as «пол 1».
 */
const HALF_PAST = wholeWords(
  `(?:пол[\\s-]?|половин(?:а|е|у)\\s+)(?:${ORDINAL_HOUR}|(1[0-2]|[1-9])(?!\\d))(?:\\s+${DAYPART})?`,
);
const QUARTER_PAST = wholeWords(`четверть\\s+${ORDINAL_HOUR}(?:\\s+${DAYPART})?`);
const MINUS_TO = new RegExp(
  `(?<![а-я])без\\s+(\\d{1,2}|${anyOf(MINUTES.keys())})(?:\\s+минут)?` +
    `\\s+${HOUR}(?:\\s+${DAYPART})?(?![а-я\\d])`,
);
const NOON = wholeWords('полдень|полудню|полудня|полночь|полуночи');

/** «полвторого», «пол 2», «половина восьмого вечера» */
export function matchHalfPast(norm: string): TimeMatch | null {
  const [text, ordinal = '', number, daypart] = HALF_PAST.exec(norm) ?? [];
  if (text === undefined) return null;
  const hour = number ? Number(number) - 1 : ORDINAL_HOURS.indexOf(ordinal);
  return { hour: spokenHour(hour, daypart), minute: 30, text };
}

/** «четверть девятого» */
export function matchQuarterPast(norm: string): TimeMatch | null {
  const [text, ordinal = '', daypart] = QUARTER_PAST.exec(norm) ?? [];
  if (text === undefined) return null;
  return { hour: spokenHour(ORDINAL_HOURS.indexOf(ordinal), daypart), minute: 15, text };
}

/** «без пяти три», «без 10 минут 5» */
export function matchMinusTo(norm: string): TimeMatch | null {
  const [text, writtenMinutes = '', writtenHour, daypart] = MINUS_TO.exec(norm) ?? [];
  if (text === undefined) return null;
  const minutes = MINUTES.get(writtenMinutes) ?? Number(writtenMinutes);
  const hour = hourValue(writtenHour);
  // The pattern lets any two digits through, so «без 0» and «без 75» are dropped here.
  if (minutes < 1 || minutes > 59 || hour < 1 || hour > 24) return null;
  // «Без пяти три»: hour 3 becomes 2 and the minute 60 - 5 = 55.
  return { hour: spokenHour(hour - 1, daypart) % 24, minute: 60 - minutes, text };
}

export function matchNoon(norm: string): TimeMatch | null {
  const [text] = NOON.exec(norm) ?? [];
  if (text === undefined) return null;
  // «Полуночи» begins like «полудня», not like «полночь», so it is compared in full.
  return { hour: text.startsWith('полн') || text === 'полуночи' ? 0 : 12, minute: 0, text };
}
