import type { ChatEntry } from '@/contracts/chat/entries';
import { isOpen } from '@/contracts/rules/isOpen';
import { needsDecision } from '@/contracts/rules/needsDecision';
import { clarificationQuickReplies } from '@/contracts/rules/quickReplies';
import type { Instant } from '@/contracts/rules/zonedTime';
import type { ChatSuggestion } from './suggestions';

/** Whether the last entry is an open question of Тамиро's. */
export const awaitingAnswer = (entries: readonly ChatEntry[]) => openQuestion(entries) !== null;

export function quickReplies(
  entries: readonly ChatEntry[],
  now: Instant,
  timeZone: string,
): ChatSuggestion[] {
  const question = openQuestion(entries);
  if (!question) return [];
  // «Сегодня» depends on the time zone in which the answer is interpreted.
  const zone = question.payload.timezone ?? timeZone;
  return clarificationQuickReplies(question.payload, now, zone).map(({ label, text }) => ({
    label,
    text,
    send: true,
  }));
}

/** Entries that wait for the member's decision, oldest first. */
export const openEntryIds = (entries: readonly ChatEntry[]) =>
  entries.filter(needsDecision).map(({ id }) => id);

/** Those of the `waiting` entries that are older than the loaded pages. */
export function openAbove(waiting: readonly string[], entries: readonly ChatEntry[]) {
  const loaded = new Set(entries.map(({ id }) => id));
  return waiting.filter((id) => !loaded.has(id));
}

function openQuestion(entries: readonly ChatEntry[]) {
  const last = entries.at(-1);
  return last?.kind === 'assistant' && last.type === 'clarification' && isOpen(last) ? last : null;
}
