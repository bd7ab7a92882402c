import { isProvenAdult } from '@/contracts/rules/isProvenAdult';
import { Refusal } from '../store/refusal';
import type { MemberRow } from '../store/rows';
import type { Service } from '../store/service';

// Who belongs to a member's family, and who may decide in it.

/** These paths contain the family's id. Members can only use that of their own family. */
export const FAMILY = '/calendar/families/:familyId';
export function ownFamily(me: MemberRow, part: (name: string) => string) {
  if (part('familyId') !== me.familyId) throw new Refusal(403, 'Это календарь другой семьи');
  return me.familyId;
}

export const adultsOf = ({ store }: Service, familyId: string) =>
  store.members.ofFamily(familyId).filter((member) => member.profile.role === 'ADULT');

/** Without the last adult, nobody could let people in or be responsible for the children. */
export const isLastAdult = (service: Service, member: MemberRow) =>
  member.profile.role === 'ADULT' && adultsOf(service, member.familyId).length === 1;

export const asAdult = (me: MemberRow, refusal = 'Это могут только взрослые') => {
  if (me.profile.role !== 'ADULT') throw new Refusal(403, refusal);
  return me;
};

/**
 * Anybody can type an e-mail address, so an unconfirmed one isn't enough to invite people or to
 * consent for a child.
 */
export function asProvenAdult(me: MemberRow, refusalForChild?: string) {
  if (isProvenAdult(asAdult(me, refusalForChild).profile)) return me;
  throw new Refusal(403, 'Сначала подтверди почту или привяжи мессенджер');
}

/**
 * Whether `one` has been an adult here since before `member` joined. Members who have been in the
 * family longer are protected from newcomers. A grown-up child counts as an adult only since the
 * change, because any newcomer could sign in to a child's profile and make it an adult's.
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

/**
 * Those of the ids that still belong to the family: a phone may name somebody who has left
 * meanwhile.
 */
export const relativesAmong = ({ store }: Service, me: MemberRow, ids: readonly string[]) =>
  ids.flatMap((id) => {
    const member = store.members.get(id);
    return member?.familyId === me.familyId ? [member] : [];
  });
