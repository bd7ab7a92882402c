import type { ChatEntry } from '../chat/entries';

/** The id of the member's message that Тамиро's entry answers, if the entry carries it. */
export const answeredMessageId = (entry: ChatEntry): string | undefined =>
  entry.kind === 'assistant' && 'messageId' in entry.payload ? entry.payload.messageId : undefined;
