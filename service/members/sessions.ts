import { REMOVED_FROM_FAMILY, SESSION_ENDED_BY_PASSWORD } from '@/contracts/accountConstants';
import { Refusal } from '../store/refusal';
import type { MemberRow, SessionRow } from '../store/rows';
import { hashToken, newToken } from '../store/secrets';
import type { Service } from '../store/service';
import { endWaysIn } from './codes';
import { familyRecord } from './familyRecord';

export type SignedIn = { me: MemberRow; session: SessionRow };

/** Opens a session. Every kind of sign-in returns this. */
export function signIn(service: Service, memberId: string) {
  const { store, now } = service;
  const member = store.members.get(memberId);
  if (!member) throw new Refusal(401, 'Этого профиля уже нет');

  store.joins.removeOfMember(memberId);
  const token = newToken();
  store.sessions.put({
    id: hashToken(token),
    familyId: member.familyId,
    memberId,
    createdAt: now().toISOString(),
    endedByPassword: false,
  });
  return { token, ...whoIs(service, member) };
}

export function whoIs(service: Service, member: MemberRow) {
  return { member: member.profile, family: familyRecord(service.store, member.familyId) };
}

/** The member who sends the request, and their session. */
export function readSession({ store }: Service, authorization: string | undefined): SignedIn {
  const token = authorization?.replace(/^Bearer /, '');
  const session = token ? store.sessions.get(hashToken(token)) : undefined;
  if (session?.endedByPassword) throw new Refusal(401, SESSION_ENDED_BY_PASSWORD);
  if (session?.endedByRemoval) throw new Refusal(401, REMOVED_FROM_FAMILY);

  const me = session && store.members.get(session.memberId);
  if (!me) throw new Refusal(401, 'Сессия истекла, войди заново');
  return { me, session };
}

/** Signs the member out on other devices, which show the reason. */
export function endOtherSessions(service: Service, memberId: string, keptId: string | null) {
  for (const session of service.store.sessions.where('memberId', memberId)) {
    if (session.id !== keptId) service.store.sessions.put({ ...session, endedByPassword: true });
  }
  endWaysIn(service, memberId);
  // Wakes the member's long polls, so that those devices notice at once.
  service.chatBell.emit(memberId);
}
