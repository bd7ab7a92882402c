/*
 * Rewrites short Russian dates, weekdays, times and durations as full words by a chain of
 * replacements, each working on the result of the one before. The order matters: dates are found
 * by the «· » before them, so the separators become commas last. Weekdays take their grammatical
 * case from the preposition in front of them, and durations take theirs from the number.
 */
import { capitalize } from '@/contracts/rules/capitalize';
import { MONTHS_GENITIVE } from '@/contracts/rules/formats';
import { type CountedForms, pluralRu } from '@/contracts/rules/plural';

/**
 * The position gives the month's number. «мая» only holds its place here: `MONTH` does not look
 * for it, as it is already a full word.
 */
const MONTHS = ['янв', 'фев', 'мар', 'апр', 'мая', 'июн', 'июл', 'авг', 'сен', 'окт', 'ноя', 'дек'];

const HOURS = ['час', 'часа', 'часов'] as const;
/** «через 21 минуту» */
const MINUTES = ['минуту', 'минуты', 'минут'] as const;

/** As in «среда», «в среду», «до среды» and «по средам». */
const WEEKDAYS: Record<string, readonly [is: string, on: string, until: string, every: string]> = {
  пн: ['понедельник', 'понедельник', 'понедельника', 'понедельникам'],
  вт: ['вторник', 'вторник', 'вторника', 'вторникам'],
  ср: ['среда', 'среду', 'среды', 'средам'],
  чт: ['четверг', 'четверг', 'четверга', 'четвергам'],
  пт: ['пятница', 'пятницу', 'пятницы', 'пятницам'],
  сб: ['суббота', 'субботу', 'субботы', 'субботам'],
  вс: ['воскресенье', 'воскресенье', 'воскресенья', 'воскресеньям'],
};

const DAY = 'пн|вт|ср|чт|пт|сб|вс';
/**
 * Lookarounds stand in for `\b`, which knows only Latin letters. A whole list is matched at once,
 * so one preposition governs all its days: «по вт и чт» becomes «по вторникам и четвергам».
 */
const DAYS = new RegExp(
  `(?<![а-яё])(?:(по|во?|на|до|от|со?) )?((?:${DAY})(?:(?:, | и )(?:${DAY}))*)(?![а-яё])`,
  'gi',
);
/**
 * Also takes the longer forms and a closing dot: «3 сент.» is cut to «сен», found at index 8, and
 * read as month 9.
 */
const MONTH = /(\d) (янв|февр?|мар|апр|июн|июл|авг|сент?|окт|нояб?|дек)(?:\.|(?![а-яё]))/g;
/**
 * Two digits, a dot and two digits count as a date only after one of these openings: «до 05.03»
 * becomes «до 5 марта».
 */
const DATE = /(до |с |· |», )(\d\d)\.(\d\d)(?![.\d])/g;
const LENGTH = /(\d+(?:,\d)?) (ч|мин)(?![а-яё])/g;
const TIMES = /(\d\d?:\d\d) ?– ?/g;
/** Most texts have nothing to spell out. */
const SHORT = new RegExp(`[·→–]|\\d\\.\\d|\\d\\s[а-я]|(?<![а-яё])(?:${DAY})(?![а-яё])`, 'i');

/**
 * Spells out what is abbreviated on the screen, for screen readers: «Пн, 28 дек · 13:00–14:00» is
 * «Понедельник, 28 декабря, с 13:00 до 14:00».
 */
export function aloud(written: string): string {
  // `SHORT` has no `g` flag, with which `test` would remember its position between calls. Its `\s`
  // also matches the no-break spaces that are replaced below.
  if (!SHORT.test(written)) return written;
  return written
    .replaceAll('\u00a0', ' ')
    .replace(/(\d) → /g, '$1 на ')
    .replace(DATE, (_, before, day, month) => `${before}${Number(day)} ${monthOf(Number(month))}`)
    .replace(MONTH, (_, day, month) => `${day} ${monthOf(MONTHS.indexOf(month.slice(0, 3)) + 1)}`)
    .replace(DAYS, (_, before: string | undefined, days: string) => {
      const form = formAfter(before?.toLowerCase());
      const named = days.replace(new RegExp(DAY, 'gi'), (day) => dayName(day, form));
      return before ? `${before} ${named}` : named;
    })
    .replace(TIMES, 'с $1 до ')
    .replace(LENGTH, (_, number, unit) => `${number} ${lengthWord(number, unit)}`)
    .replace(/ (?:·|→) /g, ', ');
}

const monthOf = (month: number) => MONTHS_GENITIVE[month - 1] ?? '';

/**
 * Returns the index into a `WEEKDAYS` entry: 0 without a preposition, 1 after «в», «во» and «на»,
 * 3 after «по», and 2 after the rest («до», «от», «с», «со»).
 */
function formAfter(before: string | undefined) {
  if (!before) return 0;
  if (before.startsWith('в') || before === 'на') return 1;
  return before === 'по' ? 3 : 2;
}

function dayName(short: string, form: 0 | 1 | 2 | 3) {
  const name = WEEKDAYS[short.toLowerCase()]?.[form] ?? short;
  // Keeps the case of the first letter, so «Пн» at the start of a text becomes «Понедельник».
  return short[0] === short[0]?.toLowerCase() ? name : capitalize(name);
}

function lengthWord(number: string, unit: string) {
  // A fraction takes the genitive singular: «1,5 ч» is «1,5 часа».
  if (number.includes(',')) return 'часа';
  const forms: CountedForms = unit === 'ч' ? HOURS : MINUTES;
  return pluralRu(Number(number), ...forms);
}
