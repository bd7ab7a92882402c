import type { ChatAssistantEntry, ChatEntry, ChatUserEntry } from '@/contracts/chat/entries';

// For tests: entries with only those fields that the chat's rules read.

const createdAt = '2025-03-03T06:00:00Z';

export const said = (id: string, more?: Partial<ChatUserEntry>): ChatEntry => ({
  kind: 'user',
  id,
  inputType: 'text',
  text: 'Привет',
  status: 'PROCESSED',
  createdAt,
  ...more,
});

export const answered = (id: string, type: ChatAssistantEntry['type'] = 'chat_reply', more = {}) =>
  ({ kind: 'assistant', id, type, payload: {}, status: 'SHOWN', createdAt, ...more }) as ChatEntry;
