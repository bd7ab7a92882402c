/*
 * Tests when the bubble of a message being sent gives way to a stored entry. A case replays a
 * series of updates, each working on the result of the one before, and then checks which bubbles
 * are left. The steps can't be merged, because matching depends on which entries are new since the
 * last update and on the guesses made so far.
 */
import { expect, test } from 'vitest';
import type { ChatUserEntry } from '@/contracts/chat/entries';
import type { OutboxItem } from '@/data/offline/outbox';
import { type Handover, handOver, unstored } from './handover';

/**
 * The default text is that of the bubbles, so an entry matches unless a case changes it.
 */
const stored = (id: string, more?: Partial<ChatUserEntry>): ChatUserEntry => ({
  kind: 'user',
  id,
  inputType: 'text',
  text: 'да',
  status: 'PENDING',
  createdAt: '2026-04-01T09:00:00Z',
  ...more,
});

/**
 * Written at time 0, the start of 1970, so the entries from 2026 count as later than the message.
 */
const bubble = (externalId: string, state: OutboxItem['state'], serverMessageId?: string) =>
  ({ kind: 'text', text: 'да', externalId, createdAt: 0, state, serverMessageId }) as OutboxItem;

/**
 * Has no text, so it can be matched only by its kind and its duration of 4 seconds.
 */
const voice = {
  ...bubble('a', 'sending'),
  kind: 'media',
  payload: { kind: 'voice', durationSec: 4 },
} as OutboxItem;

const no = stored('no', { text: 'нет' });
/**
 * Twelve hours before the bubbles, far more than the minute allowed for a fast clock.
 */
const longAgo = stored('old', { createdAt: '1969-12-31T12:00:00Z' });
const [old, one, two] = [stored('old'), stored('1'), stored('2')];
const sending = bubble('a', 'sending');

/**
 * The history and the outbox after one update. A null history hasn't been loaded yet.
 */
type Step = [Handover['entries'], OutboxItem[]];

const after = (steps: Step[]) =>
  steps.reduce<Handover>((before, step) => handOver(before, ...step), {
    entries: null,
    items: [],
    heirs: new Map(),
  });

// biome-ignore format: a table.
test.each<[string, Step[], string]>([
  ['the answer has come, the history not yet', [[[old], [bubble('a', 'sent', '1')]]], 'a'],
  ['both have come', [[[old, one], [bubble('a', 'sent', '1')]]], ''],
  ['the history comes first', [[[old], [sending]], [[old, one], [sending]]], ''],
  ['the very first message', [[[], [sending]], [[one], [sending]]], ''],
  ['the answer is lost', [[[old], [sending]], [[old, one], [bubble('a', 'waiting')]]], ''],
  ['the same words were said before', [[[old], []], [[old], [sending]]], 'a'],
  ['the answer was lost before the chat was opened', [[null, [sending]], [[one], [sending]]], ''],
  ['they come with the first load', [[null, [sending]], [[longAgo], [sending]]], 'a'],
  ['they come with an older page', [[[no], [sending]], [[old, no], [sending]]], 'a'],
  ['other words come', [[[], [sending]], [[no], [sending]]], 'a'],
  ['a recording comes with its words', [[[], [voice]], [[stored('1', { inputType: 'voice', durationSec: 4 })], [voice]]], ''],
  ['the first of two alike is stored and let go', [[[], [bubble('a', 'sent', '1'), bubble('b', 'waiting')]], [[one], [bubble('b', 'waiting')]]], 'b'],
  ['two alike are both stored', [[[], [sending, bubble('b', 'waiting')]], [[one, two], [sending, bubble('b', 'waiting')]]], ''],
  ['the guess was another phone’s message', [[[], [sending]], [[one], [sending]], [[one], [bubble('a', 'sent', '2')]]], 'a'],
  ['it is refused after such a guess', [[[], [sending]], [[one], [sending]], [[one], [bubble('a', 'failed')]]], 'a'],
])('the bubbles still shown when %s', (_name, steps, standing) => {
  // The result is the keys of the bubbles still shown: 'a' for the first, and an empty string if
  // none is left. In the case of the other phone, entry 1 first hides bubble a. Then the answer
  // names id 2, the guess is dropped, and since the history has no entry 2, the bubble returns.
  expect(unstored(after(steps)).map(({ externalId }) => externalId).join('')).toBe(standing);
});

test('an entry is linked to its bubble even if the bubble is removed in the same update', () => {
  // The second update has an empty outbox, so the link can come only from the items of the step
  // before.
  const { heirs } = after([
    [[old], [bubble('a', 'sent', '1')]],
    [[old, one], []],
  ]);
  expect([...heirs.keys()]).toEqual(['1']);
});
