import type { QueryClient } from '@tanstack/react-query';
import type { MeResponse } from '@/contracts/auth';
import type { Family, FamilyMember } from '@/contracts/members';
import { ME_KEY } from '../cache/keys';

/** The signed-in member with the family. Null: nobody is signed in. Undefined: not known yet. */
export type Me = MeResponse | null;

export const ME = { queryKey: [ME_KEY] };

export function isSignedIn(client: QueryClient, memberId: string): boolean {
  return client.getQueryData<Me>(ME.queryKey) !== null && !isReplaced(client, memberId);
}

/** Whether another member has signed in since. */
export function isReplaced(client: QueryClient, memberId: string): boolean {
  const me = client.getQueryData<Me>(ME.queryKey);
  return Boolean(me) && me?.member.id !== memberId;
}

/** Cancels a running fetch, whose response would be older. */
export function showMe(client: QueryClient, next: Me) {
  void client.cancelQueries(ME);
  client.setQueryData<Me>(ME.queryKey, next);
}

type News<Whole extends { id: string }> = Partial<Whole> & Pick<Whole, 'id'>;
type ChangeOfMe = (me: MeResponse) => MeResponse;

/** The signed-in member is stored twice: alone, and among the family's members. */
export const withMember =
  (news: News<FamilyMember>): ChangeOfMe =>
  ({ member, family }) => {
    const change = (one: FamilyMember) => (one.id === news.id ? { ...one, ...news } : one);
    return { member: change(member), family: { ...family, members: family.members.map(change) } };
  };

export const withSelf =
  (news: Partial<FamilyMember>): ChangeOfMe =>
  (me) =>
    withMember({ ...news, id: me.member.id })(me);

export const withFamily =
  (news: Partial<Family>): ChangeOfMe =>
  ({ member, family }) => ({ member, family: { ...family, ...news } });

/** For a member who has joined or left the family. */
export const withMembers =
  (change: (members: readonly FamilyMember[]) => FamilyMember[]): ChangeOfMe =>
  (me) =>
    withFamily({ members: change(me.family.members) })(me);
