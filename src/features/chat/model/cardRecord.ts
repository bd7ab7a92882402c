import type { CardRecord } from '@/contracts/chat/cards';
import type { FamilyMember } from '@/contracts/members';
import { formatTime } from '@/contracts/rules/formats';
import { nameKey } from '@/contracts/rules/nameKey';
import { needsYear } from '@/contracts/rules/needsYear';
import { zoneToTell } from '@/contracts/rules/timezone';
import type { Instant } from '@/contracts/rules/zonedTime';
import { weekdayDateLabel } from '@/time/labels';
import { dayKeyOfInstant, wallOfInstant } from '@/time/wallDate';

/**
 * The members that a record names, in its order. Unknown people are left out. Names count only if
 * the service hasn't sent ids, because two members can have the same name.
 */
export function recordMembers<Member extends Pick<FamilyMember, 'id' | 'displayName'>>(
  { participants, participantIds }: Pick<CardRecord, 'participants' | 'participantIds'>,
  members: Iterable<Member>,
): Member[] {
  const family = [...members];
  if (participantIds.length > 0) {
    const byId = new Map(family.map((member) => [member.id, member]));
    return participantIds.flatMap((id) => byId.get(id) ?? []);
  }
  const byName = new Map(family.map((member) => [nameKey(member.displayName), member]));
  return participants.flatMap((name) => byName.get(nameKey(name)) ?? []);
}

type Start = Pick<CardRecord, 'startsAt' | 'hasExplicitTime'>;

/** «Пт, 7 марта» or «Вт, 5 января 2027», and «09:00» */
export function recordWhenParts(
  { startsAt, hasExplicitTime }: Start,
  timezone: string,
  now: Instant,
  here: string,
): { day: string; time: string | null } | null {
  if (startsAt === null) return null;
  const timeZone = zoneToTell(hasExplicitTime, timezone, here);
  const day = wallOfInstant(startsAt, { timeZone });
  const isYearTold = needsYear(day, wallOfInstant(now, { timeZone }));
  return {
    day: weekdayDateLabel(day, isYearTold ? null : day.year),
    time: hasExplicitTime ? formatTime(startsAt, timeZone) : null,
  };
}

/** The value for `/calendar?day=`. */
export const recordDayParam = (
  { startsAt, hasExplicitTime }: Start,
  timezone: string,
  here: string,
) =>
  startsAt && dayKeyOfInstant(startsAt, { timeZone: zoneToTell(hasExplicitTime, timezone, here) });
