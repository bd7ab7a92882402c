import { isProvenAdult } from '@/contracts/rules/isProvenAdult';
import { Refusal } from './refusal';
import type { MemberRow } from './rows';
import type { Service } from './service';

// Who belongs to a member's family, and who may decide in it.

/** The paths carry the family's id, and only one's own opens. */
export const FAMILY = '/calendar/families/:familyId';
export function ownFamily(me: MemberRow, part: (name: string) => string) {
  if (part('familyId') !== me.familyId) throw new Refusal(403, 'Это календарь другой семьи');
  return me.familyId;
}

export const adultsOf = ({ store }: Service, familyId: string) =>
  store.members.ofFamily(familyId).filter((member) => member.profile.role === 'ADULT');

/** Nobody else could let anybody in, or answer for the children. */
export const isLastAdult = (service: Service, member: MemberRow) =>
  member.profile.role === 'ADULT' && adultsOf(service, member.familyId).length === 1;

export const asAdult = (me: MemberRow, refusal = 'Это могут только взрослые') => {
  if (me.profile.role !== 'ADULT') throw new Refusal(403, refusal);
  return me;
};

/** Anybody can type an address: calling people in and consenting for a child take more than that. */
export function asProvenAdult(me: MemberRow, refusalForChild?: string) {
  if (isProvenAdult(asAdult(me, refusalForChild).profile)) return me;
  throw new Refusal(403, 'Сначала подтверди почту или привяжи мессенджер');
}

/**
 * Whoever has been in the family longer is asked, and guarded from newcomers. A child who has grown
 * up counts from then on: any newcomer can enter a child's profile, and make it an adult's.
 */
export const wasAdultBefore = (one: MemberRow, member: MemberRow) =>
  (one.adultSince ?? one.joinedAt) <= member.joinedAt;

export function relativeOf({ store }: Service, me: MemberRow, id: string): MemberRow {
  const other = store.members.get(id);
  if (other?.familyId !== me.familyId) throw new Refusal(404, 'Этого человека нет в семье');
  return other;
}

export function childOf(service: Service, me: MemberRow, id: string): MemberRow {
  const child = relativeOf(service, me, id);
  if (child.profile.role !== 'CHILD') throw new Refusal(400, 'Так можно только с ребёнком');
  return child;
}

/** Whom of these the family still has: a phone may name somebody who has left meanwhile. */
export const relativesAmong = ({ store }: Service, me: MemberRow, ids: readonly string[]) =>
  ids.flatMap((id) => {
    const member = store.members.get(id);
    return member?.familyId === me.familyId ? [member] : [];
  });
