import type { FamilyMember } from '@/contracts/members';
import { isProvenAdult } from '@/contracts/rules/isProvenAdult';

/** Deleting the family takes a password if nothing else proves that it is really this adult. */
export const needsPassword = (adult: FamilyMember) =>
  adult.emailLoginReady && !isProvenAdult(adult);
