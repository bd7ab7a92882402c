import {
  type QueryClient,
  useMutationState,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';
import type {
  CreatePrizeRequest,
  Prize,
  RewardsOverview,
  SetGoalRequest,
  StarBonusRequest,
  UpdatePrizeRequest,
} from '@/contracts/rewards';
import { api } from '../api';
import { requireToken } from '../api/tokenStore';
import { REWARDS_KEY } from '../cache/keys';
import { queryKeyOf } from '../cache/kinds';
import { useCurrentScreen } from '../cache/onScreen';
import { holds, type Requester } from '../cache/sendOnce';
import { markPrizeAsked } from '../hints/store';
import { ME, type Me } from '../session/me';
import { useMe } from '../session/useMe';
import { useChange } from '../sync/useChange';
import { goalPrize, hasUnknownMember, withGoal } from './rewardRules';
import { whetherUnlisted } from './whetherGone';

/** A child added on another phone may have stars here before the family was refetched. */
function meetNewMembers(client: QueryClient, { balances }: RewardsOverview) {
  const members = client.getQueryData<Me>(ME.queryKey)?.family.members ?? [];
  if (hasUnknownMember(balances, members)) void client.refetchQueries(ME, { cancelRefetch: false });
}

const CHOOSING_GOAL = 'choosing a goal';

/** The whole family's stars, prizes and requests. A newly chosen goal is shown at once. */
export function useRewards(enabled = true) {
  const me = useMe();
  const chosen = useMutationState({
    filters: { mutationKey: [CHOOSING_GOAL], status: 'pending' },
    select: ({ state }) => state.variables as SetGoalRequest,
  });

  return useQuery({
    queryKey: queryKeyOf(REWARDS_KEY, me),
    queryFn: async ({ client }) => {
      const answer = await api.rewards(await requireToken());
      meetNewMembers(client, answer);
      return answer;
    },
    select: (overview) => chosen.reduce((shown, goal) => withGoal(shown, goal, me), overview),
    enabled: enabled && me.familyId !== '',
    meta: useCurrentScreen(),
  });
}

// Refetched even after a failure, since the number of stars may have changed all the same.
const COUNTED = { refresh: [REWARDS_KEY] } as const;

/** Stays pending until the stars are refetched: the stale number would offer the action again. */
const PAID = { ...COUNTED, lasts: true } as const;

/** Where to find the result of a lost request: among the prizes or in the history. */
const IN_REWARDS = {
  kind: REWARDS_KEY,
  fetch: ({ token }: Requester) => api.rewards(token),
} as const;

export const useCreatePrize = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, prize: CreatePrizeRequest): Promise<unknown> => api.createPrize(token, prize),
    once: {
      ...IN_REWARDS,
      subjectOf: ({ title }) => title,
      tracesOf: ({ prizes }, { title }) => prizes.filter((prize) => prize.title === title),
      update: ({ token }, { id }, prize) => api.updatePrize(token, id, prize),
    },
    unsaved: 'Приз не сохранился',
  });

export const useUpdatePrize = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, { id, patch }: { id: string; patch: UpdatePrizeRequest }): Promise<unknown> =>
      api.updatePrize(token, id, patch),
    look: async ({ token }, { id, patch }) =>
      (await api.rewards(token)).prizes.find((prize) => prize.id === id && holds(prize, patch)),
    unsaved: 'Приз не изменился',
  });

/** Removes a prize from the list. Those already granted stay in the history. */
export const useArchivePrize = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, id: string) => api.archivePrize(token, id),
    look: async ({ token }, id) => whetherUnlisted((await api.rewards(token)).prizes, id),
    unsaved: 'Приз не удалился',
  });

/** A child asks for a prize. */
export function useRequestPrize() {
  const { memberId } = useMe();
  return useChange({
    ...PAID,
    send: ({ token }, prizeId: string): Promise<unknown> => api.requestPrize(token, { prizeId }),
    look: async ({ token }, prizeId) =>
      (await api.rewards(token)).requests.find(
        (wish) => wish.prizeId === prizeId && wish.memberId === memberId,
      ),
    after: markPrizeAsked,
    unsaved: 'Просьба не отправилась',
  });
}

/** An adult grants a prize: the same request, but with the child's id. */
export const useGivePrize = () =>
  useChange({
    ...PAID,
    send: ({ token }, { prize, memberId }: { prize: Prize; memberId: string }): Promise<unknown> =>
      api.requestPrize(token, { prizeId: prize.id, memberId }),
    once: {
      ...IN_REWARDS,
      repeats: true,
      subjectOf: ({ prize, memberId }) => `${memberId} ${prize.id}`,
      tracesOf: ({ history }, { prize, memberId }) =>
        history.filter(
          (entry) =>
            entry.kind === 'PRIZE' && entry.memberId === memberId && entry.title === prize.title,
        ),
    },
    unsaved: 'Приз не выдан',
  });

export const useDecidePrize = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, { requestId, grant }: { requestId: string; grant: boolean }) =>
      api.decidePrize(token, requestId, { grant }),
    look: async ({ token }, { requestId }) =>
      whetherUnlisted((await api.rewards(token)).requests, requestId),
    unsaved: 'Ответ не засчитан',
  });

export const useStarBonus = () =>
  useChange({
    ...PAID,
    send: ({ token }, bonus: StarBonusRequest): Promise<unknown> => api.starBonus(token, bonus),
    once: {
      ...IN_REWARDS,
      repeats: true,
      tracesOf: ({ history }, { memberId, delta }) =>
        history.filter(
          (entry) => entry.kind === 'BONUS' && entry.memberId === memberId && entry.delta === delta,
        ),
    },
    unsaved: ({ delta }) => (delta > 0 ? 'Бонус не сохранился' : 'Штраф не сохранился'),
  });

/** Null removes the goal. */
export function useSetRewardGoal() {
  const client = useQueryClient();
  const me = useMe();
  return useChange({
    ...COUNTED,
    name: CHOOSING_GOAL,
    idOf: ({ memberId }: SetGoalRequest) => `${memberId} goal`,
    send: ({ token }, goal: SetGoalRequest) => api.setRewardGoal(token, goal),
    look: async ({ token }, { prizeId, memberId }) => {
      const goal = goalPrize(await api.rewards(token), memberId ?? me.memberId);
      return (goal?.id ?? null) === prizeId ? {} : null;
    },
    // The mutation is no longer pending, but the refetch isn't done yet.
    after: (_answer, goal) =>
      client.setQueryData<RewardsOverview>(
        queryKeyOf(REWARDS_KEY, me),
        (overview) => overview && withGoal(overview, goal, me),
      ),
    unsaved: 'Цель не изменилась',
  });
}
