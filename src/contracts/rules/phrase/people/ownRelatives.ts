import { wholeWords } from '../language/words';
import type { Called } from './people';

/** «Моя мама», said by an adult, isn't the member whom the family calls «мама». */
const OWN_PARENTS = wholeWords('мо(?:я|ей|ю|й|его|ему|им|ем) (?:мам|пап|бабуш|дедуш)[а-я]*', 'g');

/** A grandmother's «сын» is her own, and not the boy whom the parents call so. */
const OWN_CHILDREN = wholeWords('(?:сын|доч)[а-я]*', 'g');

/** The phrase without the adult's own relatives, whom the family calls otherwise. */
export function withoutOwn(norm: string, { displayName, aliases }: Called): string {
  const others = norm.replace(OWN_PARENTS, ' ');
  const isGrandparent = [displayName, ...aliases].some((name) => /^(?:баб|дед)/i.test(name));
  return isGrandparent ? others.replace(OWN_CHILDREN, ' ') : others;
}
