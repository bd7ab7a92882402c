import type { FamilyMember } from '@/contracts/members';

/** An address that was never confirmed doesn't lead back into a lost account. */
export const accountNeedsAttention = ({
  email,
  emailVerified,
}: Pick<FamilyMember, 'email' | 'emailVerified'>): boolean => email !== null && !emailVerified;
