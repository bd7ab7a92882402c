import type { QueryClient } from '@tanstack/react-query';
import type { MeResponse } from '@/contracts/auth';
import type { Family, FamilyMember } from '@/contracts/members';
import { ME_KEY } from '../cache/keys';

/** Who is signed in, and their family. Null: nobody; as long as that isn't known, there is no data. */
export type Me = MeResponse | null;

export const ME = { queryKey: [ME_KEY] };

export function isSignedIn(client: QueryClient, memberId: string): boolean {
  return client.getQueryData<Me>(ME.queryKey) !== null && !isReplaced(client, memberId);
}

/** Whether somebody else has signed in since. */
export function isReplaced(client: QueryClient, memberId: string): boolean {
  const me = client.getQueryData<Me>(ME.queryKey);
  return Boolean(me) && me?.member.id !== memberId;
}

/** Cancels a fetch that is under way: its answer would be older than this. */
export function showMe(client: QueryClient, next: Me) {
  void client.cancelQueries(ME);
  client.setQueryData<Me>(ME.queryKey, next);
}

type News<Whole extends { id: string }> = Partial<Whole> & Pick<Whole, 'id'>;
type ChangeOfMe = (me: MeResponse) => MeResponse;

/** The signed-in member stands there twice: alone, and among the family. */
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

/** Somebody has come, or gone. */
export const withMembers =
  (change: (members: readonly FamilyMember[]) => FamilyMember[]): ChangeOfMe =>
  (me) =>
    withFamily({ members: change(me.family.members) })(me);
