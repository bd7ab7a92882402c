import type { EventVisibility } from '../values';
import type { CardPayload, CardRecord } from './cards';

type Card = {
  visibility: CardPayload['visibility'];
  records: readonly Pick<CardRecord, 'visibility'>[];
};

export const cardRecordVisibility = (
  card: Pick<Card, 'visibility'>,
  record: Pick<CardRecord, 'visibility'>,
): EventVisibility => record.visibility ?? card.visibility;

/** Some of the card's records are for the family, some only for their author. */
export const isMixedVisibilityCard = (card: Card): boolean =>
  new Set(card.records.map((record) => cardRecordVisibility(card, record))).size > 1;

/** A card is private only when everything on it is. */
export const cardLevelVisibility = (visibilities: readonly EventVisibility[]): EventVisibility =>
  visibilities.length > 0 && visibilities.every((visibility) => visibility === 'PRIVATE')
    ? 'PRIVATE'
    : 'FAMILY';
