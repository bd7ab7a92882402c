/*
 * Tests the two limits on undoing a change: less than a day has passed since it was made, and
 * every dated record is still ahead. Both limits are exclusive, so reaching the exact moment
 * already rules out an undo. The remaining tests cover how that moment is derived from a record.
 */
import { undoAvailable, undoMomentOf } from './undoWindow';

const MOSCOW = 'Europe/Moscow';
const CHANGED = '2025-03-05T07:00:00Z';

test.each<[string, (string | null)[], string, boolean]>([
  ['a minute before a day has passed', [], '2025-03-06T06:59:00Z', true],
  ['a whole day later', [], '2025-03-06T07:00:00Z', false],
  ['before the record starts', ['2025-03-05T12:00:00Z'], '2025-03-05T11:59:59Z', true],
  ['at the very start of the record', ['2025-03-05T12:00:00Z'], '2025-03-05T12:00:00Z', false],
  ['one of two starts is over', ['2025-03-05T08:00:00Z', CHANGED], '2025-03-05T07:30:00Z', false],
  ['a record without a date', [null], '2025-03-05T20:00:00Z', true],
])('whether a change can be undone: %s', (_, moments, now, canUndo) => {
  expect(undoAvailable(CHANGED, moments, now)).toBe(canUndo);
});

// Moscow is three hours ahead of UTC, so 21:00Z on 4 March is midnight on 5 March there, and that
// day ends 24 hours later.
test('a record without a time can be undone until its day is over', () => {
  expect(undoMomentOf('2025-03-04T21:00:00Z', false, MOSCOW)).toEqual(
    new Date('2025-03-05T21:00:00Z'),
  );
  expect(undoMomentOf(CHANGED, true, MOSCOW)).toEqual(new Date(CHANGED));
  expect(undoMomentOf(null, false, MOSCOW)).toBeNull();
});

test('a time zone that the phone does not know causes no error', () => {
  expect(undoMomentOf(CHANGED, false, 'Europe/Atlantis')).toBeInstanceOf(Date);
});
