import { normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';

const FILLERS = ['про', 'для', 'или', 'что', 'все'];

/** The share of the said words that a text contains, whatever their endings: 0 to 1. */
export function likeness(said: string, text: string): number {
  const stems = wordsOf(normalizePhrase(said))
    .filter((word) => word.length > 2 && !FILLERS.includes(word))
    .map((word) => word.slice(0, Math.max(3, word.length - 2)));
  const words = wordsOf(normalizePhrase(text));
  const held = stems.filter((stem) => words.some((word) => word.startsWith(stem)));
  return held.length && held.length / stems.length;
}

/**
 * The things that are most like what was said, in their order. `isExact`: they contain every word.
 */
export function mostLike<Thing>(said: string, things: Thing[], textOf: (thing: Thing) => string) {
  const shares = things.map((thing) => likeness(said, textOf(thing)));
  const best = Math.max(0, ...shares);
  return { found: things.filter((_, at) => best > 0 && shares[at] === best), isExact: best === 1 };
}
