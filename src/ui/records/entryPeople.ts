import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { memberColorByKey, memberColorOf } from '@/design/memberColors';
import { memberPalette } from '@/design/palettes';

export type EntryPerson = { id: string; name: string; color: string };

export type Members = ReadonlyMap<string, Pick<FamilyMember, 'displayName' | 'colorKey'>>;

type Entry = Pick<CalendarEntry, 'participantIds'>;

/** A record's participants, in its own order. Members who have left the family are omitted. */
export const entryPeople = ({ participantIds }: Entry, members: Members): EntryPerson[] =>
  participantIds.flatMap((id) => {
    const member = members.get(id);
    if (!member) return [];
    return {
      id,
      name: member.displayName,
      color: memberColorByKey(memberPalette, member.colorKey),
    };
  });

/** Everybody who is busy on a day, without duplicates. */
export function dayPeople(entries: readonly Entry[], members: Members): EntryPerson[] {
  const everybody = new Set(entries.flatMap(({ participantIds }) => participantIds));
  return entryPeople({ participantIds: [...everybody] }, members);
}

/** One colour for each participant; a neutral one for somebody who has left. */
export const entryColors = ({ participantIds }: Entry, members: Members, fallback: string) =>
  participantIds.length === 0
    ? [fallback]
    : participantIds.map((id) => memberColorOf(memberPalette, members, id));

export const entryColor = (entry: Entry, members: Members, fallback: string): string =>
  entryColors(entry, members, fallback)[0] ?? fallback;
