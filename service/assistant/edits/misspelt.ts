import { normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';
import type { OpenRecord } from './candidates';
import { kindIn } from './described';

const ORDERS =
  'перенеси перенесите отмени отмените удали удалите передвинь сдвинь вычеркни отметь'.split(' ');
/** «Отменили», «отменит» and «отменить» are spelt correctly, but aren't orders. */
const NO_ORDER = /(?:[исуы]ли|л[ао]?|л(?:ся|ась|ось|ись)|ть?|м)$/;
const BESIDE = 'завтрашний завтрашнюю завтрашнее сегодняшний сегодняшнюю сегодняшнее заметку'.split(
  ' ',
);
const SHORTEST = 5;

/** The Levenshtein distance: how many letters differ, are missing or are too many. */
function slipsBetween(one: string, other: string): number {
  let above = Array.from({ length: other.length + 1 }, (_, at) => at);
  for (const [row, letter] of [...one].entries()) {
    const line = [row + 1];
    for (const [at, its] of [...other].entries()) {
      const [left = 0, up = 0, before = 0] = [line[at], above[at + 1], above[at]];
      line.push(Math.min(left + 1, up + 1, before + (letter === its ? 0 : 1)));
    }
    above = line;
  }
  return above[other.length] ?? 0;
}

/** The most similar of these words, if it is similar enough. */
function nearest(typed: string, words: string[], slipsIn: (word: string) => number) {
  const allowed = typed.length > 6 ? 2 : 1;
  const slips = words.map(slipsIn);
  const fewest = Math.min(...slips);
  return fewest <= allowed ? words[slips.indexOf(fewest)] : undefined;
}

/** «Сабрания» and «собрание»: the ending may differ. */
function slipsInStem(typed: string, name: string): number {
  const length = Math.min(typed.length, name.length) - 1;
  if (length < SHORTEST || Math.abs(typed.length - name.length) > 2)
    return Number.POSITIVE_INFINITY;
  const inStem = slipsBetween(typed.slice(0, length), name.slice(0, length));
  return Math.min(inStem, slipsBetween(typed, name));
}

/**
 * «Отминити завтрешнее сабрание» → «отмените завтрашнее собрание». Words without a similar one stay
 * as they are.
 */
export function spelledAnew(text: string, open: OpenRecord[]): string {
  const names = open
    .flatMap(({ title }) => wordsOf(title))
    .filter((word) => word.length > SHORTEST);
  return text.replace(/[а-яё]{5,}/gi, (typed, at: number) => {
    const word = normalizePhrase(typed);
    // «Удали задание» isn't about «заказ».
    if (kindIn(word)) return typed;
    const isFirst = at === 0 && !NO_ORDER.test(word);
    const known = isFirst ? ORDERS : BESIDE;
    return (
      nearest(word, known, (one) => slipsBetween(word, one)) ??
      nearest(word, at > 0 ? names : [], (name) => slipsInStem(word, name)) ??
      typed
    );
  });
}
