import { cleanAliases, inviteRoleOfAlias, toggleAlias } from './aliases';

const twenty = Array.from({ length: 20 }, (_, index) => `слово ${index}`);

test('a list keeps each word once, as it was first written', () => {
  expect(cleanAliases(['Тётя', 'тётя', '', ' «» ', '  няня '])).toEqual(['Тётя', 'няня']);
});

test.each([
  { list: ['мама'], word: 'папа', single: true, result: ['папа'] },
  { list: ['Мама'], word: 'мама', single: true, result: [] },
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
])('%s: %s', (alias, role) => {
  expect(inviteRoleOfAlias(alias)).toBe(role);
});
