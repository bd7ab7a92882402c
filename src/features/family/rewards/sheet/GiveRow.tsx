import type { FamilyMember } from '@/contracts/members';
import type { Prize, RewardsOverview } from '@/contracts/rewards';
import { starsLabel } from '@/contracts/starWording';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useRequestPrize } from '@/data/records/rewards';
import { ActionChip, SheetCaption } from '@/ui/sheet/kit';
import { useAttempt } from '@/ui/useAttempt';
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
  const { mutateAsync: give } = useRequestPrize();
  const { run, busy, error } = useAttempt(CHECK_CONNECTION, { leaves: true });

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
              disabled={shortfall > 0 || busy}
              onPress={() => run(() => give({ prizeId: prize.id, memberId }), onGiven)}
            />
          );
        })}
      </ChipBlock>
      {error && <SheetCaption danger>{error}</SheetCaption>}
    </>
  );
}
