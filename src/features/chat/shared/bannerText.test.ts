/*
 * Tests the limit of 90 from both sides, and a cut that falls inside an emoji.
 */
import { expect, test } from 'vitest';
import { bannerText } from './bannerText';

const letters = (count: number) => 'я'.repeat(count);

// The cake takes two UTF-16 units, the 90th and 91st. Cutting at 90 would leave half of it, so it
// is dropped whole and 89 letters remain.
test.each([
  ['just fits', letters(90), letters(90)],
  ['is too long', letters(91), `${letters(90)}…`],
  ['has an emoji at the cut', `${letters(89)}🎂 и торт`, `${letters(89)}…`],
])('a text that %s', (_name, text, shown) => {
  expect(bannerText(text)).toBe(shown);
});
