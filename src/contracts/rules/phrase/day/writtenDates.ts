import {
  addWallDays,
  asUtc,
  dateOf,
  daysInMonth,
  isValidCalendarDate,
  type WallDate,
  wallWeekday,
} from '../../zonedTime';
import { COUNTED, LABELLED, NUMBERED } from '../language/counted';
import { CLAUSE_END, together } from '../language/pieces';
import { type PhraseContext, type WallMatch, WEEKDAY_WORDS, wholeWords } from '../language/words';
import { DAY, dayValue, MONTH, monthNumber, SPOKEN_DAY } from './dayWords';
import { addWallMonths } from './shift';
import { ANY_WEEKDAY, WEEKDAY } from './weekdays';

const YEARS_SPOKEN_OF = 10;
/** A mortgage may end that far ahead. */
const YEARS_AHEAD = 50;
/** In «5 марта 4800» the number is money, and «5 мая 2045» may as well be at 20:45. */
const IS_YEAR = /[./]\d{4}|\d\s*г/;

const ISO_DATE = /(?<![\d.-])(\d{4})-(\d{2})-(\d{2})(?![\d-])/;
// No dates: «2.5 мл» is a dose, «в 9.05» a time, «Ленина 12/3» an address, «24/7» means always.
const MEASURE =
  '(?:%|(?:ч|мл|мг|кг|км|см|мм|м|г|л|р|руб|(?:литр|таблет|ложк|стакан|размер|минут|секунд|час(?![ты])|метр(?!о(?!в))|километр|тысяч|балл)[а-я]*|мин|сек)(?![а-я]))';
const NUMERIC_DATE = new RegExp(
  `(?=\\d)(?<![\\w.]|(?<![а-я])в\\s+|${LABELLED})` +
    '(?!\\d+/\\d(?![\\d./]))(\\d{1,2})[./](0?[1-9]|1[0-2])(?:[./](\\d{4}|\\d{2})(?:\\s?г(?![а-я])\\.?)?)?' +
    `(?!\\w|\\s*${MEASURE})`,
);
const MONTH_NAME_DATE = new RegExp(
  `(?<![\\wа-я])((${DAY})\\s*(${MONTH}))(?:\\s+(\\d{4})(?!\\d)(?:\\s*г(?:ода)?(?![а-я])\\.?)?)?`,
);

const DAY_NUMBER = '(?<![\\d.:/])(\\d{1,2})';
const NUMBERED_DAY = new RegExp(`(?<![\\d.:/а-я])(${DAY})\\s+числ(?:а|у|о|ом)(?![а-я])`);
// «до 10-го», «10го в 9», «10-го!», but not «10-го урок».
const BARE_DAY = `${DAY_NUMBER}(?:\\s*-?\\s*(?:о?го|о?му)|-?о?е)(?![а-я])`;
// «15го врач», «20го урок вокала»; in «1го этажа» and «2го урока» the number belongs to the word.
const NOMINATIVE = '\\s+[а-я]*[^аяыи\\s](?![а-я])';
const SHORT_DAY =
  `${DAY_NUMBER}\\s*-?\\s*(?:о?го|(?<=(?:1[3-9]|2\\d|3[01])-?)о?е)(?!${COUNTED}|\\s+(?:(?<=(?<!\\d)(?:\\d|1[0-2])\\D*)(?:урок|дом)|век|год)а?(?![а-я]))` +
  `(?=\\s+\\d|${NOMINATIVE}|(?<=(?:1[3-9]|2\\d|3[01])\\s*-?\\s*о?(?:го|е))\\s+[а-я])`;
// «двадцатого в 10», but not «в начале третьего», «у второго в 10 бассейн» or «в 21 по первому»
const SPOKEN_ORDINAL = `(?<![а-я]|(?<![а-я])(?:пол|половин[аеу]|четверть|минут[ыа]?|начал[оеа]|у|для|без|из|от|по(?=\\s+[а-я]+му))\\s+)(${SPOKEN_DAY})`;
// In «сб 15 театр» the 15 is an hour. It is a day if it is too large for an hour, or if another
// time follows.
const ANOTHER_HOUR = '(?=,?\\s(?:.*\\s)?(?:[вкс]\\s+\\d|\\d{1,2}:\\d\\d))';
const WEEKDAY_AND_DAY = new RegExp(
  `(?<![а-я])(?:во?\\s+)?(${WEEKDAY}),?\\s+(2[3-9]|3[01]|\\d{1,2}${ANOTHER_HOUR})(?=\\s|,|$)(?!${COUNTED}|\\s\\d(?!\\d?:)|\\s(?:утра|дня|вечера|ночи)(?![а-я]))`,
);
const BEFORE_DAY = '(?<=(?<![а-я])(?:до|к|с|по|на|после|от)\\s*)';
const TIME_WORD =
  '(?:в|к|с|до|час(?:ов|ика?м?|а)|около|утром|утра|днем|дня|вечером|вечера|ночью)(?![а-я])';
const BARE_ORDINAL = new RegExp(
  `(?<=(?<![а-я])каждое\\s+)(\\d{1,2})-?о?е(?![а-я])|(?<=(?<![а-я])${WEEKDAY},?\\s+)(${SPOKEN_DAY})(?<=го)|${BARE_DAY}(?=\\s*(?:$|[,.;:!?()—–]|${TIME_WORD}))|${BEFORE_DAY}${BARE_DAY}(?!\\s*(?![а-я]+ть(?:ся)?(?![а-я]))[а-я])|${SHORT_DAY}|` +
    `${SPOKEN_ORDINAL}(?=\\s*(?:$|[,.;:!?()—–]|${TIME_WORD}))|^(${SPOKEN_DAY})(?<=го)(?=${NOMINATIVE})`,
);

const NEXT_MONTH = wholeWords('(?:в\\s+)?следующ(?:ем|его)\\s+месяц[ае]');

// «мама прилетает 28 в 14:20», «31 в 9 вечера», «к 9 вечера 31», but not «Моана 2 в 15:00»
const DAY_AND_CLOCK = new RegExp(
  `(?=\\d)(?:(?<=^|[а-я]{3,}\\s|(?:(?<![а-я])к\\s[а-я]+|запись|прием|врач|[а-я]+олог|маникюр|массаж|стрижка)\\sна\\s)(?<!${NUMBERED})(?:1[3-9]|2\\d|3[01])(?=,?\\s+(?:[вк]\\s+\\d{1,2}(?!\\d|${COUNTED})|\\d{1,2}:\\d{2}))|` +
    `(?<=(?:утра|дня|вечера|:\\d\\d)\\s)(?:1[3-9]|2\\d|3[01])${CLAUSE_END}|` +
    // «Заплатить налог до 25», but not «научить Мишу считать до 30»
    `(?<=(?:плат|сдать|подать|передать|налог|счетчик|показани|кредит|отчет).*\\sдо\\s)(?:2[5-9]|3[01])${CLAUSE_END})`,
);

const PERIOD_END = wholeWords(
  `до\\s+конца\\s+(?:(?:этого|текущего|этой|текущей)\\s+)?(года|месяца|недели|${MONTH})(?:\\s+(\\d{2,4}))?`,
);
const YEAR_OR_SUMMER = wholeWords('до\\s+(?:нового\\s+(года)|лета)');

/** «2025-05-09» */
export function matchIsoDate({ norm }: PhraseContext): WallMatch | null {
  const [text, year, month, day] = ISO_DATE.exec(norm) ?? [];
  if (text === undefined) return null;
  const wall = { year: Number(year), month: Number(month), day: Number(day) };
  return isValidCalendarDate(wall) ? { kind: 'wall', wall, text } : null;
}

/** «9.05», «9/5/25» */
export function matchNumericDate({ norm, nowParts }: PhraseContext): WallMatch | null {
  const [text, writtenDay, writtenMonth, writtenYear] = NUMERIC_DATE.exec(norm) ?? [];
  if (text === undefined) return null;
  const [day, month] = [Number(writtenDay), Number(writtenMonth)];
  const year = writtenYear ? yearIn(writtenYear, nowParts, text) : null;
  // «14.05.1985» is a birthday, and its year is worth keeping.
  const staysInTitle = writtenYear !== undefined && !year;
  return dateOn({ year, month, day }, nowParts, { text, staysInTitle });
}

/** «9 мая», «9-го мая 2026», «девятого мая» */
export function matchMonthNameDate({ norm, nowParts }: PhraseContext): WallMatch | null {
  const [text, date = '', writtenDay, writtenMonth, writtenYear] = MONTH_NAME_DATE.exec(norm) ?? [];
  if (text === undefined) return null;
  const [day, month] = [dayValue(writtenDay), monthNumber(writtenMonth)];
  const year = writtenYear ? yearIn(writtenYear, nowParts, text) : null;
  return dateOn({ year, month, day }, nowParts, { text: year ? text : date });
}

function dateOn(
  { year, month, day }: Omit<WallDate, 'year'> & { year: number | null },
  today: WallDate,
  found: Pick<WallMatch, 'text' | 'staysInTitle'>,
): WallMatch | null {
  const wall = { year: year ?? nextYearOf(day, month, today), month, day };
  return isValidCalendarDate(wall) ? { kind: 'wall', wall, ...found, isNext: !year } : null;
}

/** What families celebrate every year. */
const CELEBRATED = wholeWords('(?:рожден|годовщин)[а-я]*|др');

/** «ДР Лизы 5.01.2018» says when she was born: her next birthday counts. */
export function nextCelebrated(date: WallMatch, { norm, nowParts }: PhraseContext): WallMatch {
  const { year, month, day } = date.wall;
  const isOver = asUtc(date.wall) < asUtc(dateOf(nowParts));
  if (!isOver || !CELEBRATED.test(norm)) return date;
  const years = nextYearOf(day, month, nowParts) - year;
  return { ...date, wall: addWallMonths(date.wall, years * 12), staysInTitle: true };
}

/** A date without a year means its next occurrence, today included. */
export function nextYearOf(day: number, month: number, today: WallDate): number {
  const isAhead = month > today.month || (month === today.month && day >= today.day);
  return today.year + (isAhead ? 0 : 1);
}

/** «15 числа», «до 10-го»: the next month that has this day. */
export function matchMonthDay({ norm, nowParts }: PhraseContext): WallMatch | null {
  const match = NUMBERED_DAY.exec(norm) ?? BARE_ORDINAL.exec(norm);
  // In «занятие второе в чт» it counts the lessons.
  if (!match || (/^[а-я]+е$/.test(match[0]) && ANY_WEEKDAY.test(norm))) return null;
  const next = norm.includes('месяц') ? NEXT_MONTH.exec(norm) : null;
  const from = next ? addWallMonths({ ...nowParts, day: 1 }, 1) : nowParts;
  const wall = nextDayOfMonth(dayValue(match.slice(1).find(Boolean)), from);
  return wall && { kind: 'wall', wall, text: next ? together(norm, match[0], next[0]) : match[0] };
}

/** «сб 13 в 15 гости»: the number is a day if that day is a Saturday, else it is the hour. */
export function matchDayOfWeekday({ norm, nowParts }: PhraseContext): WallMatch | null {
  const [text, weekday = '', day] = WEEKDAY_AND_DAY.exec(norm) ?? [];
  if (text === undefined) return null;
  const wall = nextDayOfMonth(Number(day), nowParts);
  const isSame = wall && WEEKDAY_WORDS.get(weekday) === wallWeekday(wall);
  return isSame ? { kind: 'wall', wall, text } : null;
}

export function matchDayBesideClock({ norm, nowParts }: PhraseContext): WallMatch | null {
  const [text] = DAY_AND_CLOCK.exec(norm) ?? [];
  const wall = text === undefined ? null : nextDayOfMonth(Number(text), nowParts);
  return wall && { kind: 'wall', wall, text: text ?? '' };
}

function nextDayOfMonth(day: number, today: WallDate): WallDate | null {
  if (day < 1 || day > 31) return null;
  let month = addWallMonths({ ...today, day: 1 }, day >= today.day ? 0 : 1);
  while (day > daysInMonth(month.year, month.month)) month = addWallMonths(month, 1);
  return { ...month, day };
}

/** «до конца недели», «до конца февраля», «до лета» */
export function matchPeriodEnd({ norm, nowParts }: PhraseContext): WallMatch | null {
  const { year, month, weekday } = nowParts;
  const end = PERIOD_END.exec(norm);
  if (end) {
    const [text, period = '', writtenYear] = end;
    const wall = (() => {
      if (period === 'года') return lastDayOf(year, 12);
      if (period === 'месяца') return lastDayOf(year, month);
      if (period === 'недели') return addWallDays(nowParts, (7 - weekday) % 7);
      const named = monthNumber(period);
      const nextYear = named >= month ? year : year + 1;
      return lastDayOf((writtenYear && yearIn(writtenYear, nowParts)) || nextYear, named);
    })();
    return { kind: 'wall', wall, text };
  }
  const season = YEAR_OR_SUMMER.exec(norm);
  if (!season) return null;
  const wall = season[1] ? lastDayOf(year, 12) : lastDayOf(month < 6 ? year : year + 1, 5);
  return { kind: 'wall', wall, text: season[0] };
}

const lastDayOf = (year: number, month: number): WallDate => ({
  year,
  month,
  day: daysInMonth(year, month),
});

/** Null if the number isn’t a year. */
function yearIn(written: string, today: WallDate, date = ''): number | null {
  const year = written.length === 2 ? 2000 + Number(written) : Number(written);
  const ahead = IS_YEAR.test(date) ? YEARS_AHEAD : YEARS_SPOKEN_OF;
  return year >= today.year - YEARS_SPOKEN_OF && year <= today.year + ahead ? year : null;
}
