/*
 * Words the memory for people: how much of it there is, and who told an item and when. A screen
 * gathers the members, the viewer, the time and the zone into one MemoryMetaContext, and
 * memoryMeta reads it for each item. The time comes in as `now`, so lines made with one context
 * agree on what today is.
 */
import type { FamilyMember } from '@/contracts/members';
import type { MemoryItem } from '@/contracts/memory';
import { capitalize } from '@/contracts/rules/capitalize';
import { pluralRu } from '@/contracts/rules/plural';
import { memberColorByKey } from '@/design/memberColors';
import { memberPalette } from '@/design/palettes';
import { relativeDayLabel } from '@/time/labels';

export const memoryCountLabel = (count: number) =>
  `${count} ${pluralRu(count, 'сведение', 'сведения', 'сведений')}`;

/** Under «Что Тамиро знает» on the Family tab. There is no count until the list is loaded. */
export function memoryHubSub(count?: number): string {
  if (count === undefined) return 'Привычки, люди, места';
  if (count === 0) return 'Скажи «запомни, что у Льва 34-й размер обуви» — Тамиро учтёт в ответах';
  return `${memoryCountLabel(count)} · привычки, люди, места`;
}

/** Who is looking, and when. */
export type MemoryMetaContext = {
  /**
   * Both maps are keyed by member id. Somebody who isn't among the `members` passed in has no
   * entry.
   */
  names: ReadonlyMap<string, string>;
  colors: ReadonlyMap<string, string>;
  selfId: string;
  now: Date;
  timeZone: string;
};

export const memoryMetaContext = (
  members: readonly Pick<FamilyMember, 'id' | 'displayName' | 'colorKey'>[],
  viewer: Pick<FamilyMember, 'id'>,
  now: Date,
  timeZone: string,
): MemoryMetaContext => ({
  names: new Map(members.map(({ id, displayName }) => [id, displayName])),
  colors: new Map(
    members.map(({ id, colorKey }) => [id, memberColorByKey(memberPalette, colorKey)]),
  ),
  selfId: viewer.id,
  now,
  timeZone,
});

/** «Ты · сегодня», «По календарю · вчера», «12 янв 2024» */
export function memoryMeta(item: MemoryItem, context: MemoryMetaContext): string {
  const who = toldBy(item, context);
  const when = relativeDayLabel(item.createdAt, context.now, context.timeZone);
  // The words of toldBy are lower case because the joined line is capitalized here: «ты · сегодня»
  // becomes «Ты · сегодня».
  return capitalize(who ? `${who} · ${when}` : when);
}

function toldBy({ source, authorMemberId }: MemoryItem, { names, selfId }: MemoryMetaContext) {
  // The source is checked before the author, so a calendar item is never credited to a member.
  if (source === 'CALENDAR') return 'по календарю';
  // With no author, or one who isn't in `names`, the result is undefined and memoryMeta shows the
  // day alone.
  if (!authorMemberId) return undefined;
  return authorMemberId === selfId ? 'ты' : names.get(authorMemberId);
}
