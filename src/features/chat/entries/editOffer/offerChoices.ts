import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { EditOperation } from '@/contracts/chat/editOffers';
import type { CandidateView, EditOfferView } from '@/time/editOfferView';

export const applyToOne = (
  operation: EditOperation,
  eventId: string,
): ChatDeliveryActionRequest => ({
  action: 'edit_apply',
  eventId,
  ...(operation === 'CANCEL' && { scope: 'one' }),
});

/** The first candidate of each series. Empty if the change can't apply to a whole series. */
export function seriesHeads({
  candidates,
  seriesNote,
}: Pick<EditOfferView, 'candidates' | 'seriesNote'>): CandidateView[] {
  if (seriesNote === null) return [];
  return candidates.filter(
    (one) => one.seriesId && candidates.find(({ seriesId }) => seriesId === one.seriesId) === one,
  );
}
