import { type QueryClient, useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { Prize, RewardsOverview, UpdatePrizeRequest } from '@/contracts/rewards';
import { api } from '../api';
import { createSendOnce } from '../api/sendOnce';
import { refreshKinds } from '../cache/familyData';
import { REWARDS_KEY } from '../cache/keys';
import { useAskingScreen } from '../cache/onScreen';
import { ME, type Me } from '../session/me';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';
import { hasUnknownMember } from './rewardRules';

/** A child added on another phone has stars here before it has a name. */
function meetNewMembers(client: QueryClient, { balances }: RewardsOverview) {
  const members = client.getQueryData<Me>(ME.queryKey)?.family.members ?? [];
  if (hasUnknownMember(balances, members)) void client.refetchQueries(ME, { cancelRefetch: false });
}

/** Stars, prizes and wishes of the whole family. */
export function useRewards(enabled = true) {
  const { familyId, memberId } = useMe();

  return useQuery({
    queryKey: [REWARDS_KEY, familyId, memberId],
    queryFn: async ({ client }) => {
      const answer = await api.rewards(await requireToken());
      meetNewMembers(client, answer);
      return answer;
    },
    enabled: enabled && familyId !== '',
    meta: useAskingScreen(),
  });
}

/**
 * Refused or not: the stars may have moved, so they are counted anew. With `lastsUntilCounted` a
 * success is pending until then, for what the old count would offer once more.
 */
function useRewardsChange<Input>(
  send: (token: string, input: Input) => Promise<unknown>,
  { lastsUntilCounted = false } = {},
) {
  const client = useQueryClient();
  return useMutation({
    mutationFn: async (input: Input) => send(await requireToken(), input),
    onSettled: (_answer, error) => {
      const counted = refreshKinds(client, [REWARDS_KEY]);
      return lastsUntilCounted && !error ? counted : undefined;
    },
  });
}

/**
 * A change that must not happen twice, though its answer may get lost. `tracesOf` finds what such a
 * change leaves behind: one more of those than before means that it has arrived.
 */
function useRewardsChangeOnce<Input>(
  send: (token: string, input: Input) => Promise<unknown>,
  tracesOf: (overview: RewardsOverview, input: Input) => { id: string }[],
) {
  const client = useQueryClient();
  const { familyId, memberId } = useMe();
  const [sendOnce] = useState(createSendOnce<RewardsOverview | undefined>);

  return useRewardsChange((token, input: Input) => {
    const shown = client.getQueryState<RewardsOverview>([REWARDS_KEY, familyId, memberId]);
    return sendOnce(JSON.stringify(input), {
      // One that is yet to learn of the tap before would take that tap's trace for this one's.
      known: shown?.isInvalidated ? undefined : shown?.data,
      send: () => send(token, input),
      async look(before) {
        if (!before) return null;
        const old = new Set(tracesOf(before, input).map(({ id }) => id));
        return tracesOf(await api.rewards(token), input).find(({ id }) => !old.has(id)) ?? null;
      },
    });
  });
}

export const useCreatePrize = () =>
  useRewardsChangeOnce(api.createPrize, ({ prizes }, { title, price }) =>
    prizes.filter((prize) => prize.title === title && prize.price === price),
  );

export const useUpdatePrize = () =>
  useRewardsChange((token, { id, patch }: { id: string; patch: UpdatePrizeRequest }) =>
    api.updatePrize(token, id, patch),
  );

/** It leaves the shelf; what was granted stays in the history. */
export const useArchivePrize = () => useRewardsChange(api.archivePrize);

/** A child's wish. Asked for again, it is still one. */
export const useRequestPrize = () =>
  useRewardsChange(api.requestPrize, { lastsUntilCounted: true });

/** The same request from an adult, who names the child, hands the prize over. */
export const useGivePrize = () =>
  useRewardsChangeOnce(
    (token, { prize, memberId }: { prize: Prize; memberId: string }) =>
      api.requestPrize(token, { prizeId: prize.id, memberId }),
    ({ history }, { prize, memberId }) =>
      history.filter(
        (entry) =>
          entry.kind === 'PRIZE' && entry.memberId === memberId && entry.title === prize.title,
      ),
  );

export const useDecidePrize = (ends?: { lastsUntilCounted: boolean }) =>
  useRewardsChange(
    (token, { requestId, grant }: { requestId: string; grant: boolean }) =>
      api.decidePrize(token, requestId, { grant }),
    ends,
  );

export const useStarBonus = () =>
  useRewardsChangeOnce(api.starBonus, ({ history }, { memberId, delta }) =>
    history.filter(
      (entry) => entry.kind === 'BONUS' && entry.memberId === memberId && entry.delta === delta,
    ),
  );

/** Null lets go of the goal. */
export const useSetRewardGoal = () => useRewardsChange(api.setRewardGoal);
