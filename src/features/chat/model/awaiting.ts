import type { ChatEntry } from '@/contracts/chat/entries';
import { isOpen } from '@/contracts/rules/isOpen';
import { needsDecision } from '@/contracts/rules/needsDecision';
import { clarificationQuickReplies } from '@/contracts/rules/quickReplies';
import type { Instant } from '@/contracts/rules/zonedTime';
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

/** Of what waits by the service's account, that which lies above the loaded pages. */
export function openAbove(waiting: readonly string[], entries: readonly ChatEntry[]) {
  const loaded = new Set(entries.map(({ id }) => id));
  return waiting.filter((id) => !loaded.has(id));
}

function openQuestion(entries: readonly ChatEntry[]) {
  const last = entries.at(-1);
  return last?.kind === 'assistant' && last.type === 'clarification' && isOpen(last) ? last : null;
}
