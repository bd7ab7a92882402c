import type { ChatEntry } from '../chat/entries';

/** The member's message that an entry of Тамиро's belongs to, if it tells. */
export const answeredMessageId = (entry: ChatEntry): string | undefined =>
  entry.kind === 'assistant' && 'messageId' in entry.payload ? entry.payload.messageId : undefined;
