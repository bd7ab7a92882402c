import type { FamilyMember } from '@/contracts/members';
import { isProvenAdult } from '@/contracts/rules/isProvenAdult';

/** Nothing but the password shows yet that it is really this adult who ends the family. */
export const needsPassword = (adult: FamilyMember) =>
  adult.emailLoginReady && !isProvenAdult(adult);
