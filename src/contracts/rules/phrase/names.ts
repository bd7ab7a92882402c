import { normalizePhrase } from './words';

const SHORTEST_STEM = 2;

const OPEN_END = /[аяйьоеиы]$/;
const OPEN_ENDINGS = ['а', 'я', 'у', 'ю', 'е', 'ы', 'и', 'ой', 'ей', 'ою', 'ею'];
const SOFT_END = /[йь]$/;
const HARD_ENDINGS = ['а', 'у', 'е', 'ом'];

const FLEETING_VOWEL = /[ео](?=[а-я]$)/;
// Only before these two does it leave a soft sign: otherwise Ольга would be a case of Олег.
const SOFTENING_VOWEL = /е(?=[вк]$)/;

/** Whether one of a phrase's words (`wordsOf`) is this name, in any case. */
export function isNamed(name: string, words: ReadonlySet<string>): boolean {
  return formsOf(name).some((word) => words.has(word));
}

// The same few names are looked for at every keystroke.
const known = new Map<string, string[]>();

function formsOf(name: string): string[] {
  let forms = known.get(name);
  if (!forms) {
    const plain = normalizePhrase(name.trim());
    forms = [plain, ...casesOf(plain)];
    known.set(name, forms);
  }
  return forms;
}

/** Ася: «асю», «асей». Игорь: «игорем». Павел: «павла». Лев: «льва», and «леву» too. */
function casesOf(name: string): string[] {
  if (OPEN_END.test(name)) {
    const endings = SOFT_END.test(name) ? [...OPEN_ENDINGS, 'ем'] : OPEN_ENDINGS;
    return withEndings(name.slice(0, -1), endings);
  }
  const stems = [name, name.replace(FLEETING_VOWEL, ''), name.replace(SOFTENING_VOWEL, 'ь')];
  return stems.flatMap((stem) => withEndings(stem, HARD_ENDINGS));
}

const withEndings = (stem: string, endings: string[]): string[] =>
  stem.length < SHORTEST_STEM ? [] : endings.map((ending) => stem + ending);
