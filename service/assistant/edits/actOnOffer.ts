/*
 * Carries out a member's answer to an edit offer: apply one record or all of them, dismiss, or
 * undo. The chat row holds the state: `resolution` in the entry is the decision, and `steps` in
 * the memo are the rows from before and after the change, which an undo needs. `applyOffer` and
 * `undoSteps` change the records first, then `close` writes the outcome. Applying or dismissing an
 * offer that is already decided gets `expired`.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { EditOfferCandidate, EditOfferResolution } from '@/contracts/chat/editOffers';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { editUndoMoments } from '@/contracts/rules/editUndoMoments';
import { isOpen } from '@/contracts/rules/isOpen';
import { undoAvailable } from '@/contracts/rules/undoWindow';
import { putEntry } from '../../messages/chatBook';
import { inZone } from '../../records/inZone';
import { Refusal } from '../../store/refusal';
import type { ChatRow, MemberRow, Step } from '../../store/rows';
import type { Service } from '../../store/service';
import { eventView } from '../words/eventView';
import { applyOffer, undoSteps } from './applying';

type OfferEntry = Extract<ChatAssistantEntry, { type: 'edit_offer' }>;
type OfferRow = ChatRow & { entry: OfferEntry };

const TOO_LATE = { result: 'expired' } as const;

/**
 * The reply field that tells how many other records a series edit changed. `applyTo` returns one
 * step for the record itself and one for each other turn that really changed, so 6 steps are
 * reported as 5.
 */
const SERIES_COUNTS = {
  CANCEL: 'seriesCancelledCount',
  RESCHEDULE: 'seriesRescheduledCount',
  COMPLETE: 'seriesUpdatedCount',
  REMINDER: 'seriesUpdatedCount',
  UPDATE: 'seriesUpdatedCount',
} as const;

export function actOnOffer(
  service: Service,
  me: MemberRow,
  row: OfferRow,
  { action, eventId, scope }: ChatDeliveryActionRequest,
): DeliveryActionReply {
  const { payload: offer } = row.entry;
  // Both checks are needed: an offer whose record was gone is closed without a resolution.
  const isUndecided = isOpen(row.entry) && !offer.resolution;

  switch (action) {
    case 'edit_apply': {
      const candidate = offer.candidates.find((one) => one.eventId === eventId);
      if (!candidate) throw new Refusal(404, 'Этой записи в предложении нет');
      return isUndecided ? apply(service, me, row, [candidate], scope) : TOO_LATE;
    }
    case 'edit_apply_all':
      // `candidates` may hold just the first three records of a bulk offer, so the full list comes
      // from `bulk.items`.
      return isUndecided
        ? apply(service, me, row, offer.bulk?.items ?? offer.candidates)
        : TOO_LATE;
    case 'edit_dismiss':
      if (!isUndecided) return TOO_LATE;
      close(service, row, { outcome: 'dismissed' });
      return { result: 'dismissed' };
    case 'edit_undo':
      return undo(service, me, row);
    default:
      throw new Refusal(400, 'С этим предложением так нельзя');
  }
}

/**
 * Leaving out `steps` clears those in the memo, so only the close that follows an apply may pass
 * them. An undone or stale offer still ends as DONE, because only a dismissal or a missing
 * resolution gives CANCELED.
 */
function close(service: Service, row: OfferRow, resolution?: EditOfferResolution, steps?: Step[]) {
  const { entry } = row;
  const status = !resolution || resolution.outcome === 'dismissed' ? 'CANCELED' : 'DONE';
  putEntry(service, {
    ...row,
    entry: { ...entry, status, payload: { ...entry.payload, resolution } },
    memo: { ...row.memo, steps },
  });
}

/** Whether somebody has changed the record since the offer was made. */
export function isChangedSince(
  { store }: Service,
  { createdAt, payload }: OfferEntry,
  { eventId, startsAt }: EditOfferCandidate,
): boolean {
  // Notes and purchases aren't in `events`, so they count as unchanged here, as does an event that
  // no longer exists.
  const event = store.events.get(eventId);
  // A change that was undone since has left no later `updatedAt`.
  const isMoved = event !== undefined && inZone(event, payload.timezone).startsAt !== startsAt;
  return isMoved || (event?.updatedAt ?? '') > createdAt;
}

function apply(
  service: Service,
  me: MemberRow,
  row: OfferRow,
  meant: EditOfferCandidate[],
  scope?: 'one' | 'series',
): DeliveryActionReply {
  const { payload: offer } = row.entry;
  // A single record was picked by the member. In a bulk edit, records that changed since the offer
  // are skipped.
  const due = offer.bulk ? meant.filter((one) => !isChangedSince(service, row.entry, one)) : meant;
  const { steps, appliedIds } = applyOffer(service, me, offer, due, scope);
  // A bulk offer goes on even if nothing was applied, and is closed as applied with a count of 0.
  if (appliedIds.length === 0 && !offer.bulk) {
    close(service, row);
    return { ...TOO_LATE, recordsGone: true };
  }

  const appliedCount = appliedIds.length;
  // Counted from `meant`, not `due`, so that changed records and vanished ones are both reported:
  // of 5 records with 1 changed and 1 gone, 3 are applied and 2 skipped.
  const counts = { appliedCount, skippedCount: meant.length - appliedCount };
  const what = offer.bulk ? { appliedEventIds: appliedIds } : { eventId: appliedIds[0], scope };
  close(service, row, { outcome: 'applied', ...what, ...counts }, steps);
  // Ids of notes and purchases find no event and drop out here. The reply shows at most ten
  // events, while the counts cover all records.
  const events = appliedIds.flatMap((id) => service.store.events.get(id) ?? []);
  return {
    result: 'applied',
    ...counts,
    events: events.slice(0, 10).map(eventView),
    ...(scope === 'series' && { [SERIES_COUNTS[offer.operation]]: steps.length - 1 }),
  };
}

function undo(service: Service, me: MemberRow, row: OfferRow): DeliveryActionReply {
  const { createdAt, payload: offer } = row.entry;
  const { resolution } = offer;
  // A retry: the first response may have been lost.
  if (resolution?.outcome === 'undone') return { result: 'undone' };
  if (resolution?.outcome !== 'applied') return TOO_LATE;
  if (!undoAvailable(createdAt, editUndoMoments(offer), service.now())) return TOO_LATE;

  const { steps = [] } = row.memo;
  // All steps are checked before the first one is put back, so a false result means that no record
  // was touched.
  if (undoSteps(service, me, steps)) {
    close(service, row, { ...resolution, outcome: 'undone' });
    return { result: 'undone' };
  }
  // A removed purchase can't be restored while the list has a new one of that name. That may
  // change, so only a changed record makes the undo stale for good.
  const isForGood = steps.some(({ after }) => after);
  // Closing also drops the steps. Without it the offer stays applied and keeps them, so a later
  // try can still succeed while the undo window is open.
  if (isForGood) close(service, row, { ...resolution, outcome: 'stale' });
  return TOO_LATE;
}
