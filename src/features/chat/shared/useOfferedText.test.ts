/*
 * Fills the two stores, then takes the offers one by one. Each `offered` call mounts the hook
 * anew, so the order and the end of the offers depend on the stores alone.
 */
import { QueryClient } from '@tanstack/react-query';
import { expect, test } from 'vitest';
import { offerFirstPhrase } from '@/data/stores/firstPhrase';
import { clearPendingShare, holdSharedText } from '@/data/stores/pendingShare';
import { runHook } from '@/data/testing/runHook';
import { useOfferedText } from './useOfferedText';

/** The text that a newly opened chat offers. */
const offered = () => runHook(new QueryClient(), useOfferedText);

// The text shared last comes first, and the phrase waits behind them all. In the third case one
// `letGo` has to remove `торт` from both stores, or it would be offered again.
test.each([
  ['alone', [], ['торт']],
  ['behind shared texts', ['адрес', 'код'], ['код', 'адрес', 'торт']],
  ['once, though it was shared as well', ['торт', 'торт'], ['торт']],
])('the first phrase is offered %s', (_name, shared, turns) => {
  offerFirstPhrase('торт');
  for (const text of shared) holdSharedText(text);
  for (const text of turns) {
    expect(offered()?.text).toBe(text);
    offered()?.letGo();
  }
  // Also means that the next case starts with empty stores.
  expect(offered()).toBeNull();
});

test('a shared text is not offered to the next member who signs in', () => {
  holdSharedText('адрес');
  clearPendingShare();
  expect(offered()).toBeNull();
});
