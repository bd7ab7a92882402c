import { getZonedParts, type Instant, type WallDate, type ZonedParts } from '../../zonedTime';

/** What every matcher reads: the phrase, and the moment at which it is typed. */
export type PhraseContext = {
  /** Lower case, with «е» for every «ё». It has the phrase's length, so positions match. */
  norm: string;
  timeZone: string;
  now: Instant;
  nowParts: ZonedParts;
};

/** `staysInTitle`: the text says more than a card shows, as «с 1 по 14 июля» does. */
type Found = {
  text: string;
  staysInTitle?: boolean;
  /** «с 1 по 14 июля»: how many days it lasts. */
  lastsDays?: number;
};

export type DateMatch = ShiftMatch | WallMatch;

export type WallMatch = Found & {
  kind: 'wall';
  wall: WallDate;
  /** «1 сентября» names no year, so this is its next occurrence. */
  isNext?: boolean;
};

/** A day counted from today. */
export type ShiftMatch = Found & {
  kind: 'shift';
  days: number;
  /** «через 2 часа»: exactly this far from now. */
  exactMs?: number;
  /** A weekday phrase that names today. */
  today?: boolean;
  /** «на выходных», said on a Saturday, still means today. */
  keepsTodayUntimed?: boolean;
  /** How far each of the named weekdays is, in the order of the phrase. */
  listedDistances?: number[];
  /** The words for several weekdays: «в понедельник и среду». */
  weekdays?: string;
};

export type TimeMatch = Found & {
  hour: number;
  minute: number;
  /** «в 24:00» */
  nextDay?: boolean;
  /** «в 8»: in the morning, unless that is over. */
  mayBeEvening?: boolean;
  /** «вечером» names no hour: it is still ahead until this one. */
  lastHour?: number;
  /** «ночью в 2»: the night after the evening of the named day. */
  isNight?: boolean;
  /** «с 18 до 22» */
  durationMin?: number;
};

// A quick exit: most calls are for single words that are already normalised.
const PLAIN = /^[а-я\d ]*$/;

/** A cache of one, because a dozen matchers normalise the same phrase in a row. */
let latest = { phrase: '', norm: '' };

/**
 * The Turkish «İ» is replaced first: it is the only letter that becomes longer in lower case, and
 * would shift all positions after it.
 */
export function normalizePhrase(phrase: string): string {
  if (phrase === latest.phrase) return latest.norm;
  if (phrase === latest.norm || PLAIN.test(phrase)) return phrase;
  latest = { phrase, norm: phrase.replaceAll('İ', 'i').toLowerCase().replaceAll('ё', 'е') };
  return latest.norm;
}

/** Replaces every run of whitespace with one space. */
export const singleSpaced = (text: string): string => text.replace(/\s{2,}|[^\S ]/g, ' ');

/** The same, but line breaks stay: they separate the things on a list. */
export const singleBlanks = (text: string): string => text.replace(/[^\S\n]{2,}|[^\S \n]/g, ' ');

/** The runs of Russian and Latin letters, normalised. */
export const wordsOf = (phrase: string): string[] =>
  normalizePhrase(phrase).match(/[a-zа-я]+/g) ?? [];

/** The same for «Косте» and «Кости», «стрижку» and «стрижка». */
export const shortStem = (word: string): string => word.replace(/[аеоуыья]$/, '').slice(0, 4);

export const phraseContext = (phrase: string, now: Instant, timeZone: string): PhraseContext => ({
  norm: normalizePhrase(phrase),
  timeZone,
  now,
  nowParts: getZonedParts(now, timeZone),
});

/** A pattern for whole words: `\b` knows only Latin letters. */
export const wholeWords = (pattern: string, flags = ''): RegExp =>
  new RegExp(`(?<![а-я])(?:${pattern})(?![а-я])`, flags);

export function firstMatch(patterns: readonly RegExp[], norm: string): RegExpExecArray | null {
  for (const pattern of patterns) {
    const match = pattern.exec(norm);
    if (match) return match;
  }
  return null;
}

export const anyOf = (words: Iterable<string>): string => `(?:${[...words].join('|')})`;

export const EVERY_MORNING = 'кажд(?:ое)? утро|по утрам';
export const EVERY_EVENING = 'кажд(?:ый)? вечер|по вечерам';
export const MORNING = `утром|${EVERY_MORNING}`;
export const EVENING = `вечером|${EVERY_EVENING}`;

const UNITS = new Map([
  ['пару', 2],
  ['один', 1],
  ['одну', 1],
  ['одна', 1],
  ['два', 2],
  ['две', 2],
  ['три', 3],
  ['четыре', 4],
  ['пять', 5],
  ['шесть', 6],
  ['семь', 7],
  ['восемь', 8],
  ['девять', 9],
]);

const TEENS = new Map([
  ['десять', 10],
  ['одиннадцать', 11],
  ['двенадцать', 12],
  ['тринадцать', 13],
  ['четырнадцать', 14],
  ['пятнадцать', 15],
  ['шестнадцать', 16],
  ['семнадцать', 17],
  ['восемнадцать', 18],
  ['девятнадцать', 19],
]);

const TENS = new Map([
  ['двадцать', 20],
  ['тридцать', 30],
  ['сорок', 40],
  ['пятьдесят', 50],
]);

/** A pattern for «15», «двадцать пять», «пару». */
export const AMOUNT = `(?:\\d+|${anyOf(TENS.keys())}(?:\\s+${anyOf(UNITS.keys())})?|${anyOf(TEENS.keys())}|${anyOf(UNITS.keys())})`;

export const NUMBER_WORDS = new Map([...UNITS, ...TEENS, ...TENS]);

export function amountValue(amount: string): number {
  if (/^\d+$/.test(amount)) return Number(amount);
  return amount.split(/\s+/).reduce((sum, word) => sum + (NUMBER_WORDS.get(word) ?? 0), 0);
}

/** 0 is Sunday. */
export const WEEKDAY_WORDS: ReadonlyMap<string, number> = new Map(
  [
    [
      'воскресенье',
      'воскресенья',
      'воскресенью',
      'воскресеньям',
      'воскресение',
      'воскресения',
      'воскресению',
      'воскресениям',
      'вс',
      'вск',
      'вскр',
      'воскр',
    ],
    [
      'понедельник',
      'понедельника',
      'понедельнику',
      'понедельникам',
      'понедельники',
      'пн',
      'пнд',
      'пон',
      'понед',
      'понедел',
    ],
    ['вторник', 'вторника', 'вторнику', 'вторникам', 'вторники', 'вт', 'втр', 'вторн'],
    ['среда', 'среду', 'среды', 'среде', 'средам', 'ср', 'срд'],
    ['четверг', 'четверга', 'четвергу', 'четвергам', 'четверги', 'чт', 'чтв', 'четв'],
    ['пятница', 'пятницу', 'пятницы', 'пятнице', 'пятницам', 'пт', 'птн', 'пятн'],
    ['суббота', 'субботу', 'субботы', 'субботе', 'субботам', 'сб', 'сбт', 'суб', 'субб'],
  ].flatMap((words, weekday) => words.map((word) => [word, weekday] as const)),
);

/** «на следующей неделе», «в прошлую неделю», «след. неделя», «на той неделе» */
export const WEEK_QUALIFIER = wholeWords(
  '(?:(?:на|в)\\s+(?=след|прошл|т)|(?=след[а-я]*\\.?\\s+недел[яюе]))(след|прошл|т)(?:ующ(?:ая|ей|ую)|ой|у|ую|\\.)?\\s+недел(?:е|и|ю|я)',
);
