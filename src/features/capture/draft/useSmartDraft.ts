import { useLayoutEffect, useState } from 'react';
import { useRewards } from '@/data/records/rewards';
import { defaultReward } from '@/data/records/taskReward';
import { useSession } from '@/data/session/SessionProvider';
import { useMembers } from '@/data/session/useMembers';
import { useZoneHere } from '@/data/stores/useZoneHere';
import type { ComposerPreset } from '@/time/recordForm/draft';
import type { ComposerDraftRecord } from './memory';
import { createSmartDraft, type Household } from './smartDraft';

/** Draft of one opening of the composer. Family changes are applied; `preset` is read only once. */
export function useSmartDraft(preset?: ComposerPreset, recalled?: ComposerDraftRecord | null) {
  const household = useHousehold();
  const [smart] = useState(() => createSmartDraft(household, preset, recalled));
  useLayoutEffect(() => smart.setHousehold(household), [smart, household]);
  return smart;
}

function useHousehold(): Household {
  const { member: me } = useSession();
  const members = useMembers();
  const { data: rewards } = useRewards(me?.role === 'ADULT');
  return {
    me,
    members,
    timeZone: useZoneHere(),
    usualReward: defaultReward(rewards?.started),
  };
}
