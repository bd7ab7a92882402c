import type { InviteCheckResult } from '@/contracts/auth';
import type { Family } from '@/contracts/members';

/**
 * Whether a code leads into this very family. The service tells the family's name, and many are
 * called «Наша семья»: only in one's own is the person one knows whom the code names.
 */
export function isOwnInvite(invite: InviteCheckResult, { name, members }: Family): boolean {
  const named = invite.kind === 'child' ? invite.memberName : invite.inviterName;
  const isKnown = members.some(({ displayName }) => displayName === named);
  return invite.familyName === name && (named === undefined || isKnown);
}
