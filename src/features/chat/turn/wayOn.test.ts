/*
 * Checks that a delayed move of the screen reader goes to the view that is mounted when the delay
 * ends.
 */
import type { ViewInstance } from 'react-native';
import { readFrom } from '@/ui/spoken/readFrom';
import { createWayOn } from './wayOn';

vi.mock('@/ui/spoken/readFrom', () => ({ readFrom: vi.fn() }));
vi.mock('@/ui/spoken/say', () => ({
  moveSoon: (move: () => void, ms: number) => setTimeout(move, ms),
}));

test('if a card is resolved while the chat opens, the screen reader reads the outcome', () => {
  vi.useFakeTimers();
  const [question, outcome] = [{}, {}] as [ViewInstance, ViewInstance];
  // Nothing is pressed here, so `come` only registers the views, and the single move is the one
  // from `read`.
  const way = createWayOn('card');
  const leave = way.come(question);
  way.read();
  leave();
  way.come(outcome);
  vi.runAllTimers();
  expect(vi.mocked(readFrom).mock.calls).toEqual([[outcome]]);
  vi.useRealTimers();
});
