/*
 * Declines a name and looks for its forms among the single words of a phrase, both normalised.
 */
import { formsOf } from './names';
import { wordsOf } from './words';

// «Ия» has a one-letter stem, too short to decline, so «Ии» isn't found. The forms of «Анна
// Петрова» contain a space, which no single word does.
test.each([
  ['Ася', 'забрать Асю', true],
  ['Ася', 'с Асей', true],
  ['Лев', 'футбол Льва', true],
  ['Лев', 'с Левом', true],
  [' Лёва ', 'ЛЕВУ, не забыть', true],
  ['Павел', 'с Павлом', true],
  ['Игорёк', 'у Игорька', true],
  ['Андрей', 'с Андреем', true],
  ['Игорь', 'с Игорем', true],
  ['Юлия', 'к Юлии', true],
  ['Max', 'позвонить max', true],
  ['Ия', 'Ия', true],
  ['Ия', 'у Ии', false],
  ['Аня', 'Анюта', false],
  ['Олег', 'Ольга', false],
  ['Поля', 'полы', false],
  ['Анна Петрова', 'Анна Петрова', false],
  ['', 'а у нас', false],
])('the name «%s» is found in «%s»: %s', (name, phrase, isFound) => {
  expect(wordsOf(phrase).some((word) => formsOf(name).has(word))).toBe(isFound);
});
