/*
 * Checks the Russian wording for stars, first the bare labels and then the full questions put to
 * an adult. The questions use the accusative, so a mistake in the forms would show in both.
 */
import { checkQuestionText, prizeQuestionText, starsLabel } from './starWording';

// The last digit isn't enough to choose a form: 21 is singular, but 11 is not. Negative counts are
// inflected by their absolute value and carry a typographic minus, not a hyphen.
test.each([
  [0, '0 звёзд', '0 звёзд', '0 звёзд'],
  [1, '1 звезда', '1 звезду', '1 звезды'],
  [3, '3 звезды', '3 звезды', '3 звёзд'],
  [5, '5 звёзд', '5 звёзд', '5 звёзд'],
  [11, '11 звёзд', '11 звёзд', '11 звёзд'],
  [21, '21 звезда', '21 звезду', '21 звезды'],
  [22, '22 звезды', '22 звезды', '22 звёзд'],
  [-3, '−3 звезды', '−3 звезды', '−3 звёзд'],
])('%i stars: nominative «%s», accusative «%s», genitive «%s»', (count, ...labels) => {
  // The order must match the label columns of the table.
  const cases = ['nominative', 'accusative', 'genitive'] as const;
  expect(cases.map((wanted) => starsLabel(count, wanted))).toEqual(labels);
});

test('questions to an adult are complete sentences, with or without a name', () => {
  expect(checkQuestionText('Маша', 'Полить цветы', 3)).toBe(
    'Маша: «Полить цветы» — готово. Засчитать 3 звезды?',
  );
  expect(checkQuestionText('Лёва', 'Вынести мусор', 1, '4 марта')).toBe(
    'Лёва: «Вынести мусор» за 4 марта — готово. Засчитать 1 звезду?',
  );
  expect(checkQuestionText(null, 'Полить цветы', null)).toBe('«Полить цветы» — готово. Засчитать?');
  expect(prizeQuestionText(null, 'Поход в кино', 50)).toBe(
    'Ребёнок просит приз «Поход в кино» за 50 звёзд. Выдать?',
  );
  expect(prizeQuestionText('Саша', 'Мороженое', 21)).toBe(
    'Саша просит приз «Мороженое» за 21 звезду. Выдать?',
  );
});
