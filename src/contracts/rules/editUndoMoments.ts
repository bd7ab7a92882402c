import type { EditOfferPayload } from '../chat/editOffers';
import { candidateNewStartsAt } from './editWording';
import { undoMomentOf } from './undoWindow';

/**
 * The moments until which an edit can be undone. A move has two, its old start and its new one:
 * both must still lie ahead.
 */
export function editUndoMoments(offer: EditOfferPayload): (Date | null)[] {
  const { operation, candidates, resolution, timezone } = offer;
  const moved = candidates.find(({ eventId }) => eventId === resolution?.eventId);
  if (operation !== 'RESCHEDULE' || !moved) return [];
  return [
    undoMomentOf(moved.startsAt, moved.hasExplicitTime, timezone),
    undoMomentOf(candidateNewStartsAt(offer, moved), offer.hasExplicitTime, timezone),
  ];
}
