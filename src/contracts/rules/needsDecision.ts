import type { ChatEntry } from '../chat/entries';
import { isAutoSaved } from './isAutoSaved';
import { isOpen } from './isOpen';

/** Whether the member still has to decide it. What he has done by himself is open to be taken back. */
export function needsDecision(entry: ChatEntry): boolean {
  if (entry.kind !== 'assistant' || !isOpen(entry)) return false;
  switch (entry.type) {
    case 'clarification':
      return true;
    case 'edit_offer':
      return entry.payload.resolution?.auto !== true;
    case 'card':
      return !isAutoSaved(entry.payload);
    default:
      return false;
  }
}
