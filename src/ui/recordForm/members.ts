import type { FamilyMember } from '@/contracts/members';

export type FormMember = Pick<FamilyMember, 'id' | 'displayName' | 'colorKey' | 'role'>;

/** By id, in the family's order. */
export type FormMembers = ReadonlyMap<string, FormMember>;
