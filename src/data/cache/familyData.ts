import type { QueryClient } from '@tanstack/react-query';
import type { ChatEntry } from '@/contracts/chat/entries';
import {
  APP_REMINDERS_KEY,
  CALENDAR_ENTRY_KEY,
  CALENDAR_EVENTS_KEY,
  DEEDS_NOTES_KEY,
  DEEDS_PURCHASES_KEY,
  DEEDS_TASKS_KEY,
  FAMILY_MEMORY_KEY,
  HINTS_KEY,
  REWARDS_KEY,
} from './keys';

const CALENDAR_AND_LISTS = [
  CALENDAR_EVENTS_KEY,
  CALENDAR_ENTRY_KEY,
  DEEDS_TASKS_KEY,
  DEEDS_PURCHASES_KEY,
  DEEDS_NOTES_KEY,
  FAMILY_MEMORY_KEY,
];
const FAMILY_DATA = [...CALENDAR_AND_LISTS, APP_REMINDERS_KEY, REWARDS_KEY];
const GONE_WITH_THE_SESSION = [...FAMILY_DATA, HINTS_KEY];

/** Everything of these kinds is out of date: what is on the screen is fetched anew. */
export async function refreshKinds(client: QueryClient, kinds: readonly string[]) {
  await Promise.all(kinds.map((kind) => client.invalidateQueries({ queryKey: [kind] })));
}

/** Fetches anew whatever the assistant may have changed. */
export const invalidateFamilyData = (client: QueryClient) => refreshKinds(client, FAMILY_DATA);

/** Nothing of the last member's family stays for the next one. */
export function clearCalendarCache(client: QueryClient) {
  for (const key of GONE_WITH_THE_SESSION) client.removeQueries({ queryKey: [key] });
}

const ONLY_TALK = ['answer', 'clarification', 'assistant_message'];

/**
 * Whether the assistant did more than talk after `since`. A change without a new reply means
 * that an old one was acted upon, so it counts as more.
 */
export function repliesChangeFamilyData(entries: readonly ChatEntry[], since?: string): boolean {
  if (!since) return true;
  const replies = entries.filter(
    (entry) => entry.kind === 'assistant' && Date.parse(entry.createdAt) > Date.parse(since),
  );
  return (
    replies.length === 0 ||
    replies.some((entry) => entry.kind === 'assistant' && !ONLY_TALK.includes(entry.type))
  );
}
