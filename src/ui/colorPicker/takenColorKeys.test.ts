/*
 * Covers three rules: the member's own colour is left out, a later `Map` entry replaces an earlier
 * one, and no family gives an empty map.
 */
import { takenColorKeys } from './takenColorKeys';

const member = (id: string, colorKey: number, displayName: string) => ({
  id,
  colorKey,
  displayName,
});

test('other members’ colours are taken, by the later member if two share one', () => {
  const members = [member('a', 0, 'Вера'), member('b', 1, 'Глеб'), member('c', 1, 'Лев')];
  expect([...takenColorKeys({ members }, 'a')]).toEqual([[1, 'Лев']]);
  expect([...takenColorKeys(null, 'a')]).toEqual([]);
});
