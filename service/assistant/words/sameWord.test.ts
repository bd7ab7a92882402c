/*
 * Fixes which Russian word forms count as one word, and which past forms report a task as done.
 */
import { isReportOf, isSameWord } from './sameWord';

test.each([
  ['бассейна', 'бассейн', true],
  ['кружка', 'кружок', true],
  ['колготок', 'колготки', true],
  ['родительское', 'родительского', true],
  ['стол', 'стоматолог', false],
  ['хлеб', 'хлебцы', false],
  ['собрание', 'собрать', false],
  ['заказ', 'заказать', false],
])('«%s» and «%s» are the same word: %s', (one, other, isSame) => {
  expect(isSameWord(one, other)).toBe(isSame);
});

// «Помыла» is cut to «помы» and «помочь» to «помо»: they share three letters where four are
// needed, so the report doesn't match.
test.each([
  ['оплатила', 'оплатить', true],
  ['вынес', 'вынести', true],
  ['испекла', 'испечь', true],
  ['подмел', 'подмести', true],
  ['помыта', 'помыть', true],
  ['забыла', 'забрать', false],
  ['помыла', 'помочь', false],
  ['записал', 'написать', false],
])('«%s» reports that «%s» is done: %s', (told, infinitive, isSame) => {
  expect(isReportOf(told, infinitive)).toBe(isSame);
});
