import { anyOf } from './words';

const HOURS = [
  ['час', 'часу', 'часа'],
  ['два', 'двум', 'двух'],
  ['три', 'трем', 'трех'],
  ['четыре', 'четырем', 'четырех'],
  ['пять', 'пяти'],
  ['шесть', 'шести'],
  ['семь', 'семи'],
  ['восемь', 'восьми'],
  ['девять', 'девяти'],
  ['десять', 'десяти'],
  ['одиннадцать', 'одиннадцати'],
  ['двенадцать', 'двенадцати'],
  ['тринадцать', 'тринадцати'],
  ['четырнадцать', 'четырнадцати'],
  ['пятнадцать', 'пятнадцати'],
  ['шестнадцать', 'шестнадцати'],
  ['семнадцать', 'семнадцати'],
  ['восемнадцать', 'восемнадцати'],
  ['девятнадцать', 'девятнадцати'],
  ['двадцать', 'двадцати'],
  ['двадцать один'],
  ['двадцать два'],
  ['двадцать три'],
];

/** «в семь», «к двум», «с трёх»; «в час» is at one. */
const HOUR_WORDS = new Map(HOURS.flatMap((forms, at) => forms.map((word) => [word, at + 1])));

const MINUTE_WORDS = new Map([
  ['ноль ноль', 0],
  ['ноль пять', 5],
  ['десять', 10],
  ['пятнадцать', 15],
  ['двадцать', 20],
  ['двадцать пять', 25],
  ['тридцать', 30],
  ['тридцать пять', 35],
  ['сорок', 40],
  ['сорок пять', 45],
  ['пятьдесят', 50],
  ['пятьдесят пять', 55],
]);

// Reversed, or «двадцать» would match before «двадцать три» is tried.
const backwards = (words: ReadonlyMap<string, number>) => anyOf([...words.keys()].reverse());

/** A pattern for «18», «семь». */
export const HOUR = `(\\d{1,2}|${backwards(HOUR_WORDS)})`;
/** A pattern for «05», «тридцать». */
export const MINUTE = `([0-5]\\d|\\d(?=\\s*мин)|${backwards(MINUTE_WORDS)})`;

/** A pattern for «ч.», «часов». */
export const O_CLOCK = '\\s*(?:ч|час(?:а|ов|ам)?)(?![а-я])\\.?';
export const DAYPART = '(утра|дня|вечера|ночи)';

export const hourValue = (hour = ''): number => HOUR_WORDS.get(hour) ?? Number(hour);
export const minuteValue = (minute = ''): number => MINUTE_WORDS.get(minute) ?? Number(minute);
