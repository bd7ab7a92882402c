/*
 * Pins down which raw phrases count as a finished deed, which as a mere remark, and which as
 * neither.
 */
import { isRemark, isReport } from './reports';

// Once «и» is dropped, «хлеб и молоко купил» has its verb at index 2, so it counts only because at
// most one word or a new clause follows.
test.each([
  ['сделал уроки', true],
  ['Купила хлеб', true],
  ['уже вынесла мусор', true],
  ['убралась в комнате', true],
  ['Лиза помыла посуду', true],
  ['хлеб и молоко купил', true],
  ['посуда помыта', true],
  ['заболел Миша', false],
  ['сломался кран', false],
  ['хлеб купил, молока не было', true],
  ['хлеб и молоко купил, сыра не было', true],
  ['хлеб и молоко купил папа', true],
  ['не сделал уроки', false],
  ['уроки не сделал', false],
  ['проверить, сделал ли Лёва уроки', false],
  ['закончился порошок', false],
  ['сделать уроки', false],
  ['купальник', false],
])('«%s» reports that something is done: %s', (phrase, isDone) => {
  expect(isReport(phrase)).toBe(isDone);
});

// «Внуки приехали» passes only through «всё хорошо», as the verb alone, without a pronoun, is no
// remark.
test.each([
  ['я уже дошла до дома, не волнуйтесь', true],
  ['он уснул наконец', true],
  ['доехали нормально', true],
  ['уже дома', true],
  ['внуки приехали, всё хорошо', true],
  ['ребёнок спит не звоните', true],
  ['проверить, всё ли в порядке', false],
  ['сломался кран', false],
  ['приехала посылка', false],
  ['я хочу на йогу', false],
  ['мы в отпуске', false],
])('«%s» is a mere remark: %s', (phrase, isMere) => {
  expect(isRemark(phrase)).toBe(isMere);
});
