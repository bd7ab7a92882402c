import type { FamilyMember } from '@/contracts/members';
import type { Prize, PrizeRequest, RewardsOverview, SetGoalRequest } from '@/contracts/rewards';

const RECENT_WIN_MS = 86_400_000;

export const balanceOf = ({ balances }: Pick<RewardsOverview, 'balances'>, memberId: string) =>
  balances.find((balance) => balance.memberId === memberId)?.stars ?? 0;

/** The stars that are reserved for a child's open requests, until an adult has decided. */
export const heldStars = ({ requests }: Pick<RewardsOverview, 'requests'>, memberId: string) =>
  requests.reduce((sum, one) => (one.memberId === memberId ? sum + one.price : sum), 0);

/** The stars that a child can still spend. May be negative. */
export const availableStars = (
  overview: Pick<RewardsOverview, 'balances' | 'requests'>,
  memberId: string,
): number => balanceOf(overview, memberId) - heldStars(overview, memberId);

/** The stars that a child has for one prize, including those already reserved for it. */
export const starsFor = (
  { balances, requests }: Pick<RewardsOverview, 'balances' | 'requests'>,
  memberId: string,
  prize: Prize,
): number =>
  availableStars(
    { balances, requests: requests.filter(({ prizeId }) => prizeId !== prize.id) },
    memberId,
  );

/** The prize that a child is saving for. */
export function goalPrize(
  { goals, prizes }: Pick<RewardsOverview, 'goals' | 'prizes'>,
  memberId: string,
): Prize | null {
  const goal = goals.find((candidate) => candidate.memberId === memberId);
  return prizes.find(({ id }) => id === goal?.prizeId) ?? null;
}

/** Without `memberId` it is the sender's own goal. */
export function withGoal<Overview extends Pick<RewardsOverview, 'goals'>>(
  overview: Overview,
  { prizeId, memberId }: SetGoalRequest,
  me: { memberId: string },
): Overview {
  const child = memberId ?? me.memberId;
  const others = overview.goals.filter((goal) => goal.memberId !== child);
  const goals = prizeId === null ? others : [...others, { memberId: child, prizeId }];
  return { ...overview, goals };
}

export function goalProgress(stars: number, price: number) {
  const have = Math.min(Math.max(stars, 0), price);
  return { have, price, share: price === 0 ? 1 : have / price, reached: stars >= price };
}

/** The child's latest prize, if it was granted within the last day. */
export function recentPrizeWon(
  { prizeWins, history }: Pick<RewardsOverview, 'prizeWins' | 'history'>,
  memberId: string,
  now: number,
): { title: string | null } | null {
  const win = [...prizeWins, ...history].find(
    (entry) => entry.kind === 'PRIZE' && entry.memberId === memberId,
  );
  if (!win || now - Date.parse(win.createdAt) > RECENT_WIN_MS) return null;
  return { title: win.title };
}

/** Whether the child's request for this prize still waits for an answer. */
export const hasAskedFor = (
  { requests }: Pick<RewardsOverview, 'requests'>,
  memberId: string,
  prize: Prize,
) => requests.some((request) => request.memberId === memberId && request.prizeId === prize.id);

/** The prize to suggest to a child: the goal if it is affordable, otherwise the most expensive. */
export function affordablePrize(overview: RewardsOverview, memberId: string): Prize | null {
  const free = availableStars(overview, memberId);
  const candidates = overview.prizes.filter(
    (prize) => prize.price <= free && !hasAskedFor(overview, memberId, prize),
  );

  const goal = goalPrize(overview, memberId);
  if (goal && candidates.includes(goal)) return goal;
  return candidates.reduce<Prize | null>(
    (best, prize) => (best && best.price >= prize.price ? best : prize),
    null,
  );
}

export const oldestRequest = (requests: readonly PrizeRequest[]): PrizeRequest | null =>
  [...requests].sort((a, b) => Date.parse(a.createdAt) - Date.parse(b.createdAt))[0] ?? null;

/** Whether somebody has stars whom this phone doesn't know yet. */
export const hasUnknownMember = (
  balances: RewardsOverview['balances'],
  members: readonly Pick<FamilyMember, 'id'>[],
) => balances.some(({ memberId }) => !members.some(({ id }) => id === memberId));
