import type { ChatEntry } from '../chat/entries';
import { isAutoSaved } from './isAutoSaved';
import { isOpen } from './isOpen';

/**
 * Whether the entry needs the member's decision. What Тамиро saved on his own is open as well, but
 * only so that it can be undone.
 */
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
