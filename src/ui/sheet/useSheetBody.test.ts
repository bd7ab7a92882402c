/*
 * Feeds each list of subjects through `bodyAfter`, one at a time, and compares the body that
 * remains at the end.
 */
import { bodyAfter, type SheetBody } from './useSheetBody';

const milk = { id: 'a', title: 'Молоко' };
const renamed = { id: 'a', title: 'Кефир' };
const bread = { id: 'b', title: 'Хлеб' };

test.each<[string, unknown[], SheetBody<unknown>]>([
  ['a later copy keeps what is typed', [milk, renamed], { shown: renamed, key: 1, visible: true }],
  [
    'closing keeps the last copy',
    [milk, renamed, null],
    { shown: renamed, key: 1, visible: false },
  ],
  ['the same record opens afresh', [milk, null, milk], { shown: milk, key: 2, visible: true }],
  ['another record starts afresh', [milk, bread], { shown: bread, key: 2, visible: true }],
  ['so does another mode', ['task', 'event'], { shown: 'event', key: 2, visible: true }],
])('%s', (_case, subjects, body) => {
  // Starts closed with key 0, so the first opening gives 1. For milk, null, milk the keys are 1,
  // 1, 2: closing keeps the key, reopening raises it.
  expect(
    subjects.reduce<SheetBody<unknown>>(bodyAfter, { shown: null, key: 0, visible: false }),
  ).toEqual(body);
});
