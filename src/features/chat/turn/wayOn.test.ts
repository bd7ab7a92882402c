import type { ViewInstance } from 'react-native';
import { readFrom } from '@/ui/spoken/readFrom';
import { createWayOn } from './wayOn';

vi.mock('@/ui/spoken/readFrom', () => ({ readFrom: vi.fn() }));
vi.mock('@/ui/spoken/say', () => ({
  moveSoon: (move: () => void, ms: number) => setTimeout(move, ms),
}));

test('an answer that is decided just as the chat opens is read as it is by then', () => {
  vi.useFakeTimers();
  const [question, outcome] = [{}, {}] as [ViewInstance, ViewInstance];
  const way = createWayOn('card');
  const leave = way.come(question);
  way.read();
  leave();
  way.come(outcome);
  vi.runAllTimers();
  expect(vi.mocked(readFrom).mock.calls).toEqual([[outcome]]);
  vi.useRealTimers();
});
