import { factToRemember, isReference } from './toRemember';

test.each([
  ['Запомни: Лиза не ест рыбу', 'Лиза не ест рыбу'],
  ['запомните пожалуйста, ключ у Валентины', 'ключ у Валентины'],
  ['имей ввиду у Миши аллергия', 'у Миши аллергия'],
  ['Мише нельзя цитрусовые запомни', 'Мише нельзя цитрусовые'],
  ['гарантия до 14 ноября, прошу запомнить.', 'гарантия до 14 ноября'],
  ['запомнить стих', null],
  ['выучить и запомнить стих', null],
])('the fact to remember in «%s»: %j', (phrase, fact) => {
  expect(factToRemember(phrase)).toBe(fact);
});

test.each([
  ['код домофона 7314', true],
  ['Пароль от вайфая: ромашка', true],
  ['показания счётчика: 00417', true],
  ['показания счётчиков 20-25', false],
  ['сменить пароль 1234', false],
  ['номер 345 по математике', false],
  ['код 7314 получить', false],
])('«%s» is something to look up later: %s', (phrase, isKept) => {
  expect(isReference(phrase)).toBe(isKept);
});
