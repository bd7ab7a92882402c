/*
 * Checks which fields are sent when the typed texts, the purchase as opened and its current state
 * differ.
 */
import { expect, test } from 'vitest';
import { purchasePatch } from './purchasePatch';

const opened = { title: 'Молоко', details: '2 л', visibility: 'FAMILY' } as const;
/**
 * Stands for a rename by somebody else while the sheet was open. An untouched title must not send
 * «Молоко» back over «Кефир», and typing «Кефир» as well needs no request.
 */
const renamed = { ...opened, title: 'Кефир' };

test.each([
  ['only blanks were added', ' Молоко ', '2 л ', opened, null],
  ['a new title', 'Сливки', '2 л', opened, { title: 'Сливки' }],
  ['the details were emptied', 'Молоко', ' ', opened, { details: null }],
  ['somebody renamed it meanwhile', 'Молоко', '1 л', renamed, { details: '1 л' }],
  ['both thought of the same', 'Кефир', '2 л', renamed, null],
])('the change that is sent: %s', (_case, title, details, current, patch) => {
  expect(purchasePatch({ title, details, onlyMine: false }, opened, current)).toEqual(patch);
});

// The details equal the opened ones in both cases, so they are left out. Visibility is sent while
// the current purchase is FAMILY and dropped once it is PRIVATE.
test('what is typed as a secret is hidden by the same request, unless it already is', () => {
  const typed = { title: 'Часы', details: '2 л', onlyMine: true };
  const hidden = { ...opened, visibility: 'PRIVATE' } as const;
  expect(purchasePatch(typed, opened, opened)).toEqual({ title: 'Часы', visibility: 'PRIVATE' });
  expect(purchasePatch(typed, opened, hidden)).toEqual({ title: 'Часы' });
});
