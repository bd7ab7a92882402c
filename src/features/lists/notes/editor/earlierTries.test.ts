/*
 * Checks how a note is recognised as the result of an earlier try: by its author, by a text that
 * was sent and by its absence before the first try.
 */
import { expect, test } from 'vitest';
import { sampleNote } from '../sampleNote';
import { isMadeBy, withTry } from './earlierTries';

const old = sampleNote({ id: 'old', text: 'Код' });
const made = sampleNote({ id: 'made', text: 'Код' });

test.each([
  ['the first try', made, true],
  ['the second, which rewrote it', { ...made, text: 'Код — 12' }, true],
  ['an old note with the same words', old, false],
  ['the same words from another member', { ...made, authorMemberId: 'kostya' }, false],
  ['something else written meanwhile', { ...made, text: 'Wi-Fi' }, false],
])('%s', (_case, note, isOurs) => {
  // The second list already holds `made`, but the old ids are taken only on the first try.
  const tries = withTry(withTry(null, 'Код', [old]), 'Код — 12', [old, made]);
  expect(tries && isMadeBy(tries, 'anna', note)).toBe(isOurs);
});

test('without a list no note is taken for an earlier try', () => {
  expect(withTry(null, 'Код', undefined)).toBeNull();
});
