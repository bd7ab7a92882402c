/*
 * Checks the limit from both sides, and that the first title over it is returned, not the longest.
 */
import { expect, test } from 'vitest';
import { overlongPurchase } from './overlongPurchase';

test('a title may be 200 characters long', () => {
  const [longest, tooLong] = ['а'.repeat(200), 'б'.repeat(201)];
  expect(overlongPurchase([longest])).toBeNull();
  expect(overlongPurchase([longest, tooLong, 'в'.repeat(300)])).toBe(tooLong);
});
