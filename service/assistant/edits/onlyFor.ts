import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';

/** The offer for only some of its records. Null if none of them is left. */
export function onlyFor(
  offer: EditOfferPayload,
  isMeant: (one: EditOfferCandidate) => boolean,
): EditOfferPayload | null {
  const items = (offer.bulk?.items ?? offer.candidates).filter(isMeant);
  if (items.length === 0) return null;
  const isBulk = offer.bulk && items.length > 1;
  return { ...offer, candidates: items.slice(0, 3), bulk: isBulk ? { items } : undefined };
}
