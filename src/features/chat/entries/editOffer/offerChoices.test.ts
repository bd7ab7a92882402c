/*
 * Checks that seriesHeads keeps the first candidate of each series, skips those without one, and
 * returns nothing when seriesNote is null.
 */
import { expect, test } from 'vitest';
import { seriesHeads } from './offerChoices';

test.each([
  [['pool', 'pool', 'choir'], 'a note', ['0', '2']],
  [[null, 'pool', null], 'a note', ['1']],
  [['pool', 'choir'], null, []],
])('candidates of the series %j with %s: buttons for %j', (series, seriesNote, expected) => {
  // Each eventId is its index, so the expected lists read as positions.
  const candidates = series.map((seriesId, index) => ({
    eventId: String(index),
    title: 'Занятие',
    when: 'завтра',
    newWhen: null,
    seriesId,
  }));
  expect(seriesHeads({ candidates, seriesNote }).map(({ eventId }) => eventId)).toEqual(expected);
});
