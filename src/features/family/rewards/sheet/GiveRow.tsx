import type { FamilyMember } from '@/contracts/members';
import type { Prize, RewardsOverview } from '@/contracts/rewards';
import { starsLabel } from '@/contracts/starWording';
import { apiErrorMessage } from '@/data/api/errors';
import { useRequestPrize } from '@/data/records/rewards';
import { ActionChip, SheetCaption } from '@/ui/sheet/kit';
import { shortfallOf } from '../savings';
import { ChipBlock } from './ChipBlock';

type Props = {
  /** As it is saved: that is the price a child pays, whatever is being typed above. */
  prize: Prize;
  kids: readonly FamilyMember[];
  overview: RewardsOverview;
  onGiven: () => void;
};

export function GiveRow({ prize, kids, overview, onGiven }: Props) {
  const { mutate: give, isPending, isSuccess, error } = useRequestPrize();

  return (
    <>
      <ChipBlock heading="Выдать сейчас">
        {kids.map(({ id: memberId, displayName: name }) => {
          const shortfall = shortfallOf(overview, memberId, prize);
          return (
            <ActionChip
              key={memberId}
              label={shortfall ? `${name} · ещё ${shortfall}` : name}
              accessibilityLabel={
                shortfall ? `${name}: не хватает ${starsLabel(shortfall)}` : `Выдать ${name}`
              }
              disabled={shortfall > 0 || isPending || isSuccess}
              onPress={() => give({ prizeId: prize.id, memberId }, { onSuccess: onGiven })}
            />
          );
        })}
      </ChipBlock>
      {error && <SheetCaption danger>{apiErrorMessage(error)}</SheetCaption>}
    </>
  );
}
