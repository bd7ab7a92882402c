import { type Instant, toMs } from './zonedTime';

/** How long a record without an end is taken to last. */
export const CONFLICT_DEFAULT_DURATION_MS = 3_600_000;

/** The time for which a record occupies its participants. */
export type ClashSlot = {
  id: string;
  startMs: number;
  endMs: number | null;
  participantIds: readonly string[];
};

export const endOrHourLater = (start: Instant, end: Instant | null): number =>
  end === null ? toMs(start) + CONFLICT_DEFAULT_DURATION_MS : toMs(end);

/** Somebody has to be in two places at once. One thing right after another is fine. */
export const slotsClash = (a: Omit<ClashSlot, 'id'>, b: Omit<ClashSlot, 'id'>): boolean =>
  a.startMs < endOrHourLater(b.startMs, b.endMs) &&
  b.startMs < endOrHourLater(a.startMs, a.endMs) &&
  a.participantIds.some((id) => b.participantIds.includes(id));

export function findClashingIds(slots: readonly ClashSlot[]): Set<string> {
  const inOrder = slots
    .map((slot) => ({ ...slot, clashes: false }))
    .sort((a, b) => a.startMs - b.startMs);
  inOrder.forEach((slot, index) => {
    const end = endOrHourLater(slot.startMs, slot.endMs);
    for (let next = index + 1; next < inOrder.length; next++) {
      const other = inOrder[next];
      // Sorted by start, so no later slot can overlap this one either.
      if (!other || other.startMs >= end) break;
      const isKnown = slot.clashes && other.clashes;
      if (!isKnown && slotsClash(slot, other)) {
        slot.clashes = true;
        other.clashes = true;
      }
    }
  });
  return new Set(inOrder.filter(({ clashes }) => clashes).map(({ id }) => id));
}
