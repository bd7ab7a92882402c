import type { CardRecord } from '@/contracts/chat/cards';
import type { CardRecordFill, ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';

/**
 * Whether the entry already shows the result of the request. Checked only if a mere change of the
 * entry proves nothing: it has several lines and buttons, or is a corrected card, which may also
 * change on another phone. Undefined for all others.
 */
export function showsOutcome(entry: ChatAssistantEntry, request?: ChatDeliveryActionRequest) {
  if (!request) return undefined;
  const { action, recordIndex = 0, eventId, done } = request;
  if (entry.type === 'notice') {
    if (action !== 'expand') return entry.status === 'DONE';
    return entry.payload.items?.[recordIndex]?.expanded === true;
  }
  if (entry.type === 'card') {
    const record = entry.payload.records.find((one) => one.recordIndex === recordIndex);
    if (!record || action !== 'fill' || !request.record) return undefined;
    return isCorrected(record, request.record);
  }
  if (entry.type !== 'assistant_message') return undefined;
  const { blocks, buttons } = entry.payload;
  if (action === 'tap') return buttons[recordIndex]?.used === true;
  return blocks
    .flatMap((block) => (block.type === 'section' ? block.lines : []))
    .some((line) => line.eventId === eventId && line.done === done);
}

const isCorrected = (record: CardRecord, fill: CardRecordFill) =>
  (Object.keys(fill) as (keyof CardRecordFill)[]).every(
    (field) => comparable(field, record[field]) === comparable(field, fill[field]),
  );

/** The service may format an instant differently, or return a list in another order. */
function comparable(field: keyof CardRecordFill, value: CardRecord[keyof CardRecordFill]) {
  if (field === 'startsAt') return Date.parse(String(value)) || null;
  return Array.isArray(value) ? [...value].sort().join() : (value ?? null);
}
