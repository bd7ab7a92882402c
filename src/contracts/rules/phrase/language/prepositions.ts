import type { NameCase } from './names';

const GOVERNED: ReadonlyMap<string, readonly NameCase[]> = new Map(
  (
    [
      ['в во', []],
      ['у до от из без для около после кроме вместо', ['genitive']],
      ['к ко по', ['dative']],
      ['с со', ['instrumental', 'genitive']],
      ['за над под перед между', ['instrumental', 'accusative']],
      ['про через', ['accusative']],
      ['на', ['accusative', 'prepositional']],
      ['о об обо при', ['prepositional']],
    ] satisfies [string, NameCase[]][]
  ).flatMap(([words, cases]) => words.split(' ').map((word) => [word, cases] as const)),
);

export const isPreposition = (word: string): boolean => GOVERNED.has(word);

/**
 * The cases that a person's name can have after a preposition. None after «в», because «в мае» and
 * «в свете» mean nobody.
 */
export const casesAfter = (preposition: string) => GOVERNED.get(preposition);
