/*
 * Shows a child their own stars and, if there are prizes, a grid of them. ChildView works out the
 * goal, the earlier requests and the notes from the overview, and gives its tiles ready values. A
 * tile has two separate actions: a press on it sets or clears the goal, and its chip asks for the
 * prize.
 */
import type { Prize, RewardsOverview } from '@/contracts/rewards';
import { goalPrize, hasAskedFor } from '@/data/records/rewardRules';
import { useRequestPrize, useSetRewardGoal } from '@/data/records/rewards';
import { PrizeNote, PrizeTile } from '@/ui/rewards/PrizeTile';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { TileGrid } from '@/ui/rewards/TileGrid';
import { useWish, WishChip } from '@/ui/rewards/WishChip';
import { childPrizeNote } from '../savings';
import { OwnStars } from './OwnStars';

type Props = { overview: RewardsOverview; childId: string };

export function ChildView({ overview, childId }: Props) {
  // One pending flag serves the whole grid: while one prize is being requested, the chips of the
  // others are disabled too.
  const { mutate: wish, isPending: isWishing } = useRequestPrize();
  const { mutate: setGoal } = useSetRewardGoal();
  // Undefined when there is no goal, and then no prize id matches and no tile is marked.
  const goalId = goalPrize(overview, childId)?.id;

  return (
    <>
      <OwnStars overview={overview} childId={childId} />
      {overview.prizes.length > 0 && (
        <RewardCard title="Призы">
          <TileGrid>
            {overview.prizes.map((prize) => (
              <ChildPrizeTile
                key={prize.id}
                prize={prize}
                isGoal={prize.id === goalId}
                hasAsked={hasAskedFor(overview, childId, prize)}
                note={childPrizeNote(overview, childId, prize)}
                isWishing={isWishing}
                onGoal={(prizeId) => setGoal({ prizeId })}
                onWish={() => wish(prize.id)}
              />
            ))}
          </TileGrid>
        </RewardCard>
      )}
    </>
  );
}

type TileProps = {
  prize: Prize;
  isGoal: boolean;
  hasAsked: boolean;
  note: string | null;
  isWishing: boolean;
  onGoal: (prizeId: string | null) => void;
  onWish: () => void;
};

function ChildPrizeTile({ prize, isGoal, hasAsked, note, isWishing, onGoal, onWish }: TileProps) {
  const { place, ask } = useWish(hasAsked, onWish);

  // A tile has either a note or a chip, so any text from `childPrizeNote` takes the place of the
  // button to ask. A press on the current goal passes null instead of the id, which makes the
  // press a toggle.
  return (
    <PrizeTile
      ref={place}
      prize={prize}
      goal={isGoal}
      a11yLabel={isGoal ? `${prize.title}: цель` : `Копить на «${prize.title}»`}
      onPress={() => onGoal(isGoal ? null : prize.id)}
      a11yNote={note}
      footer={note && <PrizeNote>{note}</PrizeNote>}
      action={!note && <WishChip prize={prize} disabled={isWishing} onPress={ask} />}
    />
  );
}
