import { useEffect, useRef } from 'react';
import type { FamilyMember } from '@/contracts/members';
import { requestComposerSoon } from '@/ui/capture';
import { openTab } from '@/ui/screen/openTab';
import { PlusRow } from '../../PlusRow';

/** Leads to the tasks, and opens the composer there with the child selected. */
export function AssignRow({ child: { id, displayName } }: { child: FamilyMember }) {
  const isLeaving = useRef(false);

  // Only once the card has unmounted: a field that opens below it can't get the keyboard.
  useEffect(
    () => () => {
      if (isLeaving.current) requestComposerSoon({ kind: 'task', participantIds: [id] });
    },
    [id],
  );

  return (
    <PlusRow
      label="Дать задание"
      accessibilityLabel={`Дать задание: ${displayName}`}
      onPress={() => {
        isLeaving.current = true;
        openTab('/lists?tab=tasks');
      }}
    />
  );
}
