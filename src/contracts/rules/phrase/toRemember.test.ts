/*
 * Checks which phrases are kept as facts, references or long numbers, and which similar ones are
 * left as tasks.
 */
import { factToRemember, isNumberToKeep, isReference } from './toRemember';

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

// The blini recipe passes despite its infinitive, because recipes are matched before infinitives
// are ruled out. «20-25» fails for want of three digits in a row or a digit after a colon.
test.each([
  ['код домофона 7314', true],
  ['Пароль от вайфая: ромашка', true],
  ['показания счётчика: 00417', true],
  ['рецепт блинов: взбить 2 яйца', true],
  ['рецепт от врача: забрать в 10:30', false],
  ['показания счётчиков 20-25', false],
  ['сменить пароль 1234', false],
  ['номер 345 по математике', false],
  ['код 7314 получить', false],
])('«%s» is something to look up later: %s', (phrase, isKept) => {
  expect(isReference(phrase)).toBe(isKept);
});

// At least eight digits are needed, parted only by spaces, brackets or hyphens, so the dots of a
// date break the row. The passport to collect has ten and fails by its verb.
test.each([
  ['тел. мастера 8 916 123-45-67', true],
  ['паспорт Кости 4510 123456', true],
  ['телефон маме 1000', false],
  ['паспорт забрать 4510 123456', false],
  ['полис забрать 20.10.2026', false],
])('«%s» is a number to keep: %s', (phrase, isKept) => {
  expect(isNumberToKeep(phrase)).toBe(isKept);
});
