/*
 * Expects one visible character, even where it consists of several code points, and an empty
 * string for an empty name.
 */
import { firstCharacter } from './firstCharacter';

test.each([
  ['Вера', 'В'],
  ['и\u0306ога', 'и\u0306'],
  ['🦊 Лиса', '🦊'],
  ['👩🏽‍🍳 Мама', '👩🏽‍🍳'],
  ['🇷🇸 Милош', '🇷🇸'],
  ['❤️ Бабушка', '❤️'],
  ['', ''],
])('the first character of «%s»', (name, letter) => {
  expect(firstCharacter(name)).toBe(letter);
});
