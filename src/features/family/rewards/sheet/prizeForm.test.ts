/*
 * Checks which typed titles and prices make a prize that can be saved.
 */
import { prizeOfForm } from './prizeForm';

// Covers both ends of the range, 1 and 1000, and the values just outside.
test.each([
  [' Кино ', '25', { title: 'Кино', price: 25 }],
  ['Кино', '1', { title: 'Кино', price: 1 }],
  ['Кино', '1000', { title: 'Кино', price: 1000 }],
  ['Кино', '010', { title: 'Кино', price: 10 }],
  ['Кино', '1001', null],
  ['Кино', '0', null],
  ['Кино', '', null],
  ['   ', '10', null],
])('a prize «%s» with the price «%s»', (title, price, saved) => {
  expect(prizeOfForm({ title, price, repeatable: false })).toEqual(
    saved && { ...saved, repeatable: false },
  );
});
