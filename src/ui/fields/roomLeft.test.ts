/*
 * Checks the wording around each limit: 101 characters left give null, 100 the first hint.
 */
import { roomLeft } from './roomLeft';

test.each([
  [1899, null],
  [1900, 'Поместится ещё 100 символов'],
  [1999, 'Поместится ещё 1 символ'],
  [2000, 'Больше не поместится'],
  [2022, 'Слишком длинно — лишних символов: 22'],
])('%i of 2000 characters: %s', (length, words) => {
  expect(roomLeft('я'.repeat(length), 2000)).toBe(words);
});
