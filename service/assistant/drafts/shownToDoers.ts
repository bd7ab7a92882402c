import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import type { MemberRow } from '../../store/rows';

/** «Лёва: убрать комнату»: he has to see it, even if the author's new records are private. */
export function shownToDoers(me: MemberRow, card: CardPayload): CardPayload {
  const isGiven = ({ recordType, participantIds }: CardRecord) =>
    recordType === 'TASK' && participantIds.some((id) => id !== me.id);
  if (card.visibility === 'FAMILY') return card;
  const records = card.records.map((record) =>
    isGiven(record) ? { ...record, visibility: record.visibility ?? 'FAMILY' } : record,
  );
  return { ...card, records };
}
