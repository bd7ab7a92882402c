/*
 * Covers the cases in which the chat has no message with the phrase's text, so the outbox, the
 * last known state and the presence of older pages must decide.
 */
import type { OutboxItem } from '../offline/outbox';
import { phraseFate } from './fate';
import type { GivenPhrase } from './given';

const text = 'Купить торт';
/**
 * A null outbox isn't loaded yet, so a missing item proves nothing.
 */
const queued = { kind: 'text', text, state: 'waiting' } as OutboxItem;

test.each<[string, GivenPhrase['state'], boolean, OutboxItem[] | null, string | null]>([
  ['has only just left', 'sent', false, [], 'sent'],
  ['waits for a connection', 'sent', true, [queued], 'sent'],
  ['may still wait on the disk', 'sent', true, null, 'sent'],
  ['stands further up by now', 'sent', true, [], null],
  ['was refused, and is deleted', 'asks', false, [], null],
])('the state of a phrase that %s', (_, state, hasOlder, outbox, fate) => {
  const phrase = { memberId: 'vera', text, state };
  expect(phraseFate(phrase, { entries: [], hasOlder }, outbox).state).toBe(fate);
});
