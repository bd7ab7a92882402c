import { anyOf, type PhraseContext, type TimeMatch, wholeWords } from './words';

// Hours up to six, said without a part of the day, are meant for the afternoon.
const SMALL_HOUR = 6;

const DAYPART = '(утра|дня|вечера|ночи)';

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

const HOURS = [
  'час',
  'два',
  'три',
  'четыре',
  'пять',
  'шесть',
  'семь',
  'восемь',
  'девять',
  'десять',
  'одиннадцать',
  'двенадцать',
];

const MINUTES = new Map([
  ['двадцати пяти', 25],
  ['двадцати', 20],
  ['четверти', 15],
  ['пятнадцати', 15],
  ['десяти', 10],
  ['пяти', 5],
]);

const COUNTED =
  '(?:раз[ау]?|лет|км|(?:минут|секунд|час|год|дн|недел|месяц|сут|километр|класс|подъезд|этаж|' +
  'комнат|кабинет|квартал|ряд|номер|групп|автобус|троллейбус|маршрутк|процент|балл|мест)[а-я]*)';

const CLOCK_AFTER_IN = /(?<![а-я])в\s+(\d{1,2})[:.](\d{2})(?!\d)/;
const CLOCK = /(?<![а-я\d])(\d{1,2}):(\d{2})(?!\d)/;
const HALF_PAST = wholeWords(`(?:пол|половин(?:а|е|у)\\s+)${ORDINAL_HOUR}(?:\\s+${DAYPART})?`);
const QUARTER_PAST = wholeWords(`четверть\\s+${ORDINAL_HOUR}(?:\\s+${DAYPART})?`);
const MINUS_TO = new RegExp(
  `(?<![а-я])без\\s+(\\d{1,2}|${anyOf(MINUTES.keys())})(?:\\s+минут)?` +
    `\\s+(\\d{1,2}|${anyOf(HOURS)})(?:\\s+${DAYPART})?(?![а-я\\d])`,
);
const NOON = wholeWords('полдень|полудню|полудня|полночь|полуночи');
const HOUR_DAYPART = wholeWords(
  `(?:в|на|к)\\s+(\\d{1,2})(?:\\s+(?:час|часа|часов))?\\s+${DAYPART}`,
);
const HOUR_WORD = wholeWords('в\\s+(\\d{1,2})\\s+(?:час|часа|часов)');
// «в 10, потом» and «в 10.» end there; «в 1,5 раза» and «в 10.5» go on.
const BARE_HOUR = new RegExp(
  `(?<![а-я])в\\s+(\\d{1,2})(?![\\d:]|[.,]\\d)(?!\\s*${COUNTED}(?![а-я]))`,
);

// The first row that occurs wins, wherever it stands in the phrase.
const DAYPART_WORDS = [
  { pattern: wholeWords('утром'), hour: 8 },
  { pattern: wholeWords('днем(?!\\s+рожден)'), hour: 13 },
  { pattern: wholeWords('после\\s+обеда'), hour: 14 },
  { pattern: wholeWords('(?:в|на|к)\\s+обеду?'), hour: 13 },
  { pattern: wholeWords('вечером'), hour: 19 },
];
const ANY_DAYPART_WORD = /утром|днем|обед|вечером/;

const DAYPART_BEFORE = /(?<![а-я])(утром|днем|вечером)\s+$/;
const DAYPART_AFTER = /^\s+(утра|дня|вечера|утром|днем|вечером)(?![а-я]|\s+рожден)/;

const DIGIT = /\d/;

/** The clock time of a phrase; the order of the matchers decides, as in `matchDate`. */
export function matchTime(context: PhraseContext): TimeMatch | null {
  const { norm } = context;
  const hasDigit = DIGIT.test(norm);
  return (
    (hasDigit ? matchClock(norm) : null) ??
    (norm.includes('пол') ? matchHalfPast(norm) : null) ??
    (norm.includes('четверть') ? matchQuarterPast(norm) : null) ??
    (norm.includes('без') ? matchMinusTo(norm) : null) ??
    (norm.includes('пол') ? matchNoon(norm) : null) ??
    (hasDigit ? (matchHourDaypart(norm) ?? matchHourWord(norm) ?? matchBareHour(norm)) : null) ??
    (ANY_DAYPART_WORD.test(norm) ? matchDaypartWord(norm) : null)
  );
}

/** «в 9:00», «9:00», «в 9.30»: digits are taken at their word, 3:00 is at night. */
function matchClock(norm: string): TimeMatch | null {
  const match = CLOCK_AFTER_IN.exec(norm) ?? CLOCK.exec(norm);
  if (!match) return null;
  const [text] = match;
  const hour = Number(match[1]);
  const minute = Number(match[2]);
  if (hour === 24 && minute === 0) return { hour: 0, minute: 0, nextDay: true, text };
  if (hour > 23 || minute > 59) return null;
  return withDaypart(match, hour, minute) ?? { hour, minute, text };
}

/** «полвторого», «половина восьмого вечера» */
function matchHalfPast(norm: string): TimeMatch | null {
  const [text, ordinal = '', daypart] = HALF_PAST.exec(norm) ?? [];
  if (text === undefined) return null;
  return { hour: spokenHour(ORDINAL_HOURS.indexOf(ordinal), daypart), minute: 30, text };
}

/** «четверть девятого» */
function matchQuarterPast(norm: string): TimeMatch | null {
  const [text, ordinal = '', daypart] = QUARTER_PAST.exec(norm) ?? [];
  if (text === undefined) return null;
  return { hour: spokenHour(ORDINAL_HOURS.indexOf(ordinal), daypart), minute: 15, text };
}

/** «без пяти три», «без 10 минут 5» */
function matchMinusTo(norm: string): TimeMatch | null {
  const [text, writtenMinutes = '', writtenHour = '', daypart] = MINUS_TO.exec(norm) ?? [];
  if (text === undefined) return null;
  const minutes = MINUTES.get(writtenMinutes) ?? Number(writtenMinutes);
  const hour = HOURS.indexOf(writtenHour) + 1 || Number(writtenHour);
  if (minutes < 1 || minutes > 59 || hour < 1 || hour > 24) return null;
  return { hour: spokenHour(hour - 1, daypart) % 24, minute: 60 - minutes, text };
}

function matchNoon(norm: string): TimeMatch | null {
  const [text] = NOON.exec(norm) ?? [];
  if (text === undefined) return null;
  return { hour: text.startsWith('полн') || text === 'полуночи' ? 0 : 12, minute: 0, text };
}

/** «в 7 вечера», «к 7 часам» is not one. */
function matchHourDaypart(norm: string): TimeMatch | null {
  const [text, digits, daypart] = HOUR_DAYPART.exec(norm) ?? [];
  return text === undefined ? null : wholeHour(spokenHour(Number(digits), daypart), text);
}

/** «в 3 часа» is three at night. */
function matchHourWord(norm: string): TimeMatch | null {
  const match = HOUR_WORD.exec(norm);
  const hour = Number(match?.[1]);
  return match && (withDaypart(match, hour) ?? wholeHour(hour, match[0]));
}

/** «в 3» is three in the afternoon; «в 3 класс» is no time. */
function matchBareHour(norm: string): TimeMatch | null {
  const match = BARE_HOUR.exec(norm);
  if (!match) return null;
  const hour = Number(match[1]);
  const meant = hour >= 1 && hour <= SMALL_HOUR ? hour + 12 : hour;
  return withDaypart(match, hour) ?? wholeHour(meant, match[0]);
}

/** «вечером в 7», «в 7:30 вечера»: a part of the day right beside the digits says which seven. */
function withDaypart(match: RegExpExecArray, hour: number, minute = 0): TimeMatch | null {
  const { 0: digits, index, input } = match;
  const after = DAYPART_AFTER.exec(input.slice(index + digits.length));
  const said = after ?? DAYPART_BEFORE.exec(input.slice(0, index));
  if (!said || hour > 23) return null;
  const [beside, word = ''] = said;
  // «днём в 11» is still before noon.
  const lastLateHour = word.startsWith('вечер') ? 11 : word.startsWith('дн') ? SMALL_HOUR : 0;
  const isLater = hour >= 1 && hour <= lastLateHour;
  return {
    hour: isLater ? hour + 12 : hour,
    minute,
    text: after ? digits + beside : beside + digits,
  };
}

function matchDaypartWord(norm: string): TimeMatch | null {
  for (const { pattern, hour } of DAYPART_WORDS) {
    const match = pattern.exec(norm);
    if (match) return { hour, minute: 0, text: match[0] };
  }
  return null;
}

const wholeHour = (hour: number, text: string): TimeMatch | null =>
  hour <= 23 ? { hour, minute: 0, text } : null;

function spokenHour(hour: number, daypart: string | undefined): number {
  if (daypart === 'дня' || daypart === 'вечера') return hour < 12 ? hour + 12 : hour;
  if (daypart) return hour === 12 ? 0 : hour;
  return hour <= SMALL_HOUR ? hour + 12 : hour;
}
