/*
 * Runs `followRows` on lists written as short strings, with the shown rows and the expected ones
 * parsed by `read`.
 */
import { expect, test } from 'vitest';
import { followRows, type RowPhase } from './shownRows';

/**
 * A sign is one non-word character at most, because `read` matches no more than that before a
 * letter.
 */
const SIGNS: Record<RowPhase, string> = { arriving: '^', entering: '+', resting: '', leaving: '-' };
const PHASES = Object.keys(SIGNS) as RowPhase[];

/** A letter is a row; «+» before it says that it is entering, «-» that it is leaving. */
const read = (rows: string) =>
  [...rows.matchAll(/(\W?)(\w)/g)].map(([, sign, key = '']) => ({
    row: { key },
    phase: PHASES.find((phase) => SIGNS[phase] === sign) ?? 'resting',
  }));

// In the last case 16 rows leave, one over the limit of 15, so none stays to fade out.
test.each([
  ['a new one comes in', 'ac', 'abc', 'a+bc'],
  ['those that are gone keep their places', 'abcd', 'b', '-ab-c-d'],
  ['the next change does not hurry them', 'a-bc', 'a', 'a-b-c'],
  ['nor those that are arriving', '^a^b', 'ab', '^a^b'],
  ['a refused tick brings its row back', 'a-bc', 'abc', 'abc'],
  ['moved rows only move', 'abc', 'ca', 'ca-b'],
  ['a whole list goes at once', 'abcdefghijklmnopq', 'q', 'q'],
])('%s', (_case, before, rows, after) => {
  const next = read(rows).map(({ row }) => row);
  expect(followRows(read(before), next)).toEqual(read(after));
});
