import { checkQuestionText, prizeQuestionText } from './starWording';

test('an adult is asked in full sentences', () => {
  expect(checkQuestionText('Маша', 'Полить цветы', 3)).toBe(
    'Маша: «Полить цветы» — готово. Засчитать 3 звезды?',
  );
  expect(checkQuestionText(null, 'Полить цветы', null)).toBe('«Полить цветы» — готово. Засчитать?');
  expect(prizeQuestionText(null, 'Поход в кино', 50)).toBe(
    'Ребёнок просит приз «Поход в кино» за 50 звёзд. Выдать?',
  );
});
