import type { InviteCheckResult } from '@/contracts/auth';
import type { Family } from '@/contracts/members';

/**
 * Whether an invite is for the member's current family. The service only tells the family's name,
 * and many are called «Наша семья», so the person named by the invite must be a member, too. Null
 * if that person is the member themselves: a founder who has joined another family is in both.
 */
export function isOwnInvite(
  invite: InviteCheckResult,
  { name, members }: Pick<Family, 'name' | 'members'>,
  ownName: string,
): boolean | null {
  const named = invite.kind === 'child' ? invite.memberName : invite.inviterName;
  const isKnown = members.some(({ displayName }) => displayName === named);
  if (invite.familyName !== name) return false;
  if (invite.kind === 'child' && named === ownName) return null;
  return named === undefined || isKnown;
}
