/*
 * Checks how a history entry reads, title and signed stars together.
 */
import { signedStars, starEntryTitle } from './panelWording';

// A bonus is named by its sign alone: «за шум» doesn't appear.
test.each([
  ['PRIZE', -5, 'Мороженое', 'Приз «Мороженое» −5'],
  ['PRIZE', -5, null, 'Приз −5'],
  ['BONUS', 3, null, 'Бонус +3'],
  ['BONUS', -2, 'за шум', 'Штраф −2'],
  ['TASK', 2, 'Убрать комнату', 'Убрать комнату +2'],
  ['TASK', 1, null, 'Задание +1'],
] as const)('%s %i «%s» reads «%s»', (kind, delta, title, line) => {
  expect(`${starEntryTitle({ kind, delta, title })} ${signedStars(delta)}`).toBe(line);
});
