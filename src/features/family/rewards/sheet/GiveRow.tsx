/*
 * Lets an adult hand a saved prize to one of the children at once. Each chip compares the child's
 * stars with the price and is disabled while they fall short. A tap goes through `run`, and a
 * failure is shown under the chips.
 */
import type { FamilyMember } from '@/contracts/members';
import type { Prize, RewardsOverview } from '@/contracts/rewards';
import { starsLabel } from '@/contracts/starWording';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useGivePrize } from '@/data/records/rewards';
import { ActionChip, SheetCaption } from '@/ui/sheet/kit';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { ChipBlock } from '../../ChipBlock';
import { shortfallOf } from '../savings';

type Props = {
  /** The saved prize: a child pays its price, whatever is being typed above. */
  prize: Prize;
  kids: readonly FamilyMember[];
  overview: RewardsOverview;
  sheet: { visible: boolean; onClose: () => void };
};

export function GiveRow({ prize, kids, overview, sheet }: Props) {
  const { mutateAsync: give } = useGivePrize();
  // An attempt of its own, apart from the one that saves the form: `busy` here disables these
  // chips, and the error appears next to them.
  const { run, busy, error } = useAttempt(CHECK_CONNECTION, {
    visible: sheet.visible,
    leaves: sheet.onClose,
  });

  const giveTo = async (memberId: string, name: string) => {
    // Awaited first, so that a failed request throws before anything is announced.
    await give({ prize, memberId });
    // The sheet closes, and only the stars on the child's tile change.
    sayOnArrival(`Приз выдан: ${name}`);
  };

  return (
    <>
      <ChipBlock heading="Выдать сейчас">
        {kids.map(({ id: memberId, displayName: name }) => {
          // With 7 stars for a price of 10 the label gets «ещё 3» and the chip is disabled; 0
          // leaves the bare name.
          const shortfall = shortfallOf(overview, memberId, prize);
          return (
            <ActionChip
              key={memberId}
              label={shortfall ? `${name} · ещё ${shortfall}` : name}
              accessibilityLabel={
                shortfall
                  ? `${name}: не хватает ${starsLabel(shortfall, 'genitive')}`
                  : `Выдать. Кому: ${name}`
              }
              disabled={shortfall > 0 || busy}
              onPress={() => run(() => giveTo(memberId, name))}
            />
          );
        })}
      </ChipBlock>
      {error && <SheetCaption danger>{error}</SheetCaption>}
    </>
  );
}
