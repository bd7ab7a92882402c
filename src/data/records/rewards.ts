import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import type { RewardsOverview, UpdatePrizeRequest } from '@/contracts/rewards';
import { api } from '../api';
import { refreshKinds } from '../cache/familyData';
import { kidsPollInterval, NEW_CHILD_POLL_MS, REWARDS_KEY } from '../cache/keys';
import { useSession } from '../session/SessionProvider';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';
import { useSessionDropOn401 } from '../session/useSessionDropOn401';
import { hasUnknownMember } from './rewardRules';

let isCatchingUp = false;

/** A child added on another phone has stars here before it has a name. */
async function meetNewMembers(
  { balances }: Pick<RewardsOverview, 'balances'>,
  { family, refresh }: Pick<ReturnType<typeof useSession>, 'family' | 'refresh'>,
) {
  if (isCatchingUp || !hasUnknownMember(balances, family?.members ?? [])) return;
  isCatchingUp = true;
  await refresh().catch(() => {});
  isCatchingUp = false;
}

/** Stars, prizes and wishes of the whole family. */
export function useRewards(enabled = true) {
  const session = useSession();
  const { familyId, memberId } = useMe();

  const rewards = useQuery({
    queryKey: [REWARDS_KEY, familyId, memberId],
    queryFn: async (): Promise<RewardsOverview> => {
      const answer = await api.rewards(await requireToken());
      void meetNewMembers(answer, session);
      return { started: true, goals: [], prizeWins: [], ...answer };
    },
    enabled: enabled && familyId !== '',
    refetchInterval: kidsPollInterval(session.family) || NEW_CHILD_POLL_MS,
  });
  useSessionDropOn401(rewards.error);
  return rewards;
}

/** Refused or not: the stars may have moved, so they are counted anew. */
function useRewardsChange<Input>(send: (token: string, input: Input) => Promise<unknown>) {
  const client = useQueryClient();
  const change = useMutation({
    mutationFn: async (input: Input) => send(await requireToken(), input),
    onSettled: () => {
      void refreshKinds(client, [REWARDS_KEY]);
    },
  });
  useSessionDropOn401(change.error);
  return change;
}

export const useCreatePrize = () => useRewardsChange(api.createPrize);

export const useUpdatePrize = () =>
  useRewardsChange((token, { id, patch }: { id: string; patch: UpdatePrizeRequest }) =>
    api.updatePrize(token, id, patch),
  );

/** It leaves the shelf; what was granted stays in the history. */
export const useArchivePrize = () => useRewardsChange(api.archivePrize);

export const useRequestPrize = () => useRewardsChange(api.requestPrize);

export const useDecidePrize = () =>
  useRewardsChange((token, { requestId, grant }: { requestId: string; grant: boolean }) =>
    api.decidePrize(token, requestId, { grant }),
  );

export const useStarBonus = () => useRewardsChange(api.starBonus);

/** Null lets go of the goal. */
export const useSetRewardGoal = () => useRewardsChange(api.setRewardGoal);
