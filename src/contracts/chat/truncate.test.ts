/*
 * Checks that cutting a text to a limit keeps visible characters whole where possible.
 */
import { truncateCodepoints, truncateUnits } from './truncate';

/**
 * Seven code points: four people and three joiners. A limit of 5 keeps three people and two
 * joiners.
 */
const family = '👨‍👩‍👧‍👦';

test.each([
  ['абв', 3, 'абв'],
  ['абвг', 3, 'абв'],
  ['аи\u0306в', 2, 'а'],
  [`а${family}`, 5, 'а'],
  [family, 5, '👨‍👩‍👧'],
  ['', 3, ''],
  ['а', 0, ''],
])('«%s» cut to %i code points: «%s»', (text, limit, cut) => {
  expect(truncateCodepoints(text, limit)).toBe(cut);
});

// Each emoji takes two code units, so a limit of 3 has room for one.
test.each([
  ['😀', 1, ''],
  ['😀😀', 3, '😀'],
])('«%s» cut to %i code units: «%s»', (text, limit, cut) => {
  expect(truncateUnits(text, limit)).toBe(cut);
});
