/*
 * Checks how typed text becomes titles and which title counts as too long. A comma directly
 * between two digits doesn't split, so «1,2,3» stays whole, while «1, 2» gives two. Repeats
 * differing in case are dropped, but «мёд» and «мед» both stay.
 */
import { expect, test } from 'vitest';
import { overlongPurchase, splitPurchaseInput } from './purchaseInput';

test.each([
  ['Молоко, хлеб; молоко\n2,5 кг яблок', ['Молоко', 'хлеб', '2,5 кг яблок']],
  ['молоко,хлеб', ['молоко', 'хлеб']],
  ['2,хлеб,3', ['2', 'хлеб', '3']],
  ['1, 2', ['1', '2']],
  ['1,2,3', ['1,2,3']],
  ['мёд, мед\r\nМЁД', ['мёд', 'мед']],
  [' ,;\n ', []],
])('%j', (text, titles) => {
  expect(splitPurchaseInput(text)).toEqual(titles);
});

test('a title may be 200 characters long', () => {
  const [longest, tooLong] = ['а'.repeat(200), 'б'.repeat(201)];
  expect(overlongPurchase([longest])).toBeNull();
  expect(overlongPurchase([longest, tooLong, 'в'.repeat(300)])).toBe(tooLong);
});
