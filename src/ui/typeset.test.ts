import { typeset, typesetSmall } from './typeset';

const lines = (text: string) => text.split(' ').map((piece) => piece.replaceAll('\u00A0', ' '));

test.each([
  ['Как тебя называют в семье?', ['Как', 'тебя', 'называют', 'в семье?']],
  ['Сколько тебе лет?', ['Сколько', 'тебе лет?']],
  ['Подтверждаем почту', ['Подтверждаем', 'почту']],
  ['записи «Только я» сотрутся', ['записи', '«Только я»', 'сотрутся']],
  ['Роль — чтобы понимал', ['Роль —', 'чтобы', 'понимал']],
  ['Согласие · выгрузка', ['Согласие ·', 'выгрузка']],
])('%s may break between %o', (title, pieces) => {
  expect(lines(typeset(title))).toEqual(pieces);
});

test('a small line takes company along', () => {
  expect(lines(typesetSmall('и можно звать близких'))).toEqual(['и можно', 'звать близких']);
});
