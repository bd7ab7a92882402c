/*
 * Checks the rules for what still waits for the member: whether the last entry is an open
 * question, which entries need a decision, and where the pill for those out of view leads. The
 * first two read sample entries, while the pill's cases need only ids, list keys and the set of
 * visible keys.
 */
import { expect, test } from 'vitest';
import { awaitingAnswer, openEntryIds, quickReplies } from './awaiting';
import { outOfSight } from './outOfSight';
import { answered, said } from './sampleEntries';

const question = (status = 'SHOWN') =>
  answered('question', 'clarification', { status, payload: { field: 'startsAt', hasDate: true } });
/**
 * Each boolean stands for one record of the card and says whether it was stored without asking.
 */
const card = (id: string, stored: boolean[], status = 'PENDING') =>
  answered(id, 'card', {
    status,
    payload: { records: stored.map((autoConfirmed) => ({ autoConfirmed })) },
  });

test.each([
  ['open and last', [said('a'), question()], true],
  ['taken back', [question('CANCELED')], false],
  ['followed by something else', [question(), answered('b')], false],
])('a question that is %s', (_, entries, waits) => {
  expect(awaitingAnswer(entries)).toBe(waits);
  // The sample question names no time zone, so the one passed here counts.
  expect(quickReplies(entries, '2025-03-03T06:00:00Z', 'Europe/Moscow')[0]).toEqual(
    waits ? { label: '9:00', text: 'в 9:00', send: true } : undefined,
  );
});

test('entries that Тамиро has handled on his own are not open', () => {
  const entries = [
    said('message', { status: 'PENDING' }),
    question(),
    card('stored', [true, true]),
    card('partly stored', [true, false]),
    card('decided', [false], 'DONE'),
    answered('applied', 'edit_offer', { payload: { resolution: { auto: true } } }),
    answered('offer', 'edit_offer'),
    answered('notice', 'notice'),
  ];
  // One record that isn't stored yet keeps a card open, hence «partly stored» but not «stored».
  // The member's own pending message never counts.
  expect(openEntryIds(entries)).toEqual(['question', 'partly stored', 'offer']);
});

test.each([
  ['nothing before the first report', 'ab', null, false, null],
  ['nothing while all are seen', 'cd', 'cd', false, null],
  ['one that no loaded page holds', 'z', 'cd', true, { count: 1, target: 'z', above: true }],
  ['the newer of two above', 'ab', 'cd', false, { count: 2, target: 'b', above: true }],
  ['the one below first', 'ae', 'cd', false, { count: 2, target: 'e', above: false }],
  ['not the one that is sliding in', 'ae', 'cd', true, { count: 1, target: 'a', above: true }],
])('the pill leads to %s', (_, open, visible, followsEnd, pill) => {
  // Each letter is an entry. With `cd` visible, the view starts at index 2, so `a` and `b` are
  // above it and `e` is below. `z` isn't among the keys and gets index -1, which also counts as
  // above.
  const seen = visible === null ? null : new Set(visible);
  expect(outOfSight([...open], [...'abcde'], seen, followsEnd)).toEqual(pill);
});
