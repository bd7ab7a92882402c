import type { FamilyMember } from '../members';

/**
 * Whether a member may invite people and consent for a child. An adult may not while an unconfirmed
 * e-mail address is all that is known of them.
 */
export const isProvenAdult = (
  member:
    | Pick<FamilyMember, 'role' | 'email' | 'emailVerified' | 'messengerUserId'>
    | null
    | undefined,
): boolean =>
  member?.role === 'ADULT' &&
  (member.email === null || member.emailVerified || member.messengerUserId !== null);
