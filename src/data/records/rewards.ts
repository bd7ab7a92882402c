import { type QueryClient, useQuery } from '@tanstack/react-query';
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
import type { Asker } from '../cache/askOnce';
import { REWARDS_KEY } from '../cache/keys';
import { useAskingScreen } from '../cache/onScreen';
import { ME, type Me } from '../session/me';
import { useMe } from '../session/useMe';
import { useChange } from '../sync/useChange';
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

// Whatever has come of it: the stars may have moved, so they are counted anew.
const COUNTED = { refresh: [REWARDS_KEY] } as const;

/** A lost try is looked for among the prizes and in the history. */
const IN_REWARDS = { kind: REWARDS_KEY, fetch: ({ token }: Asker) => api.rewards(token) } as const;

export const useCreatePrize = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, prize: CreatePrizeRequest): Promise<unknown> => api.createPrize(token, prize),
    once: {
      ...IN_REWARDS,
      tracesOf: ({ prizes }, { title, price }) =>
        prizes.filter((prize) => prize.title === title && prize.price === price),
      correct: ({ token }, { id }, prize) => api.updatePrize(token, id, prize),
    },
    unsaved: 'Приз не сохранился',
  });

export const useUpdatePrize = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, { id, patch }: { id: string; patch: UpdatePrizeRequest }) =>
      api.updatePrize(token, id, patch),
    unsaved: 'Приз не изменился',
  });

/** It leaves the shelf; what was granted stays in the history. */
export const useArchivePrize = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, id: string) => api.archivePrize(token, id),
    unsaved: 'Приз не удалился',
  });

/** A child's wish. Until the stars are counted, the old count would offer it once more. */
export const useRequestPrize = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, prizeId: string) => api.requestPrize(token, { prizeId }),
    lasts: true,
    unsaved: 'Просьба не отправилась',
  });

/** The same request from an adult, who names the child, hands the prize over. */
export const useGivePrize = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, { prize, memberId }: { prize: Prize; memberId: string }): Promise<unknown> =>
      api.requestPrize(token, { prizeId: prize.id, memberId }),
    once: {
      ...IN_REWARDS,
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
    unsaved: 'Ответ не засчитан',
  });

/** `balance`: the stars that were on the screen. Once they have moved, the same tap is a new one. */
type Bonus = StarBonusRequest & { balance: number };

export const useStarBonus = () =>
  useChange({
    ...COUNTED,
    send: ({ token }, { memberId, delta }: Bonus): Promise<unknown> =>
      api.starBonus(token, { memberId, delta }),
    once: {
      ...IN_REWARDS,
      tracesOf: ({ history }, { memberId, delta }) =>
        history.filter(
          (entry) => entry.kind === 'BONUS' && entry.memberId === memberId && entry.delta === delta,
        ),
    },
    unsaved: ({ delta }) => (delta > 0 ? 'Бонус не сохранился' : 'Штраф не сохранился'),
  });

/** Null lets go of the goal. */
export const useSetRewardGoal = () =>
  useChange({
    ...COUNTED,
    idOf: ({ memberId }: SetGoalRequest) => `${memberId} goal`,
    send: ({ token }, goal: SetGoalRequest) => api.setRewardGoal(token, goal),
    unsaved: 'Цель не изменилась',
  });
