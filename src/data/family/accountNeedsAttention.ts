import type { FamilyMember } from '@/contracts/members';

/** An e-mail address that was never confirmed can't be used to get back into the account. */
export const accountNeedsAttention = ({
  email,
  emailVerified,
}: Pick<FamilyMember, 'email' | 'emailVerified'>): boolean => email !== null && !emailVerified;
