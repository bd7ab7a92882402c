import { checkQuestionText, prizeQuestionText, starsLabel } from './starWording';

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
  const cases = ['nominative', 'accusative', 'genitive'] as const;
  expect(cases.map((wanted) => starsLabel(count, wanted))).toEqual(labels);
});

test('questions to an adult are complete sentences, with or without a name', () => {
  const now = '2025-03-05T12:00:00Z';
  const flowers = { title: 'Полить цветы', startsAt: null, timezone: 'Europe/Moscow' };
  const ofDay = (startsAt: string) => ({ ...flowers, startsAt, rewardStars: 1 });
  expect(checkQuestionText('Маша', { ...flowers, rewardStars: 3 }, now)).toBe(
    'Маша: «Полить цветы» — готово. Засчитать 3 звезды?',
  );
  expect(checkQuestionText('Лёва', ofDay('2025-03-04T21:00:00Z'), now)).toBe(
    'Лёва: «Полить цветы» — готово. Засчитать 1 звезду?',
  );
  expect(checkQuestionText('Лёва', ofDay('2025-03-03T21:00:00Z'), now)).toBe(
    'Лёва: «Полить цветы» за 4 марта — готово. Засчитать 1 звезду?',
  );
  expect(checkQuestionText(null, flowers, now)).toBe('«Полить цветы» — готово. Засчитать?');
  expect(prizeQuestionText(null, 'Поход в кино', 50)).toBe(
    'Ребёнок просит приз «Поход в кино» за 50 звёзд. Выдать?',
  );
  expect(prizeQuestionText('Саша', 'Мороженое', 21)).toBe(
    'Саша просит приз «Мороженое» за 21 звезду. Выдать?',
  );
});
