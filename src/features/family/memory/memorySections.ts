import type { FamilyMember } from '@/contracts/members';
import type { MemoryItem } from '@/contracts/memory';

export const EVERYTHING = 'all';

type Members = readonly Pick<FamilyMember, 'id' | 'displayName'>[];

export type MemorySectionGroup = {
  /** «member:<id>», «family», «people», «places»: also the values of `/memory?filter=`. */
  key: string;
  title: string;
  /** The member whom the facts are about. */
  memberId?: string;
  items: MemoryItem[];
};

export type MemoryFilter = { key: string; label: string; count: number };

const SHARED_SECTIONS = [
  { key: 'family', title: 'Вся семья' },
  { key: 'people', title: 'Люди вокруг' },
  { key: 'places', title: 'Места' },
];

/** A fact about somebody who has left belongs to the whole family. */
function sectionOf({ kind, subjectMemberId }: MemoryItem, members: Members): string {
  if (kind === 'PERSON') return 'people';
  if (kind === 'PLACE') return 'places';
  return members.some(({ id }) => id === subjectMemberId) ? `member:${subjectMemberId}` : 'family';
}

/** The members in the family's order, then what they share. Empty sections are left out. */
export function memorySections(
  items: readonly MemoryItem[],
  members: Members,
  filter = EVERYTHING,
): MemorySectionGroup[] {
  const keys = items.map((item) => sectionOf(item, members));
  const own = members.map(({ id, displayName }) => ({
    key: `member:${id}`,
    title: displayName,
    memberId: id,
  }));
  return [...own, ...SHARED_SECTIONS]
    .filter(({ key }) => filter === EVERYTHING || key === filter)
    .map((section) => ({ ...section, items: items.filter((_, at) => keys[at] === section.key) }))
    .filter((section) => section.items.length > 0);
}

/** Empty if there is nothing to choose between. */
export function memoryFilters(items: readonly MemoryItem[], members: Members): MemoryFilter[] {
  const sections = memorySections(items, members);
  if (sections.length < 2) return [];
  return [
    { key: EVERYTHING, label: 'Всё', count: items.length },
    ...sections.map((one) => ({ key: one.key, label: one.title, count: one.items.length })),
  ];
}

/** Includes a member's people and places, which have sections of their own. */
export const memberMemory = (items: readonly MemoryItem[], memberId: string): MemoryItem[] =>
  items.filter(({ subjectMemberId }) => subjectMemberId === memberId);
