import { cleanInviteAlias } from '@/contracts/inviteAlias';
import { INVITE_ROLE_ALIASES, INVITE_ROLES, type InviteRole } from '@/contracts/inviteRoles';
import { capitalize } from '@/contracts/rules/capitalize';
import { isSameName, nameKey } from '@/contracts/rules/nameKey';

/** A word by which the family calls a member. The assistant recognises people by these words. */
export type AliasSuggestion = { word: string; label: string };

export const MAX_ALIASES = 20;

const suggest = (word: string): AliasSuggestion => ({ word, label: capitalize(word) });

export const ADULT_ALIASES = Object.values(INVITE_ROLE_ALIASES).map(suggest);
export const CHILD_ALIASES = ['сын', 'дочка', 'внук', 'внучка'].map(suggest);

/** «мама, Лена, , мамуля» → ['мама', 'Лена', 'мамуля'] */
export const parseAliases = (text: string): string[] =>
  text
    .split(',')
    .map((alias) => alias.trim())
    .filter(Boolean)
    .slice(0, MAX_ALIASES);

/** ['Тётя', 'тётя', ' ', '«няня»'] → ['Тётя', 'няня'] */
export function cleanAliases(list: readonly string[]): string[] {
  const kept = new Map<string, string>();
  for (const alias of list.map(cleanInviteAlias)) {
    const key = nameKey(alias);
    if (alias && !kept.has(key)) kept.set(key, alias);
  }
  return [...kept.values()].slice(0, MAX_ALIASES);
}

/**
 * Removes a word that is in the list, and adds any other; with `single` it replaces the rest. The
 * other words stay unchanged: those from the messenger may be longer than ours.
 */
export function toggleAlias(list: readonly string[], word: string, single: boolean): string[] {
  const others = list.filter((alias) => !isSameName(alias, word));
  if (others.length < list.length) return others;
  return single ? [word] : [...list, word].slice(0, MAX_ALIASES);
}

/** «Мама» → 'mom'; the family's own words have no role. */
export const inviteRoleOfAlias = (alias: string): InviteRole | null =>
  INVITE_ROLES.find((role) => isSameName(INVITE_ROLE_ALIASES[role], alias)) ?? null;
