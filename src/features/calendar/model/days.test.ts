/*
 * Checks which records the calendar shows and how they are laid out as week cells, month cells and
 * agenda days. All the layouts share one map with a single busy day, 7 March 2026, and take today
 * as Wednesday the 4th and the selection as Friday the 6th.
 */
import { expect, test } from 'vitest';
import { sampleEntry } from '@/time/sampleEntry';
import { wallFromDayKey } from '@/time/wallDate';
import { agendaDays, type DayCell, monthCells, visibleEntries, weekCells } from './days';

const today = wallFromDayKey('2026-03-04');
const friday = wallFromDayKey('2026-03-06');
const buckets = new Map([['2026-03-07', [sampleEntry()]]]);

/**
 * Day numbers of the cells that pass the check; gaps of a month are dropped.
 */
const daysThat = (cells: (DayCell | null)[], has: (cell: DayCell) => boolean) =>
  cells.flatMap((cell) => (cell && has(cell) ? cell.wall.day : []));

// «gone» stands for an id that matches no record: the result is empty, not everybody's records.
test.each([
  ['all', ['early', 'done', 'nobody']],
  ['lev', ['done']],
  // A record without participants belongs to its author.
  ['grandma', ['nobody']],
  ['gone', []],
])('the filter %s shows %j', (who, ids) => {
  // The earliest record is put last on purpose, so the expected order proves the sorting. The
  // cancelled and the undated one must not appear under any filter.
  const records = [
    sampleEntry({ id: 'done', recordType: 'TASK', completedAt: '2025-03-04T10:00:00Z' }),
    sampleEntry({ id: 'nobody', participantIds: [], authorId: 'grandma' }),
    sampleEntry({ id: 'cancelled', status: 'CANCELLED' }),
    sampleEntry({ id: 'undated', recordType: 'TASK', startsAt: null }),
    sampleEntry({ id: 'early', startsAt: '2025-03-05T06:00:00Z', participantIds: ['anna'] }),
  ];
  expect(visibleEntries(records, who).map(({ id }) => id)).toEqual(ids);
});

test('a week starts on Monday and marks past, current, selected and busy days', () => {
  const cells = weekCells(friday, today, buckets);
  expect(daysThat(cells, () => true)).toEqual([2, 3, 4, 5, 6, 7, 8]);
  expect(daysThat(cells, (cell) => cell.isPast)).toEqual([2, 3]);
  expect(daysThat(cells, (cell) => cell.isToday)).toEqual([4]);
  expect(daysThat(cells, (cell) => cell.isSelected)).toEqual([6]);
  expect(daysThat(cells, (cell) => cell.entries.length > 0)).toEqual([7]);
});

// March 2026 starts on a Sunday: 6 gaps and 31 days make 37 places, rounded up to 42. February
// 2027 starts on a Monday and fills exactly 28, with no gaps.
test.each([
  ['2026-03-10', 6, 42, [1, 7, 8, 14, 15, 21, 22, 28, 29]],
  ['2027-02-10', 0, 28, [6, 7, 13, 14, 20, 21, 27, 28]],
  ['2020-02-10', 5, 35, [1, 2, 8, 9, 15, 16, 22, 23, 29]],
])('the month of %s has %i gaps at its start and %i cells', (day, gaps, places, weekends) => {
  const cells = monthCells(wallFromDayKey(day), today, buckets);
  // Cells are objects and gaps are null, so the index of the first cell equals the number of gaps
  // before it.
  expect([cells.findIndex(Boolean), cells.length]).toEqual([gaps, places]);
  expect(daysThat(cells, (cell) => cell.isWeekend)).toEqual(weekends);
});

test('the agenda of a week begins with the selected day; a month lists that day alone', () => {
  const listed = (isMonth: boolean) =>
    agendaDays(friday, isMonth, buckets).map(({ wall }) => wall.day);
  // The list runs on past Sunday the 8th, where the week's cells end.
  expect(listed(false)).toEqual([6, 7, 8, 9, 10, 11, 12]);
  expect(listed(true)).toEqual([6]);
});
