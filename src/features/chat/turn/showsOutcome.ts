import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';

/**
 * Whether the entry stands as the request would leave it. For entries whose lines and buttons are
 * used one after another, where a change may be the work of the request before; else undefined.
 */
export function showsOutcome(entry: ChatAssistantEntry, request?: ChatDeliveryActionRequest) {
  if (!request) return undefined;
  const { action, recordIndex = 0, eventId, done } = request;
  if (entry.type === 'notice') {
    if (action !== 'expand') return entry.status === 'DONE';
    return entry.payload.items?.[recordIndex]?.expanded === true;
  }
  if (entry.type !== 'assistant_message') return undefined;
  const { blocks, buttons } = entry.payload;
  if (action === 'tap') return buttons[recordIndex]?.used === true;
  return blocks
    .flatMap((block) => (block.type === 'section' ? block.lines : []))
    .some((line) => line.eventId === eventId && line.done === done);
}
