/*
 * Lays out the rewards for an adult: the waiting decisions, a tile per child and the prizes, or an
 * intro while rewards haven't started. Both branches feed the same PrizeSheet by putting a source
 * into the `opened` state: an existing prize, the blank form or a starter from the intro. Closing
 * the sheet sets that state back to null.
 */
import { useState } from 'react';
import type { FamilyMember } from '@/contracts/members';
import type { Prize, RewardsOverview } from '@/contracts/rewards';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { useTasks } from '@/data/records/tasks';
import { useNextRow } from '@/ui/lists/useNextRow';
import { AddPrizeTile } from '@/ui/rewards/AddPrizeTile';
import { PrizeTile } from '@/ui/rewards/PrizeTile';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { TileGrid } from '@/ui/rewards/TileGrid';
import { PrizeSheet } from '../sheet/PrizeSheet';
import { BLANK_PRIZE, isSaved, type PrizeSource } from '../sheet/prizeForm';
import { DecisionQueue } from './DecisionQueue';
import { KidTile } from './KidTile';
import { RewardsIntro } from './RewardsIntro';

/** The tile after the last prize. */
const NEW = 'new';

type Props = { overview: RewardsOverview; kids: readonly FamilyMember[] };

export function AdultBoard({ overview, kids }: Props) {
  const { started, prizes, requests } = overview;
  // Empty until the tasks have loaded, so the rest of the board doesn't wait for them.
  const checks = useTasks().data?.filter(awaitsCheck) ?? [];
  // Keeps the prize as it was when pressed. The sheet prefers the fresh copy from the overview,
  // and falls back to this one for a blank form, a starter, or a prize that has since left the
  // list.
  const [opened, open] = useState<PrizeSource | null>(null);
  // Another adult may change the prize while its sheet is open here.
  const latest = opened && isSaved(opened) ? prizes.find(({ id }) => id === opened.id) : undefined;

  const { noteStop, noteOpened } = useNextRow();
  const openPrize = (prize: Prize) => {
    // The ids follow the order of the tiles on screen. With prizes a and b the list is a, b, new,
    // so even the last prize has a tile after it.
    noteOpened(prize.id, [...prizes.map(({ id }) => id), NEW]);
    open(prize);
  };

  return (
    <>
      {started ? (
        <>
          <DecisionQueue checks={checks} requests={requests} />
          <TileGrid>
            {kids.map((kid) => (
              <KidTile key={kid.id} kid={kid} overview={overview} checks={checks} />
            ))}
          </TileGrid>
          <RewardCard title="Призы">
            <TileGrid>
              {prizes.map((prize) => (
                <PrizeTile
                  key={prize.id}
                  ref={(stop) => noteStop(prize.id, stop)}
                  prize={prize}
                  onPress={() => openPrize(prize)}
                />
              ))}
              <AddPrizeTile ref={(stop) => noteStop(NEW, stop)} onPress={() => open(BLANK_PRIZE)} />
            </TileGrid>
          </RewardCard>
        </>
      ) : (
        <RewardsIntro kidName={kids[0]?.displayName ?? ''} onPick={open} />
      )}
      <PrizeSheet
        source={latest ?? opened}
        kids={kids}
        overview={overview}
        onClose={() => open(null)}
      />
    </>
  );
}
