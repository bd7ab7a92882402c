/*
 * Checks how the assistant's replies since a given moment decide whether the family's data counts
 * as changed.
 */
import type { ChatEntry } from '@/contracts/chat/entries';
import { repliesChangeFamilyData } from './familyData';

const at = (minute: number) => `2026-04-03T09:0${minute}:00.000Z`;
const reply = (type: string, minute: number) =>
  ({ kind: 'assistant', type, createdAt: at(minute) }) as ChatEntry;

// In the second row the proposal of minute 1 is older than minute 3 and is ignored. In the last, a
// reply at exactly `since` isn't new.
test.each<[string, ChatEntry[], string | undefined, boolean]>([
  ['nothing to compare with', [reply('answer', 5)], undefined, true],
  ['only talk', [reply('event_proposal', 1), reply('answer', 5)], at(3), false],
  ['a new record among the talk', [reply('answer', 4), reply('event_proposal', 5)], at(3), true],
  ['no new reply: an old one was acted upon', [reply('answer', 3)], at(3), true],
])('whether replies change the family’s data: %s', (_name, entries, since, expected) => {
  expect(repliesChangeFamilyData(entries, since)).toBe(expected);
});
