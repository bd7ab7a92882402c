/*
 * Runs `openInPlace` on lists written as short strings, and compares the ids that come out, in
 * order.
 */
import { openInPlace } from './openInPlace';

/** «bread ✓» is done, «bread #week» is a turn of a repeating task. */
const read = (list: string) =>
  list
    .split(', ')
    .filter(Boolean)
    .map((item) => ({
      id: item.split(' ')[0] ?? '',
      seriesId: item.match(/#(\w+)/)?.[1],
      isDone: item.includes('✓'),
    }));

// Columns: name, list as placed, latest list, expected ids. In the last case the ticked «bins»
// still holds the series «week», so «trash» has to wait.
test.each([
  ['a ticked one stays', 'bread, milk, tea', 'bread, tea, milk ✓', 'bread, milk, tea'],
  ['a deleted one leaves', 'bread, milk', 'milk', 'milk'],
  ['a new one comes last', 'bread, milk', 'soap, bread, milk', 'bread, milk, soap'],
  ['so does one that was put back', 'bread, milk ✓', 'milk, bread', 'bread, milk'],
  ['a repeating one isn’t there twice', 'bins #week', 'trash #week, bins ✓ #week', 'bins'],
])('%s', (_case, placed, latest, open) => {
  const shown = openInPlace(read(placed), read(latest), ({ isDone }) => isDone);
  expect(shown.map(({ id }) => id).join(', ')).toBe(open);
});
