/*
 * Types that narrow the assistant's entries, and the props of their components, to the given
 * `Type`.
 */
import type { ChatAssistantEntry } from '@/contracts/chat/entries';

export type EntryOf<Type extends ChatAssistantEntry['type']> = Extract<
  ChatAssistantEntry,
  { type: Type }
>;

export type EntryProps<Type extends ChatAssistantEntry['type']> = {
  entry: EntryOf<Type>;
  /** Whether the entry starts Тамиро's turn. */
  start: boolean;
};
