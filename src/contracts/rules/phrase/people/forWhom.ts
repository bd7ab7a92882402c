/*
 * Tells from a single word whether something is meant for a person, by a fixed list of relatives
 * and then by the forms of the family's own names and aliases.
 */
import { formsOf } from '../language/names';
import { normalizePhrase } from '../language/words';
import type { Called } from './people';

/**
 * Whole words are compared, so each entry must already be in the dative: «маме» matches, «мама»
 * doesn't.
 */
const RELATIVES = new Set(
  (
    'маме мамочке мамке папе папочке бабушке бабуле дедушке деду дедуле сыну дочке дочери мужу жене ' +
    'брату братику сестре сестренке внуку внучке внукам внучкам детям ребенку малышу ребятам ' +
    'мальчикам девочкам родителям теще тестю свекрови свекру тете дяде племяннику племяннице всем'
  ).split(' '),
);

export const PETS = 'коту котам кошке собаке псу щенку котенку хомяку попугаю'.split(' ');

/** Whether the word is a relative or a member in the dative: «маме», «внукам», «Лёве». */
export function isForSomebody(word: string, family: readonly Called[]): boolean {
  const norm = normalizePhrase(word);
  // One form can serve several cases, so it is enough that the dative is among them.
  return (
    RELATIVES.has(norm) ||
    family.some(({ displayName, aliases }) =>
      [displayName, ...aliases].some((name) => formsOf(name).get(norm)?.includes('dative')),
    )
  );
}
