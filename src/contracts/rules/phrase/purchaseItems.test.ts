/*
 * Checks that text is split into capitalised purchases at commas and «и», and between staples
 * where the comma is missing.
 */
import { purchaseItems } from './purchaseItems';

test.each([
  ['молоко хлеб и творог', ['Молоко', 'Хлеб', 'Творог']],
  [
    'белый хлеб молоко 3,2% 2 л яйца 10 шт сыр',
    ['Белый хлеб', 'Молоко 3,2% 2 л', 'Яйца 10 шт', 'Сыр'],
  ],
  // One thing of several words stays one.
  ['чай с лимоном, сыр косичка', ['Чай с лимоном', 'Сыр косичка']],
])('%s: %j', (text, items) => {
  expect(purchaseItems(text)).toEqual(items);
});
