import type { FamilyMember } from '@/contracts/members';

/** An adult who may invite: one whose address is confirmed, or who is known otherwise. */
export const isProvenAdult = (
  member:
    | Pick<FamilyMember, 'role' | 'email' | 'emailVerified' | 'messengerUserId'>
    | null
    | undefined,
): boolean =>
  member?.role === 'ADULT' &&
  (member.email === null || member.emailVerified || member.messengerUserId !== null);
