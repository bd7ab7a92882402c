/*
 * Pins the complete output for one id, so a changed constant shows.
 */
import { expect, test } from 'vitest';
import { waveHeights } from './waveHeights';

test('the wave depends only on the id, so it is the same on every phone', () => {
  expect(waveHeights('abc').join(' ')).toBe('6 8 8 12 10 12 16 20 16 17 19 14 17 11 15 11 9 6');
});
