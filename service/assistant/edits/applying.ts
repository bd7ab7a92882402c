import { isDeepStrictEqual } from 'node:util';
import type { EventPatch } from '@/contracts/calendar';
import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import { candidateNewStartsAt, hasNewTime } from '@/contracts/rules/editWording';
import { listedPurchase } from '../../lists/purchases';
import { canSee } from '../../members/visibility';
import { tellChanged } from '../../messages/familyNews';
import { editRecord } from '../../records/editRecord';
import { likeItsRecord } from '../../records/hiddenPurchases';
import { startFor } from '../../records/inZone';
import { cancelRecord } from '../../records/records';
import { timelyRecord } from '../../records/timelyRecord';
import type { EventRow, EventStep, MemberRow, Step } from '../../store/rows';
import type { Service } from '../../store/service';

type Scope = 'one' | 'series' | undefined;

function patchOf(offer: EditOfferPayload, meant: EditOfferCandidate, row: EventRow): EventPatch {
  switch (offer.operation) {
    case 'RESCHEDULE': {
      const allDay = !hasNewTime(offer, meant);
      const startsAt = candidateNewStartsAt(offer, meant);
      return { startsAt: startFor(row, { startsAt, allDay, timezone: offer.timezone }), allDay };
    }
    case 'REMINDER':
      return { reminderOffsetsMin: offer.newOffsetsMin ?? [] };
    case 'COMPLETE':
      return { done: true };
    default: {
      const { title, location, participantIds, descriptionAppend: more } = offer.changes ?? {};
      return {
        ...(title && { title }),
        ...(location && { location }),
        ...(participantIds && { participantIds }),
        ...(more && { description: [row.description, more].filter(Boolean).join('\n') }),
      };
    }
  }
}

/** Applies the offer to one record. Returns no steps if the record no longer exists. */
function applyTo(
  service: Service,
  me: MemberRow,
  offer: EditOfferPayload,
  meant: EditOfferCandidate,
  scope: Scope,
): Step[] {
  const { store, now } = service;
  const isCancel = offer.operation === 'CANCEL';
  const { eventId: id } = meant;

  const note = store.notes.get(id);
  if (note && canSee(me, note)) {
    store.notes.remove(id);
    return [{ table: 'notes', before: note }];
  }
  const purchase = store.purchases.get(id);
  if (purchase && canSee(me, purchase)) {
    if (isCancel) store.purchases.remove(id);
    else store.purchases.put({ ...purchase, boughtAt: purchase.boughtAt ?? now().toISOString() });
    return [{ table: 'purchases', before: purchase, after: store.purchases.get(id) }];
  }
  const event = store.events.get(id);
  if (event?.status !== 'CONFIRMED' || !canSee(me, event)) return [];
  // Even an edit of a single turn may hold for the task's other open turns. A tick doesn't.
  const seriesId = offer.operation === 'COMPLETE' ? undefined : event.seriesId;
  const others = seriesId ? store.events.where('seriesId', seriesId) : [];
  if (isCancel) cancelRecord(service, me, event, scope);
  else {
    const seriesScope = scope === 'series' && { seriesScope: scope };
    const patch = patchOf(offer, meant, event);
    const edited = editRecord(service, me, event, { ...patch, ...seriesScope });
    if (patch.startsAt || patch.reminderOffsetsMin) {
      store.events.put(timelyRecord(service, edited));
    }
  }
  const steps = [event, ...others.filter((one) => one.id !== id)].map(
    (before): EventStep => ({
      table: 'events',
      before,
      after: store.events.get(before.id),
      isAlong: before !== event,
    }),
  );
  return steps.filter(
    ({ before, after, isAlong }) => !isAlong || !isDeepStrictEqual(before, after),
  );
}

/** Changes the records that still exist, and returns what an undo needs. */
export function applyOffer(
  service: Service,
  me: MemberRow,
  offer: EditOfferPayload,
  meant: EditOfferCandidate[],
  scope?: Scope,
) {
  const steps = meant.flatMap((one) => applyTo(service, me, offer, one, scope));
  const appliedIds = meant
    .map(({ eventId }) => eventId)
    .filter((id) => steps.some(({ before }) => before.id === id));
  return { steps, appliedIds };
}

function isUntouched(service: Service, me: MemberRow, { table, before, after }: Step) {
  // A cancelled lesson may have followed its series to another hour.
  if (table === 'events' && before.status !== after?.status) {
    return service.store.events.get(before.id)?.status === after?.status;
  }
  // If the purchase has been added again since, restoring it would create a duplicate.
  if (table === 'purchases' && !after) return !listedPurchase(service, me, before);
  return isDeepStrictEqual(service.store[table].get(before.id), after);
}

/** Returns false, and undoes nothing, if somebody has changed one of the records since. */
export function undoSteps(service: Service, me: MemberRow, steps: Step[]): boolean {
  const { store } = service;
  if (steps.length === 0 || !steps.every((step) => isUntouched(service, me, step))) return false;
  for (const step of steps) {
    if (step.table === 'notes') store.notes.put(step.before);
    else if (step.table === 'memory') store.memory.put(step.before);
    else if (step.table === 'purchases') store.purchases.put(likeItsRecord(service, step.before));
    else restoreRecord(service, me, step);
  }
  return true;
}

/**
 * Puts the record back exactly as it was, even with its `updatedAt`: otherwise an earlier change
 * couldn't be undone any more. Whoever was told of the change is told of this, too.
 */
function restoreRecord(service: Service, me: MemberRow, { before, after, isAlong }: EventStep) {
  const { events } = service.store;
  const now = events.get(before.id);
  // Reopening a task takes back its stars and removes its next turn. A child's report that waited for
  // a check is restored with the old row.
  const wasTicked =
    after?.completedAt !== before.completedAt ||
    after?.checkRequestedAt !== before.checkRequestedAt;
  if (after && wasTicked) editRecord(service, me, after, { done: false });
  const { status, seriesId } = before;
  // A cancelled lesson may have followed its series to another hour, which it keeps.
  const hasFollowed = now && now.updatedAt !== after?.updatedAt;
  const restored = events.put(hasFollowed ? { ...now, status, seriesId } : before);
  if (!after || isAlong) return;
  const news = status === 'CANCELLED' ? 'cancelled' : 'restored';
  tellChanged(service, me, after, status === after.status ? 'undone' : news, restored);
}
