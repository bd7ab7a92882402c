import { type RefObject, useEffect, useState } from 'react';
import type { OutboxItem } from '@/data/offline/outbox';
import { useMotionReduced } from '@/design';
import type { LongListRef } from '@/ui/lists/LongList';
import type { Sight } from './sight';

/** Scrolls to the end when the member writes a message, however far up they were reading. */
export function useFollowing(
  list: RefObject<LongListRef | null>,
  { followsEnd }: Sight,
  outbox: readonly OutboxItem[],
) {
  const still = useMotionReduced();
  const [written] = useState(() => new Set(outbox.map(({ externalId }) => externalId)));

  useEffect(
    () => list.current?.getState().listen('isFollowingEnd', followsEnd.set),
    [list, followsEnd],
  );

  useEffect(() => {
    if (outbox.every(({ externalId }) => written.has(externalId))) return;
    for (const { externalId } of outbox) written.add(externalId);
    // From further up it jumps, because nobody wants to watch a month of messages pass.
    void list.current?.scrollToEnd({ animated: !still && followsEnd.get() });
  }, [list, outbox, written, followsEnd, still]);
}
