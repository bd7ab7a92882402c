import { useQueryClient } from '@tanstack/react-query';
import type { MemberChangeResult } from '@/contracts/family';
import type { MemberRole } from '@/contracts/values';
import { isMissingError } from '../api/errors';
import { invalidateFamilyData, refreshKinds } from '../cache/familyData';
import { MEMBER_REQUESTS_KEY } from '../cache/keys';
import { useSession } from '../session/SessionProvider';

type ChangeOutcome = MemberChangeResult['status'];

/**
 * What an adult can change about another member. Each ends once the screens show its outcome.
 */
export function useMemberChanges(memberId: string) {
  const client = useQueryClient();
  const { changeMemberRole, removeMember, updateChildAliases } = useSession();

  const catchUp = async (outcome: ChangeOutcome) => {
    if (outcome === 'requested') {
      await refreshKinds(client, [MEMBER_REQUESTS_KEY]);
    } else {
      // Their tasks, stars and wishes have changed with them.
      void invalidateFamilyData(client);
    }
    return outcome;
  };

  // Removed on another phone, or here with an answer that was lost: no further try can succeed.
  const noticeGone = async (error: unknown) => {
    if (isMissingError(error)) await catchUp('applied');
    throw error;
  };

  return {
    changeRole: async (role: MemberRole) =>
      catchUp(await changeMemberRole(memberId, role).catch(noticeGone)),
    remove: async () => {
      const answer = await removeMember(memberId).catch(noticeGone);
      return catchUp(answer?.requested ? 'requested' : 'applied');
    },
    saveAliases: (aliases: string[]) => updateChildAliases(memberId, aliases).catch(noticeGone),
  };
}
