/*
 * Pins down the rules for alias lists: how text is split, how duplicates are dropped, what a tap
 * adds or removes, and which words map to an invite role.
 */
import { cleanAliases, inviteRoleOfAlias, parseAliases, toggleAlias } from './aliases';

const twenty = Array.from({ length: 20 }, (_, index) => `слово ${index}`);

test('alias text: blanks and empty items go, the first 20 stay', () => {
  // The second «мама» stays: parsing only splits and trims. Duplicates are the business of
  // `cleanAliases`.
  expect(parseAliases(' мама , ,мамуля,, мама ')).toEqual(['мама', 'мамуля', 'мама']);
  expect(parseAliases('')).toEqual([]);
  const many = Array.from({ length: 25 }, (_, i) => `имя${i}`);
  expect(parseAliases(many.join(','))).toEqual(many.slice(0, 20));
});

test('a list keeps each word once, as it was first written', () => {
  expect(cleanAliases(['Тётя', 'тётя', '', ' «» ', '  няня '])).toEqual(['Тётя', 'няня']);
});

// The long name must come through untouched when another word is added. In the last row the list
// is full: the new word lands in position 21 and is cut off, so the old ones win.
test.each([
  { list: ['мама'], word: 'папа', single: true, result: ['папа'] },
  { list: ['Мама'], word: 'мама', single: true, result: [] },
  { list: ['Тётя', 'Зайка'], word: 'тетя', single: false, result: ['Зайка'] },
  { list: ['Сын', 'Зайка'], word: 'сын', single: false, result: ['Зайка'] },
  { list: ['Зайка'], word: 'сын', single: false, result: ['Зайка', 'сын'] },
  {
    list: ['Константинушка наш дорогой'],
    word: 'Костя',
    single: false,
    result: ['Константинушка наш дорогой', 'Костя'],
  },
  { list: twenty, word: 'двадцать первое', single: false, result: twenty },
])('$list, tapped «$word»: $result', ({ list, word, single, result }) => {
  expect(toggleAlias(list, word, single)).toEqual(result);
});

test.each([
  ['Мама', 'mom'],
  ['дедушка', 'grandpa'],
  ['тётя', null],
])('the invite role for the alias %s: %s', (alias, role) => {
  expect(inviteRoleOfAlias(alias)).toBe(role);
});
