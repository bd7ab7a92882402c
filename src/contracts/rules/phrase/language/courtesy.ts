/*
 * Looks for a word of courtesy in the normalised phrase, then cuts it from the original along with
 * its commas.
 */
import { normalizePhrase, singleSpaced } from './words';

const PLEASE = '(?:пожал[а-я]{0,2}ста|пли+з|плз|пжл?)(?![а-яё])';
const SAID = new RegExp(`(?<![а-я])${PLEASE}`);
const WITH_COMMAS = new RegExp(`(?:\\s*,\\s*|\\s+|^)${PLEASE},?`, 'gi');

/** Removes «пожалуйста»: «Купи, пожалуйста, хлеб», «забери Мишу плиз». */
export function withoutPlease(phrase: string): string {
  if (!SAID.test(normalizePhrase(phrase))) return phrase;
  // «Плиз» alone would leave nothing, so it comes back unchanged.
  return singleSpaced(phrase.replace(WITH_COMMAS, ' ')).trim() || phrase;
}
