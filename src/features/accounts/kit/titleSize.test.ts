import { titleSize } from './titleSize';

test('only a word that fits nowhere makes the letters smaller', () => {
  expect(titleSize('Как назовём семью?', 390)).toBe(40);
  expect(titleSize('«Константинопольских» готова', 390)).toBeLessThan(30);
});
