import { wordsOf } from '@/contracts/rules/phrase/language/words';
import { isSameWord } from './sameWord';

const FILLERS = ['про', 'для', 'или', 'что', 'все'];

/** «Учительницу» and «учитель», but not «стоит» and «стоматолог» */
const isAlike = (word: string, its: string) =>
  isSameWord(word, its) || (word.length > 6 && its.startsWith(word.slice(0, -2)));

/** The share of the said words that a text contains, whatever their endings: 0 to 1. */
export function likeness(said: string, text: string): number {
  const asked = wordsOf(said).filter((word) => word.length > 2 && !FILLERS.includes(word));
  const words = wordsOf(text);
  const held = asked.filter((word) => words.some((its) => isAlike(word, its)));
  return held.length && held.length / asked.length;
}

/**
 * The things that are most like what was said, in their order. `isExact`: they contain every word.
 */
export function mostLike<Thing>(said: string, things: Thing[], textOf: (thing: Thing) => string) {
  const shares = things.map((thing) => likeness(said, textOf(thing)));
  const best = Math.max(0, ...shares);
  return { found: things.filter((_, at) => best > 0 && shares[at] === best), isExact: best === 1 };
}
