import { QueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { offerFirstPhrase } from '@/data/stores/firstPhrase';
import { takeShare } from '@/data/stores/pendingShare';
import { runHook } from '@/data/testing/runHook';
import { useFirstSteps } from './useFirstSteps';

const { send } = vi.hoisted(() => ({ send: vi.fn() }));
vi.mock('expo-router', () => ({ router: { replace: vi.fn() } }));
vi.mock('@/data/chat/send', () => ({ useSendChatMessage: () => ({ mutateAsync: send }) }));

const routes = () => vi.mocked(router.replace).mock.calls.flat();
const open = () => runHook(new QueryClient(), useFirstSteps);

beforeEach(() => vi.clearAllMocks());

test('a second tap, while the first phrase is still on its way, leads nowhere else', async () => {
  offerFirstPhrase('купить торт к субботе');
  let arrive = () => {};
  send.mockReturnValue(
    new Promise<void>((resolve) => {
      arrive = resolve;
    }),
  );
  const { start } = open();
  const taps = [start(), start()];
  arrive();
  await Promise.all(taps);
  expect(send).toHaveBeenCalledTimes(1);
  expect(routes()).toEqual(['/chat']);
});

test('a phrase that cannot be sent waits for the chat; without one the day begins', async () => {
  offerFirstPhrase('купить торт к субботе');
  send.mockRejectedValue(new Error('нет места'));
  await open().start();
  expect(takeShare()).toEqual({ kind: 'text', text: 'купить торт к субботе' });
  await open().start();
  expect(routes()).toEqual(['/chat', '/(tabs)/today']);
});
