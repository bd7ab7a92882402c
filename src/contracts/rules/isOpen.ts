import type { ChatAssistantEntry } from '../chat/entries';

/** The entry still waits for the member. */
export const isOpen = ({ status }: ChatAssistantEntry) =>
  status === 'PENDING' || status === 'SHOWN';
