/*
 * Lays out the family's prizes as tiles and marks the one the child is saving for. Which tile is
 * marked comes from the overview, not from local state, so a tap only sends the change. The mark
 * moves once the overview itself differs.
 */
import type { RewardsOverview } from '@/contracts/rewards';
import { goalPrize } from '@/data/records/rewardRules';
import { useSetRewardGoal } from '@/data/records/rewards';
import { PrizeNote, PrizeTile } from '@/ui/rewards/PrizeTile';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { TileGrid } from '@/ui/rewards/TileGrid';

type Props = { overview: RewardsOverview; childId: string; isAdult: boolean };

/** A tap makes a prize the child's goal; a tap on the goal removes it. */
export function PrizesCard({ overview, childId, isAdult }: Props) {
  const { mutate: setGoal } = useSetRewardGoal();
  if (overview.prizes.length === 0) return null;

  // Undefined without a goal, so no tile matches and every tap sets one.
  const goalId = goalPrize(overview, childId)?.id;
  // An adult names the child whose goal changes; a child's own request carries no `memberId`.
  const whose = isAdult ? { memberId: childId } : {};

  return (
    <RewardCard title={isAdult ? 'На что копить' : 'Призы'}>
      <TileGrid>
        {overview.prizes.map((prize) => {
          // Also decides what a tap sends: null for the current goal, otherwise this prize's id.
          const isGoal = prize.id === goalId;
          return (
            <PrizeTile
              key={prize.id}
              prize={prize}
              goal={isGoal}
              a11yLabel={isGoal ? `${prize.title}: цель, снять` : `Копить на «${prize.title}»`}
              footer={
                <PrizeNote tone={isGoal ? 'accent' : 'muted'}>
                  {isGoal ? 'Копилка' : 'Сделать целью'}
                </PrizeNote>
              }
              onPress={() => setGoal({ prizeId: isGoal ? null : prize.id, ...whose })}
            />
          );
        })}
      </TileGrid>
    </RewardCard>
  );
}
