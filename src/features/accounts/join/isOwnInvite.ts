import type { InviteCheckResult } from '@/contracts/auth';
import type { Family } from '@/contracts/members';

/**
 * Whether a code leads into this very family. The service tells the family's name, and many are
 * called «Наша семья»: only in one's own is the person one knows whom the code names. If that is
 * oneself, nobody can tell (null): somebody who has founded one family and joined another is in both.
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
