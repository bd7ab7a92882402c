import type { ChatEntry } from '@/contracts/chat/entries';
import { clarificationQuickReplies } from '@/contracts/rules/quickReplies';
import type { Instant } from '@/contracts/rules/zonedTime';
import { isOpen } from './isOpen';
import type { ChatSuggestion } from './suggestions';

/** The last word is a question of Тамиро's. */
export const awaitingAnswer = (entries: readonly ChatEntry[]) => openQuestion(entries) !== null;

export function quickReplies(
  entries: readonly ChatEntry[],
  now: Instant,
  timeZone: string,
): ChatSuggestion[] {
  const question = openQuestion(entries);
  if (!question) return [];
  // «Сегодня» is today where the answer is read.
  const zone = question.payload.timezone ?? timeZone;
  return clarificationQuickReplies(question.payload, now, zone).map(({ label, text }) => ({
    label,
    text,
    send: true,
  }));
}

/** What the member still has to decide, oldest first. */
export const openEntryIds = (entries: readonly ChatEntry[]) =>
  entries.filter(needsDecision).map(({ id }) => id);

function openQuestion(entries: readonly ChatEntry[]) {
  const last = entries.at(-1);
  return last?.kind === 'assistant' && last.type === 'clarification' && isOpen(last) ? last : null;
}

/** What he has done by himself stays open only to be taken back. */
function needsDecision(entry: ChatEntry): boolean {
  if (entry.kind !== 'assistant' || !isOpen(entry)) return false;
  switch (entry.type) {
    case 'clarification':
      return true;
    case 'edit_offer':
      return entry.payload.resolution?.auto !== true;
    case 'card': {
      const { records } = entry.payload;
      return records.length === 0 || !records.every(({ autoConfirmed }) => autoConfirmed);
    }
    default:
      return false;
  }
}
