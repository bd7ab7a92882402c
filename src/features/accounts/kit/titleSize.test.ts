/*
 * Checks titleSize at width 390 with an ordinary title and an overlong word.
 */
import { titleSize } from './titleSize';

test('the font shrinks only for a word that is wider than the line', () => {
  expect(titleSize('Как назовём семью?', 390)).toBe(40);
  // 21 characters with the quote mark: 350 / 13.02 is about 26.9.
  expect(titleSize('«Константинопольских» готова', 390)).toBeLessThan(30);
});
