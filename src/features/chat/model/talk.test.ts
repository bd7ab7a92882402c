/*
 * Checks how a talk absorbs successive fetches of the history: what is kept, what counts as news,
 * and which objects are reused.
 */
import { expect, test } from 'vitest';
import { said } from './sampleEntries';
import { continueTalk, openTalk } from './talk';

const fetched = (ids: string) => [...ids].map((id) => said(id));

// In the third case, `efg` pushes out `c` and `d`. The next fetch holds them again, so the count
// returns to 0, while `f` and `g` remain arrived.
test.each([
  ['an answer pushes nothing out of the talk', ['cde', 'def'], 'cdef', 'f', 1],
  ['an older page is no news', ['cde', 'abcde'], 'abcde', '', 0],
  ['an older page brings back what was pushed out', ['cde', 'efg', 'bcdefg'], 'bcdefg', 'fg', 0],
  ['the first words of an empty chat are news', ['', 'ab'], 'ab', 'ab', 0],
  ['after more than a page of news, no gap is glossed over', ['abc', 'xyz'], 'xyz', '', 0],
])('%s', (_, [first = '', ...later], entries, arrived, pushedOut) => {
  const talk = later.map(fetched).reduce(continueTalk, openTalk(fetched(first)));

  expect(talk.entries.map(({ id }) => id).join('')).toBe(entries);
  expect([...talk.arrived].join('')).toBe(arrived);
  expect(talk.pushedOut).toBe(pushedOut);
});

test('unchanged entries keep their identity when the pages shift', () => {
  const before = openTalk(fetched('abc'));
  expect(continueTalk(before, fetched('abc')).entries).toBe(before.entries);

  // `a` is kept from before and `b` is equal, so both are the old objects. `c` has a new status
  // and `d` is new.
  const { entries } = continueTalk(before, [said('b'), said('c', { status: 'FAILED' }), said('d')]);
  expect(entries.map((entry) => before.entries.includes(entry))).toEqual([
    true,
    true,
    false,
    false,
  ]);
});
