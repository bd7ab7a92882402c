import { expect, test } from 'vitest';
import { purchasePatch } from './purchasePatch';

const opened = { title: 'Молоко', details: '2 л' };
const renamed = { title: 'Кефир', details: '2 л' };

test.each([
  ['only blanks were added', ' Молоко ', '2 л ', opened, null],
  ['a new title', 'Сливки', '2 л', opened, { title: 'Сливки' }],
  ['the details were emptied', 'Молоко', ' ', opened, { details: null }],
  ['somebody renamed it meanwhile', 'Молоко', '1 л', renamed, { details: '1 л' }],
  ['both thought of the same', 'Кефир', '2 л', renamed, null],
])('the change that is sent: %s', (_case, title, details, current, patch) => {
  expect(purchasePatch({ title, details }, opened, current)).toEqual(patch);
});
