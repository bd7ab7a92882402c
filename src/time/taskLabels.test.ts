/*
 * Checks the captions of tasks against one fixed moment, 15 minutes before midnight in Moscow, so
 * that a slip between UTC and local days would show.
 */
import { taskAddedCaption, taskDueLabel, turnLabel } from './taskLabels';

const MOSCOW = 'Europe/Moscow';
/** Wednesday, 4 March, 23:45 in Moscow. */
const now = '2026-03-04T20:45Z';

// 21:30 UTC is 00:30 on 5 March in Moscow, hence tomorrow, though only 45 minutes away. Midnight
// without a mark means all day; marked as timed, it shows 00:00.
test.each([
  [null, undefined, 'без срока'],
  ['2026-03-03T21:00Z', undefined, 'сегодня'],
  ['2026-03-03T21:00Z', false, 'сегодня в 00:00'],
  ['2026-03-04T06:00Z', undefined, 'сегодня в 09:00'],
  ['2026-03-04T06:00Z', true, 'сегодня'],
  ['2026-03-04T21:30Z', false, 'завтра в 00:30'],
  ['2026-03-02T21:00Z', true, 'вт, 3 мар'],
  ['2027-01-01T15:30Z', false, 'пт, 1 янв 2027 в 18:30'],
])('due at %s, all day %s: %s', (startsAt, allDay, label) => {
  expect(taskDueLabel({ startsAt, allDay }, now, MOSCOW)).toBe(label);
});

// A turn is missed once its whole local day is over: 23:59 on 3 March is, midnight a minute later
// isn't.
test.each([
  ['2026-03-02T21:00Z', true, 'Повторяется · вт, 3 мар'],
  ['2026-03-03T20:59Z', false, 'Повторяется · вт, 3 мар в 23:59'],
  ['2026-03-03T21:00Z', true, 'Повторяется'],
  ['2026-03-11T06:00Z', false, 'Повторяется'],
  [null, undefined, 'Повторяется'],
])('the turn of %s, all day %s: %s', (startsAt, allDay, label) => {
  expect(turnLabel({ startsAt, allDay }, now, MOSCOW)).toBe(label);
});

test.each([
  ['2026-03-03T21:00Z', 'Анна', 'Анна · добавлено сегодня'],
  ['2026-03-03T20:59Z', null, 'Добавлено вчера'],
  ['2026-02-22T10:00Z', null, 'Добавлено 22 февраля'],
])('added at %s by %s: %s', (createdAt, author, caption) => {
  expect(taskAddedCaption({ createdAt }, author, now, MOSCOW)).toBe(caption);
});
