import type { Prize, RewardsOverview } from '@/contracts/rewards';
import { goalPrize, goalProgress, hasAskedFor, starsFor } from '@/data/records/rewardRules';

type Overview = Pick<RewardsOverview, 'balances' | 'prizes' | 'requests' | 'goals'>;

/** A child's goal and progress. Stars reserved for another prize don't count. */
export function savingOf(overview: Overview, childId: string) {
  const goal = goalPrize(overview, childId);
  return goal && { goal, ...goalProgress(starsFor(overview, childId, goal), goal.price) };
}

/** «2 на проверке», «Цель не выбрана», «Копит на «Велосипед»» */
export function kidStatus(overview: Overview, childId: string, checks: number): string {
  if (checks > 0) return `${checks} на проверке`;
  const saving = savingOf(overview, childId);
  if (!saving) return 'Цель не выбрана';
  return `${saving.reached ? 'Хватает' : 'Копит'} на «${saving.goal.title}»`;
}

/** «Коплю на «Велосипед»», or what a child without a goal can do about it. */
export function ownGoalLine(overview: Overview, childId: string): string {
  const goal = goalPrize(overview, childId);
  if (goal) return `Коплю на «${goal.title}»`;
  return overview.prizes.length > 0 ? 'Выбери приз — и копи на него' : 'Призы придумает взрослый';
}

/** How many stars a child still lacks for a prize; 0 once they have enough. */
export const shortfallOf = (overview: Overview, childId: string, prize: Prize) =>
  Math.max(0, prize.price - starsFor(overview, childId, prize));

/** Why a child can't ask for a prize: «Ждёт ответа», «ещё 3». A sister's request is no reason. */
export function childPrizeNote(overview: Overview, childId: string, prize: Prize): string | null {
  if (hasAskedFor(overview, childId, prize)) return 'Ждёт ответа';
  const shortfall = shortfallOf(overview, childId, prize);
  return shortfall > 0 ? `ещё ${shortfall}` : null;
}
