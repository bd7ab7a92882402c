/*
 * Checks where `typeset` and `typesetSmall` let a line break, by cutting their result at its
 * ordinary spaces and showing the no-break ones as plain again.
 */
import { typeset, typesetSmall } from './typeset';

const lines = (text: string) => text.split(' ').map((piece) => piece.replaceAll('\u00A0', ' '));

test.each([
  ['Как тебя называют в семье?', ['Как', 'тебя', 'называют', 'в семье?']],
  ['Сколько тебе лет?', ['Сколько', 'тебе лет?']],
  ['Подтверждаем почту', ['Подтверждаем', 'почту']],
  ['записи «Только я» сотрутся', ['записи', '«Только я»', 'сотрутся']],
  ['Напомню в 9:00, «за день» — накануне', ['Напомню', 'в 9:00,', '«за день» —', 'накануне']],
  ['Роль — чтобы понимал', ['Роль —', 'чтобы', 'понимал']],
  ['Пиши на help@tamiro.example', ['Пиши', 'на', 'help@tamiro.example']],
  ['Согласие · выгрузка', ['Согласие ·', 'выгрузка']],
])('%s may break between %o', (title, pieces) => {
  expect(lines(typeset(title))).toEqual(pieces);
});

test.each([
  ['и можно звать близких', ['и можно', 'звать близких']],
  ['и что сегодня не отмечено', ['и что', 'сегодня', 'не отмечено']],
  ['help@tamiro.example · политика', ['help@tamiro.example ·', 'политика']],
])('in small letters %s may break between %o', (line, pieces) => {
  // The last two pieces are joined if they take at most 19 characters with their space: «звать
  // близких» takes 13, while the address with its dot and «политика» take 30 and stay apart.
  expect(lines(typesetSmall(line))).toEqual(pieces);
});
