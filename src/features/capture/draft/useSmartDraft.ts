import { useLayoutEffect, useState } from 'react';
import { useKnownSecrets } from '@/data/records/knownSecrets';
import { useRewards } from '@/data/records/rewards';
import { defaultReward } from '@/data/records/taskReward';
import { useSession } from '@/data/session/SessionProvider';
import { useMembers } from '@/data/session/useMembers';
import { useZoneHere } from '@/data/stores/useZoneHere';
import type { ComposerPreset } from '@/time/recordForm/draft';
import { isAhead } from './attempt';
import type { ComposerDraftRecord } from './memory';
import { createSmartDraft, type Household } from './smartDraft';

/** Draft of one opening of the composer. Family changes are applied; `preset` is read only once. */
export function useSmartDraft(preset?: ComposerPreset, recalled?: ComposerDraftRecord | null) {
  const household = useHousehold();
  const [smart] = useState(() =>
    createSmartDraft(household, preset, recalled && { ...recalled, now: readingTime(recalled) }),
  );
  useLayoutEffect(() => smart.setHousehold(household), [smart, household]);
  return smart;
}

/** «Через час» is counted from now, but only once if the record may have been saved already. */
const readingTime = ({ attempt: { record }, now }: ComposerDraftRecord) =>
  record && isAhead(record) ? now : new Date();

function useHousehold(): Household {
  const { member: me } = useSession();
  const members = useMembers();
  const { data: rewards } = useRewards(me?.role === 'ADULT');
  return {
    me,
    members,
    timeZone: useZoneHere(),
    usualReward: defaultReward(rewards?.started),
    secrets: useKnownSecrets(),
  };
}
