import { useState } from 'react';
import { useJustSent } from '@/data/chat/justSent';
import { useOutbox } from '@/data/offline/outbox';
import { useMe } from '@/data/session/useMe';
import { type Handover, handOver, unstored } from './handover';

const NOTHING_YET: Handover = { entries: null, items: [], heirs: new Map() };

/**
 * The member's messages that the history doesn't have yet: queued or just sent. Call it next to the
 * history's query, so that both change in the same render.
 */
export function useOwnMessages(entries: Handover['entries']) {
  const { memberId } = useMe();
  const outbox = useOutbox();
  const justSent = useJustSent();
  const [last, setLast] = useState({ outbox, justSent, handover: NOTHING_YET, isFirst: true });

  let { handover } = last;
  if (
    last.isFirst ||
    last.outbox !== outbox ||
    last.justSent !== justSent ||
    handover.entries !== entries
  ) {
    const direct = justSent.filter(
      (one) =>
        one.memberId === memberId && !outbox.some((queued) => queued.externalId === one.externalId),
    );
    const items = [...direct, ...outbox].sort((a, b) => a.createdAt - b.createdAt);
    handover = handOver(handover, entries, items);
    setLast({ outbox, justSent, handover, isFirst: false });
  }

  return {
    items: unstored(handover),
    /** The stored entries that have replaced a bubble. They don't animate in again. */
    heirs: handover.heirs,
  };
}
