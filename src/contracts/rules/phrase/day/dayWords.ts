/*
 * Builds the pattern sources for days and months that the date matchers put into their own
 * expressions, and turns the words so matched back into numbers. A day may be in digits or spoken;
 * the spoken one is summed word by word.
 */
import { MONTHS_GENITIVE } from '../../formats';
import { anyOf, NUMBER_WORDS } from '../language/words';

const MONTHS_SHORT = [
  'янв',
  'февр?',
  'мар',
  'апр',
  'май',
  'июн',
  'июл',
  'авг',
  'сент?(?:яб)?',
  'окт(?:яб|б)?',
  'ноя(?:бр|б)?',
  'дек(?:аб)?',
];

/** A pattern for «марта», «мар.» */
export const MONTH = `(?:${anyOf(MONTHS_GENITIVE)}|${anyOf(MONTHS_SHORT)}\\.?)(?![а-я])`;

/**
 * Three letters are enough to tell the months apart: «сент.» becomes «сен», which begins
 * «сентября», so 9. An unknown name gives 0, but an empty one gives 1, as any string starts with
 * it.
 */
export const monthNumber = (name = ''): number =>
  MONTHS_GENITIVE.findIndex((month) => month.startsWith(name.slice(0, 3))) + 1;

/**
 * The position is the value, less one, so the order must stay.
 */
const ORDINALS = [
  'перв',
  'втор',
  'треть',
  'четверт',
  'пят',
  'шест',
  'седьм',
  'восьм',
  'девят',
  'десят',
  'одиннадцат',
  'двенадцат',
  'тринадцат',
  'четырнадцат',
  'пятнадцат',
  'шестнадцат',
  'семнадцат',
  'восемнадцат',
  'девятнадцат',
  'двадцат',
];
const ENDING = '(?:[ое]го|[ое]му|о?е)';

const FIRST_NINE = anyOf(ORDINALS.slice(0, 9));

/** A pattern for «девятого», «двадцать третьему», but not the whole of «тридцать двадцатого». */
export const SPOKEN_DAY = `(?:(?:двадцать|тридцать)\\s+(?=${FIRST_NINE}${ENDING}))?(?:${anyOf(ORDINALS)}|тридцат)${ENDING}(?![а-я])`;

/** A pattern for «9», «9-го», «9ого», «9е», «девятого». */
export const DAY = `(?:\\d{1,2}(?:\\s*-?\\s*(?:о?го|о?му|о?е)(?![а-я]))?|${SPOKEN_DAY})`;

export function dayValue(day = ''): number {
  const digits = /^\d+/.exec(day);
  if (digits) return Number(digits[0]);
  return day
    .split(/\s+/)
    .reduce((sum, word) => sum + (NUMBER_WORDS.get(word) ?? ordinalValue(word)), 0);
}

function ordinalValue(word: string): number {
  const stem = word.replace(new RegExp(`${ENDING}$`), '');
  // «третьего» loses «его» and is 3. An unknown stem gives 0 and adds nothing to the sum.
  return stem === 'тридцат' ? 30 : ORDINALS.indexOf(stem) + 1;
}
