import type { FamilyMember } from '../members';

/** Who may invite and consent for a child: the address is confirmed, or they are known otherwise. */
export const isProvenAdult = (
  member:
    | Pick<FamilyMember, 'role' | 'email' | 'emailVerified' | 'messengerUserId'>
    | null
    | undefined,
): boolean =>
  member?.role === 'ADULT' &&
  (member.email === null || member.emailVerified || member.messengerUserId !== null);
