import type { FamilyMember } from '@/contracts/members';
import { isProvenAdult } from '@/contracts/rules/isProvenAdult';

/**
 * Whether deleting the family takes this adult's password, because nothing else proves it is them.
 */
export const needsPassword = (adult: FamilyMember) =>
  adult.emailLoginReady && !isProvenAdult(adult);
