import { consentNow, editProfile } from '../members/newMember';
import { adultsOf, isLastAdult, wasAdultBefore } from '../members/relatives';
import { heading, tell } from '../messages/chatBook';
import { usualOf, withOwnFields } from '../records/ownFields';
import { balanceOf } from '../rewards/stars';
import { Refusal } from '../store/refusal';
import type { EventRow, MemberRequestRow, MemberRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { endChildhood } from './endChildhood';

/** Removes a member from the family, with their sessions and what only they could see. */
export function removeMember(service: Service, member: MemberRow) {
  const { store } = service;
  if (member.profile.role === 'CHILD') endChildhood(service, member);
  else endAdulthood(service, member);
  store.removeOfMember(member.id);
  const withoutMember = (event: EventRow): EventRow => ({
    ...event,
    participantIds: event.participantIds.filter((id) => id !== member.id),
  });
  for (const event of store.events.ofFamily(member.familyId)) {
    if (event.visibility === 'PRIVATE' && event.authorId === member.id) {
      store.events.remove(event.id);
    } else {
      // A lesson for which they were replaced once would bring them back.
      store.events.put(withOwnFields(withoutMember(event), withoutMember(usualOf(event))));
    }
  }
  for (const table of [store.purchases, store.notes, store.memory]) {
    for (const row of table.ofFamily(member.familyId)) {
      if (row.visibility === 'PRIVATE' && row.authorMemberId === member.id) table.remove(row.id);
    }
  }
  store.members.remove(member.id);
}

/** Removes a member at another adult's request, and ends the invite with which they joined. */
export function dismissMember(service: Service, member: MemberRow) {
  const { codes, sessions } = service.store;
  if (member.inviteCode) codes.remove(member.inviteCode);
  const ended = sessions.where('memberId', member.id);
  removeMember(service, member);
  // Only the member's own phones are told why. A new sign-in learns no more than a stranger's.
  for (const session of ended) sessions.put({ ...session, endedByRemoval: true });
  // Wakes the member's long polls, so that their phones notice at once.
  service.chatBell.emit(member.id);
}

/**
 * Ends what only adults can have open: invites and codes that they gave out, devices that they
 * approved, and requests to change a member.
 */
function endAdulthood({ store }: Service, { id, familyId }: MemberRow) {
  for (const request of store.memberRequests.ofFamily(familyId)) {
    if ([request.requestedById, request.memberId].includes(id)) {
      store.memberRequests.remove(request.id);
    }
  }
  for (const code of store.codes.ofFamily(familyId)) {
    const isInvite = code.kind === 'family' && code.memberId === id;
    if (isInvite || code.issuedById === id) store.codes.remove(code.id);
  }
  for (const request of store.childJoins.where('approvedById', id)) {
    store.childJoins.remove(request.id);
  }
}

export function setRole(service: Service, member: MemberRow, role: 'ADULT' | 'CHILD') {
  if (role === 'CHILD' && isLastAdult(service, member)) {
    throw new Refusal(409, 'В семье должен остаться хотя бы один взрослый');
  }
  if (member.profile.role === role) return;

  const isChild = role === 'CHILD';
  if (isChild) endAdulthood(service, member);
  else endChildhood(service, member);
  // For a child, the adult who made the change consents. A new adult has yet to give their own
  // consent.
  const consent = isChild ? consentNow(service, true) : null;
  const adultSince = isChild ? undefined : service.now().toISOString();
  editProfile(service, { ...member, consent, adultSince, goalPrizeId: null }, { role });

  const profile = isChild ? 'детский профиль' : 'взрослый профиль';
  const announce = (to: MemberRow, news: string) =>
    tell(service, to, { kind: 'member_role', blocks: [heading(news)], buttons: [] });
  announce(member, `Теперь у тебя ${profile}`);
  for (const adult of adultsOf(service, member.familyId)) {
    if (adult.id !== member.id) announce(adult, `${member.profile.displayName}: теперь ${profile}`);
  }
}

/**
 * Tells the adults that a child's profile is deleted, and how many stars were in it. `by`: the adult
 * who removes the child. Without one, the child did it.
 */
export function tellChildLeaves(service: Service, child: MemberRow, by?: MemberRow) {
  const stars = balanceOf(service, child.id);
  const how = by ? `Кто убрал: ${by.profile.displayName}.` : 'Это сделали на телефоне ребёнка.';
  const text = stars > 0 ? `${how} Звёзд было: ${stars}.` : how;
  for (const adult of adultsOf(service, child.familyId)) {
    if (adult.id === by?.id) continue;
    tell(service, adult, {
      kind: 'member_change',
      blocks: [heading(`${child.profile.displayName}: профиль удалён`), { type: 'text', text }],
      buttons: [],
    });
  }
}

/**
 * Whether the member has to agree: adults do, unless the asker was an adult here before they came.
 */
export const mustAgree = (member: MemberRow, asker: MemberRow) =>
  member.profile.role === 'ADULT' && !wasAdultBefore(asker, member);

export function carryOut(service: Service, request: MemberRequestRow) {
  const member = service.store.members.get(request.memberId);
  service.store.memberRequests.remove(request.id);
  if (!member) return;
  if (request.kind === 'REMOVE') dismissMember(service, member);
  else setRole(service, member, 'CHILD');
}

/** Asks the member to agree, with a message in their chat. A repeated request changes nothing. */
export function askFor(
  service: Service,
  kind: MemberRequestRow['kind'],
  member: MemberRow,
  asker: MemberRow,
) {
  const { store, now } = service;
  const isAsked = store.memberRequests
    .where('memberId', member.id)
    .some((one) => one.kind === kind && one.requestedById === asker.id);
  if (isAsked) return;
  store.memberRequests.put({
    id: newId(),
    familyId: asker.familyId,
    kind,
    memberId: member.id,
    requestedById: asker.id,
    createdAt: now().toISOString(),
  });
  const wish = kind === 'REMOVE' ? 'убрать тебя из семьи' : 'сделать твой профиль детским';
  tell(service, member, {
    kind: 'member_change',
    blocks: [
      heading(`${asker.profile.displayName} просит ${wish}`),
      {
        type: 'text',
        text: 'Без твоего согласия ничего не изменится. Ответить можно на вкладке «Семья».',
      },
    ],
    buttons: [],
  });
}
