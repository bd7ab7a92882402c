import { QueryClient } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { runHook } from '../testing/runHook';
import { bindHintsOwner, markCarouselLearned, markVoiceUsed, useHints, watchHints } from './store';

const key = (memberId: string) => `tamiro.hints.${memberId}`;
const shown = () => {
  const { hints, ready } = runHook(new QueryClient(), useHints);
  return ready ? hints : null;
};
const settle = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  bindHintsOwner(null);
  vault.clear();
});

test('a screen that opens before anybody is bound still gets the record', async () => {
  vault.set(key('anna'), '{"voiceUsed":true}');
  const stop = watchHints();
  bindHintsOwner('anna');
  await settle();
  expect(shown()).toMatchObject({ voiceUsed: true });

  // The next member must never see the record of the previous one.
  bindHintsOwner('oleg');
  expect(shown()).toBeNull();
  await settle();
  expect(shown()).toMatchObject({ voiceUsed: false });
  stop();
});

test('what happened before the sign-in is kept for whoever signs in, beside what was there', async () => {
  vault.set(key('anna'), '{"newsSeen":["spring"]}');
  markVoiceUsed();
  bindHintsOwner('oleg');
  bindHintsOwner('anna');
  markCarouselLearned();
  await settle();
  expect(vault.has(key('oleg'))).toBe(false);
  expect(JSON.parse(vault.get(key('anna')) ?? '')).toMatchObject({
    voiceUsed: true,
    carouselLearned: true,
    newsSeen: ['spring'],
  });
});
