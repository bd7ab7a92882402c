const VOWEL = '[аеёиоуыэюя]';
const OTHER = '[бвгджзйклмнпрстфхцчшщъь]';
/** No line begins with «ь», «ъ» or «й». */
const OPENING = '[бвгджзклмнпрстфхцчшщ]';

/** Between two syllables, with at least two letters on both sides. */
const BORDER = new RegExp(
  [
    `(?<=[а-яё][йъ])(?=[а-яё]{2})`,
    `(?<=[а-яё]ь)(?=${OPENING}[а-яё])`,
    `(?<=[а-яё]${VOWEL})(?=${VOWEL}[а-яё])`,
    `(?<=${VOWEL}${OTHER}|${OTHER}${VOWEL})(?=${OPENING}${VOWEL})`,
    `(?<=${VOWEL}${OTHER})(?=${OPENING}${OTHER}${VOWEL})`,
  ].join('|'),
  'gi',
);

/** `fitting`: words with no more letters than this always fit on a line. */
export const softHyphens = (text: string, fitting: number) =>
  text.replace(/[а-яё]+/gi, (word) =>
    word.length > fitting ? word.replace(BORDER, '\u00AD') : word,
  );

/** In letters: a row has room for «Константиновна» on its next line, a tile hasn't. */
const FITTING = { row: 16, tile: 12 };

/**
 * For a `Text` in a narrow column: «Электросамокат» is divided as «Электро-/самокат», not in the
 * middle of a syllable and without a hyphen. Android hyphenates only on request, and slowly.
 * `column`: by its name, or by how many letters fit on a line.
 */
export function dividable(text: string, column: keyof typeof FITTING | number) {
  const children = softHyphens(text, typeof column === 'number' ? column : FITTING[column]);
  return { children, android_hyphenationFrequency: children === text ? 'none' : 'normal' } as const;
}
