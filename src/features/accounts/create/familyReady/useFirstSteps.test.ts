/*
 * Tests where the first tap leads and what becomes of the phrase from the onboarding. Each test
 * mounts the hook against a mocked session, disk and router, then looks at the outbox and the
 * route.
 */
import { QueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { givenPhrase, recallGivenPhrase } from '@/data/firstPhrase/given';
import { clearOutbox, loadOutbox, outboxItems } from '@/data/offline/outbox';
import { disk } from '@/data/platform/__mocks__/fileSystem';
import { session } from '@/data/session/__mocks__/SessionProvider';
import { offerFirstPhrase, takeFirstPhrase } from '@/data/stores/firstPhrase';
import { openScreen } from '@/data/testing/openScreen';
import { sampleMe } from '@/data/testing/sampleMe';
import { useFirstSteps } from './useFirstSteps';

vi.mock('expo-router', () => ({ router: { replace: vi.fn() } }));
vi.mock('@/data/session/SessionProvider');

const CAKE = 'купить торт к субботе';
const open = () => openScreen(new QueryClient(), useFirstSteps);
const sent = () => outboxItems().map((item) => item.kind === 'text' && item.text);
/**
 * Taps twice on purpose. One navigation joins to '/chat', while two would give '/chat,/chat' and
 * fail the comparison, so each use also covers the double tap.
 */
const startsIn = () => {
  const replace = vi.mocked(router.replace).mockClear();
  const { now: start } = open();
  start();
  start();
  return replace.mock.calls.flat().join();
};

beforeEach(() => {
  Object.assign(session, sampleMe('vera'));
  disk.clear();
  clearOutbox();
  recallGivenPhrase('vera');
});

// Mounts twice, then reloads the outbox from disk. Exactly one CAKE shows both that it was saved
// and that the second mount didn't send it again.
test('the first phrase is persisted before any tap, so it survives closing the app', async () => {
  offerFirstPhrase(CAKE);
  open().leave();
  open();
  clearOutbox();
  await loadOutbox('vera');
  expect(sent()).toEqual([CAKE]);

  // Another member must not see the phrase, and switching back must find it again.
  recallGivenPhrase('oleg');
  expect(givenPhrase()).toBeNull();
  recallGivenPhrase('vera');
  expect(givenPhrase()).toMatchObject({ text: CAKE, state: 'sent' });
  expect(startsIn()).toBe('/chat');
});

// Only the first write fails. The outbox then stays empty, but the phrase is still in its store,
// which is enough to lead to the chat.
test('no first phrase leads to Today; one that a full disk rejects is offered in the chat', () => {
  expect(startsIn()).toBe('/(tabs)/today');
  offerFirstPhrase(CAKE);
  vi.spyOn(disk, 'set').mockImplementationOnce(() => {
    throw new Error('ENOSPC');
  });
  expect(startsIn()).toBe('/chat');
  expect([sent(), takeFirstPhrase()]).toEqual([[], CAKE]);
});
