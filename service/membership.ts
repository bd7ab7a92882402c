/*
 * Takes members out of a family, changes their role, and asks them for their consent. A wish that
 * needs consent goes through askFor, which stores a request and writes to the member's chat. Once
 * it is granted, carryOut drops the request and passes the member on to removeMember or setRole.
 * mustAgree only compares the two members; it asks nobody.
 */
import { heading, tell } from './chatBook';
import { editProfile } from './newMember';
import { Refusal } from './refusal';
import { adultsOf } from './relatives';
import type { MemberRequestRow, MemberRow } from './rows';
import { newId } from './secrets';
import type { Service } from './service';

/** Takes a member out of the family, with the sessions and what only they could see. */
export function removeMember({ store }: Service, member: MemberRow) {
  store.removeOfMember(member.id);
  for (const request of store.memberRequests.where('requestedById', member.id)) {
    store.memberRequests.remove(request.id);
  }
  // Only the member's own private events go. Everybody else's events stay and merely lose the
  // member as a participant, and so do the member's own events that the family can see.
  for (const event of store.events.ofFamily(member.familyId)) {
    if (event.visibility === 'PRIVATE' && event.authorId === member.id) {
      store.events.remove(event.id);
    } else if (event.participantIds.includes(member.id)) {
      const participantIds = event.participantIds.filter((id) => id !== member.id);
      store.events.put({ ...event, participantIds });
    }
  }
  for (const table of [store.purchases, store.notes, store.memory]) {
    for (const row of table.ofFamily(member.familyId)) {
      if (row.visibility === 'PRIVATE' && row.authorMemberId === member.id) table.remove(row.id);
    }
  }
  store.members.remove(member.id);
}

export function setRole(service: Service, member: MemberRow, role: 'ADULT' | 'CHILD') {
  // With adults A and B this is false for both; with A alone it is true for A. It is also true for
  // an empty list, so a family without adults can't get a child by this route either.
  const isLastAdult = adultsOf(service, member.familyId).every((adult) => adult.id === member.id);
  if (role === 'CHILD' && isLastAdult) {
    throw new Refusal(409, 'В семье должен остаться хотя бы один взрослый');
  }
  // Setting the same role again writes nothing and sends no message.
  if (member.profile.role === role) return;
  editProfile(service, member, { role });
  const news =
    role === 'ADULT' ? 'Теперь у тебя взрослый профиль' : 'Теперь у тебя детский профиль';
  tell(service, member, { kind: 'member_role', blocks: [heading(news)], buttons: [] });
}

/** Whoever has been in the family longer is asked first. */
export const mustAgree = (member: MemberRow, asker: MemberRow) =>
  member.profile.role === 'ADULT' && member.joinedAt < asker.joinedAt;

export function carryOut(service: Service, request: MemberRequestRow) {
  const member = service.store.members.get(request.memberId);
  // Dropped before the member is looked up, so that a request about somebody who has already left
  // doesn't linger.
  service.store.memberRequests.remove(request.id);
  if (!member) return;
  if (request.kind === 'REMOVE') removeMember(service, member);
  else setRole(service, member, 'CHILD');
}

/** Asks the member themselves, who reads of it in the chat. Asking again adds nothing. */
export function askFor(
  service: Service,
  kind: MemberRequestRow['kind'],
  member: MemberRow,
  asker: MemberRow,
) {
  const { store, now } = service;
  // A request is a repeat only if kind, member and asker all match. The same wish from a second
  // asker is stored and told separately.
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
