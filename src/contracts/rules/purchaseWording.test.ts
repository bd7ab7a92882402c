/*
 * Checks how a quantity is split off a purchase title or read from its details, and how chips and
 * notices word it. The tables pair an input with the exact text expected, so a change in spelling,
 * spacing or declension shows up here.
 */
import {
  forPeopleText,
  purchaseChipLabel,
  purchaseNoticeHead,
  quantityOfDetails,
  splitPurchaseQuantity,
} from './purchaseWording';

// The quantity must close the text and have a blank before its number, which is why «молоко2 л»
// and «молоко 2 л.» stay whole. Amounts pass through a number, so «1,50» becomes 1.5 and «02»
// becomes 2.
test.each([
  ['молоко 2 л', 'молоко', '2 л'],
  ['сахар 1,5 кг', 'сахар', '1.5 кг'],
  ['вода 0,5л', 'вода', '0.5 л'],
  ['яйца 10 штук', 'яйца', '10 шт'],
  ['Сок 1 Литр', 'Сок', '1 л'],
  ['сливки 200 миллилитров ', 'сливки', '200 мл'],
  ['масло 2 пачки', 'масло', '2 пачки'],
  ['масло 5 пачек', 'масло', '5 пачек'],
  ['масло 1,50 пачки', 'масло', '1.5 пачки'],
  ['хлеб 21 пакет', 'хлеб', '21 пакет'],
  ['кефир 1 % 02 л', 'кефир 1 %', '2 л'],
  [' хлеб ', 'хлеб', null],
  ['2 л', '2 л', null],
  ['молоко 2 л.', 'молоко 2 л.', null],
  ['молоко2 л', 'молоко2 л', null],
  ['молоко 1 л и 2 л', 'молоко 1 л и 2 л', null],
])('title and quantity of «%s»', (text, title, quantity) => {
  expect(splitPurchaseQuantity(text)).toEqual({ title, quantity });
});

// Details must be a quantity and nothing else. Unlike in a title, a blank is required between
// number and unit, so «2пачки» gives null.
test.each([
  [' 3 кг ', '3 кг'],
  ['2пачки', null],
  ['обезжиренное', null],
  ['3 кг картошки', null],
  [null, null],
])('quantity in the details «%s»', (details, quantity) => {
  expect(quantityOfDetails(details)).toBe(quantity);
});

test('a chip shows the quantity of a purchase, but no other details', () => {
  expect(purchaseChipLabel({ title: 'Сыр', details: '300 г' })).toBe('Сыр 300 г');
  expect(purchaseChipLabel({ title: 'Сыр', details: 'твёрдый' })).toBe('Сыр');
});

// 21 follows its last digit, but 11 is an exception and takes the form for many.
test.each([
  [1, 'на 1 человека'],
  [3, 'на 3 человека'],
  [5, 'на 5 человек'],
  [11, 'на 11 человек'],
  [21, 'на 21 человека'],
])('wording for %i people', (people, text) => {
  expect(forPeopleText(people)).toBe(text);
});

const borsch = { title: 'Продукты для борща' };

// With a replaced purchase the heading names it, with or without a number of people. The last row
// shows that a number of people alone is no ground for a heading: the reason has to fit too.
test.each<[Parameters<typeof purchaseNoticeHead>[0], string | null]>([
  [
    { reason: 'kit_expanded', people: 4, replaced: borsch },
    'Расписал «Продукты для борща» на 4 человека:',
  ],
  [{ reason: 'kit_expanded', replaced: borsch }, 'Вместо «Продукты для борща» в списке покупок:'],
  [{ reason: 'purchase_stored', people: 2 }, 'Добавил в покупки на 2 человека:'],
  [{ reason: 'purchase_stored' }, null],
  [{ reason: 'memory_saved', people: 2 }, null],
])('heading of the purchase notice %o', (notice, head) => {
  expect(purchaseNoticeHead(notice)).toBe(head);
});
