import { wholeWords } from '../language/words';
import type { Called } from './people';

/** «Моя мама», said by an adult, isn't the member whom the family calls «мама». */
const OWN_PARENTS = wholeWords('мо(?:я|ей|ю|й|его|ему|им|ем) (?:мам|пап|бабуш|дедуш)[а-я]*', 'g');

/** A grandmother's «сын» is her own, and not the boy whom the parents call so. */
const OWN_CHILDREN = wholeWords('(?:сын|доч)[а-я]*', 'g');

/** The phrase without its author's own relatives, whom the family calls otherwise. */
export function withoutOwn(norm: string, author: Called | undefined): string {
  if (author?.role !== 'ADULT') return norm;
  const others = norm.replace(OWN_PARENTS, ' ');
  const names = [author.displayName, ...author.aliases];
  const isGrandparent = names.some((name) => /^(?:баб|дед)/i.test(name));
  return isGrandparent ? others.replace(OWN_CHILDREN, ' ') : others;
}
