import { useQueryClient } from '@tanstack/react-query';
import type { MemberChangeResult } from '@/contracts/family';
import type { MemberRole } from '@/contracts/values';
import { invalidateFamilyData, refreshKinds } from '../cache/familyData';
import { MEMBER_REQUESTS_KEY } from '../cache/keys';
import { useSession } from '../session/SessionProvider';

export type ChangeOutcome = MemberChangeResult['status'];

/**
 * What an adult can change about another member. Each ends once the screens show its outcome; a
 * refresh that finds no connection doesn't undo what is done.
 */
export function useMemberChanges(memberId: string) {
  const client = useQueryClient();
  const { changeMemberRole, removeMember, updateChildAliases, refresh } = useSession();
  const refreshSession = () => refresh().catch(() => {});

  const catchUp = async (outcome: ChangeOutcome) => {
    if (outcome === 'requested') {
      await refreshKinds(client, [MEMBER_REQUESTS_KEY]);
    } else {
      // Their tasks, stars and wishes have changed with them.
      void invalidateFamilyData(client);
      await refreshSession();
    }
    return outcome;
  };

  return {
    changeRole: async (role: MemberRole) => catchUp(await changeMemberRole(memberId, role)),
    remove: async () => {
      const answer = await removeMember(memberId);
      return catchUp(answer?.requested ? 'requested' : 'applied');
    },
    saveAliases: async (aliases: string[]) => {
      await updateChildAliases(memberId, aliases);
      await refreshSession();
    },
  };
}
