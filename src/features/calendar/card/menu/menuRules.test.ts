/*
 * Checks which choices a record's menu offers, when deletion warns about purchases or the end of a
 * repeat, and which note follows a cancellation. Records are built from sampleEntry with each
 * row's overrides, and VIEW fixes the clock, so that 'today' is 5 March in Moscow.
 */
import type { CalendarEntryDetail } from '@/contracts/calendar';
import { sampleEntry } from '@/time/sampleEntry';
import { cancelNote, deleteQuestion, menuChoices } from './menuRules';

const TASK = { recordType: 'TASK' } as const;
/**
 * Makes a lesson out of an event, and a repeating task when combined with TASK.
 */
const SERIES = { seriesId: 'weekly', repeat: { weekdays: [3], endsOn: null, cadence: null } };
const CANCELLED = { status: 'CANCELLED' } as const;
const VIEW = { isLocked: false, now: new Date('2025-03-05T10:00:00Z'), timeZone: 'Europe/Moscow' };

// The names are compared in order, so the rows also fix the sequence in the menu. A lock leaves
// only sharing, cancellation removes sharing, and both together give an empty menu.
test.each<[string, Partial<CalendarEntryDetail>, boolean, string[]]>([
  ['an event', {}, false, ['share', 'cancel', 'delete']],
  ['a lesson', SERIES, false, ['share', 'cancelOne', 'cancelSeries']],
  ['a cancelled lesson', { ...SERIES, ...CANCELLED }, false, ['delete']],
  ['a task', TASK, false, ['share', 'delete']],
  ['a repeating task', { ...TASK, ...SERIES }, false, ['share', 'stopRepeat', 'delete']],
  ['the same, cancelled', { ...TASK, ...SERIES, ...CANCELLED }, false, ['delete']],
  ['a locked task', { ...TASK, ...SERIES }, true, ['share']],
  ['the same, cancelled', { ...TASK, ...CANCELLED }, true, []],
])('the menu of %s', (_record, fields, isLocked, names) => {
  const entry = { ...sampleEntry(), source: null, repeat: null, purchases: [], ...fields };
  expect(menuChoices(entry, { ...VIEW, isLocked }).map(({ name }) => name)).toEqual(names);
});

// Up to two titles are named and the rest counted: three purchases give two names and 'ещё 1'.
test.each([
  [[], ''],
  [['торт'], ' Уйдут и покупки: торт.'],
  [['торт', 'свечи'], ' Уйдут и покупки: торт и свечи.'],
  [['торт', 'свечи', 'сок'], ' Уйдут и покупки: торт, свечи и ещё 1.'],
])('deleting with %j still to buy', (titles, warning) => {
  // Already bought, so no expected text mentions it, even when it is the only purchase.
  const bought = { id: 'bought', title: 'шарики', boughtAt: '2025-03-05T10:00:00Z' };
  const open = titles.map((title) => ({ id: title, title, boughtAt: null }));
  expect(deleteQuestion([bought, ...open], false)).toBe(`Точно удалить?${warning} Нажми ещё раз`);
  const all = `Точно удалить? Следующих дней тоже не будет.${warning} Нажми ещё раз`;
  expect(deleteQuestion([bought, ...open], true)).toBe(all);
});

// The warning is due only for the open turn of a repeating task that is today's.
test.each<[string, Partial<CalendarEntryDetail>, boolean]>([
  ['a task of every Wednesday', { ...TASK, ...SERIES }, true],
  [
    'the same, done: the next one stands',
    { ...TASK, ...SERIES, completedAt: '2025-03-05T10:00:00Z' },
    false,
  ],
  [
    'yesterday’s turn: today’s stands beside it',
    { ...TASK, ...SERIES, startsAt: '2025-03-04T15:00:00Z' },
    false,
  ],
  ['a single task', TASK, false],
  ['a cancelled lesson', { ...SERIES, ...CANCELLED }, false],
])('whether deleting %s warns that the repeat ends', (_name, fields, isLastTurn) => {
  const entry = { ...sampleEntry(), source: null, repeat: null, purchases: [], ...fields };
  const question = menuChoices(entry, VIEW).find(({ name }) => name === 'delete')?.confirm;
  // Without a delete choice or its question this would be undefined, which fails even the rows
  // that expect false.
  expect(question?.includes('Следующих дней тоже не будет')).toBe(isLastTurn);
});

// An undefined count means that only this lesson was cancelled, even if 'series' was asked for.
// Zero gives a note only with the 'series' scope.
test.each([
  ['one', undefined, 'Отменено только это занятие — остальные по расписанию'],
  ['series', undefined, 'Отменено только это занятие — остальные по расписанию'],
  ['series', 0, 'Серия отменена'],
  ['series', 4, 'Это повторяющаяся запись — отменены и следующие повторы (4)'],
  [undefined, 2, 'Это повторяющаяся запись — отменены и следующие повторы (2)'],
  [undefined, 0, null],
] as const)('note after cancelling with scope %s and %s later records', (scope, count, note) => {
  expect(cancelNote(scope, count)).toBe(note);
});
