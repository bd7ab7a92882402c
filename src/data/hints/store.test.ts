/*
 * Checks that the hints store follows the member: records load asynchronously, and changes made
 * before that wait for them. The store is shared by the whole module, so each test starts by
 * unbinding its owner.
 */
import { QueryClient } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { runHook } from '../testing/runHook';
import { bindHintsOwner, markCarouselLearned, markVoiceUsed, useHints, watchHints } from './store';

const key = (memberId: string) => `tamiro.hints.${memberId}`;
const shown = () => {
  const { hints, ready } = runHook(new QueryClient(), useHints);
  return ready ? hints : null;
};
/**
 * A timer runs after the pending promise steps, so loads and writes on the mocked storage are done
 * by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  bindHintsOwner(null);
  vault.clear();
});

test('a screen that mounts before the member is known gets their hints later', async () => {
  vault.set(key('anna'), '{"voiceUsed":true}');
  const stop = watchHints();
  bindHintsOwner('anna');
  await settle();
  expect(shown()).toMatchObject({ voiceUsed: true });

  // The next member must never see the record of the previous one.
  bindHintsOwner('oleg');
  // Binding resets the store synchronously, even before the new record is read.
  expect(shown()).toBeNull();
  await settle();
  expect(shown()).toMatchObject({ voiceUsed: false });
  stop();
});

test('hints learned before the sign-in are merged into those of the member who signs in', async () => {
  vault.set(key('anna'), '{"newsSeen":["spring"]}');
  markVoiceUsed();
  bindHintsOwner('oleg');
  bindHintsOwner('anna');
  markCarouselLearned();
  await settle();
  // Oleg was replaced before his record had loaded, so his load ended without applying the waiting
  // change, which went to anna instead.
  expect(vault.has(key('oleg'))).toBe(false);
  expect(JSON.parse(vault.get(key('anna')) ?? '')).toMatchObject({
    voiceUsed: true,
    carouselLearned: true,
    newsSeen: ['spring'],
  });
});
