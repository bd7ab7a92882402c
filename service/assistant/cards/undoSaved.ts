/*
 * Takes back records that were stored without a confirmation. All of them are deleted together or
 * none is, and the card's entry is rewritten with the outcome either way, as canceled or as done
 * and expired. The message is only marked rejected when the deletion happened.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import { undoAvailable, undoMomentOf } from '@/contracts/rules/undoWindow';
import { putEntry, setMessageStatus } from '../../messages/chatBook';
import { deleteRecord } from '../../records/records';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { CardRow } from './cardRow';

/** Undoes what was saved without asking, unless it is too late. */
export function undoSaved(
  service: Service,
  me: MemberRow,
  row: CardRow,
  savedIds: string[],
): DeliveryActionReply {
  const { payload, createdAt } = row.entry;
  const { records, timezone, messageId } = payload;
  // Records that are already gone are dropped here, so they don't prevent the undo.
  const saved = savedIds.flatMap((id) => service.store.events.get(id) ?? []);
  const isInTime = records.some(({ startsAt, hasExplicitTime }) =>
    undoAvailable(createdAt, [undoMomentOf(startsAt, hasExplicitTime, timezone)], service.now()),
  );
  // One record still within its window is enough for the whole card, but a single edited one,
  // whose updatedAt has moved on from createdAt, blocks it.
  const canUndo = isInTime && saved.every((event) => event.updatedAt === event.createdAt);
  if (canUndo) for (const event of saved) deleteRecord(service, me, event);
  const [accepted, rejected] = canUndo ? [0, records.length] : [records.length, 0];
  putEntry(service, {
    ...row,
    entry: {
      ...row.entry,
      status: canUndo ? 'CANCELED' : 'DONE',
      resolution: { accepted, rejected, ...(!canUndo && { expired: true }) },
    },
  });
  if (canUndo) setMessageStatus(service, messageId, 'REJECTED');
  return { result: canUndo ? 'rejected' : 'expired' };
}
