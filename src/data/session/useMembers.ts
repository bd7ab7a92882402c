import type { FamilyMember } from '@/contracts/members';
import { useSession } from './SessionProvider';

/** The family's members by their ids, in the family's order. */
export function useMembers(): Map<string, FamilyMember> {
  const { family } = useSession();
  return new Map(family?.members.map((member) => [member.id, member]));
}
