import { roomLeft, roomNews } from './roomLeft';

test.each([
  [1899, null, null],
  [1900, 'Поместится ещё 100 символов', null],
  [1999, 'Поместится ещё 1 символ', null],
  [2000, 'Больше не поместится', 'Больше не поместится'],
  [2022, 'Слишком длинно — лишних символов: 22', 'Слишком длинно'],
])('%i of 2000 characters: %s', (length, words, news) => {
  const room = roomLeft('я'.repeat(length), 2000);
  expect([room, room && roomNews(room)]).toEqual([words, news]);
});
