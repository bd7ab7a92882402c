/*
 * Checks how tasks are grouped, captioned and laid out as rows. The clock stands at 23:45 in
 * Moscow, so a mistake of one hour or one zone moves a task to another day. Rows are reduced to
 * short strings, which lets a whole section be compared at once.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { sampleEntry } from '@/time/sampleEntry';
import { groupTasks, taskCaption, taskRows } from './taskRows';

const timeZone = 'Europe/Moscow';
/** Wednesday, 4 March, 23:45 in Moscow. */
const now = '2026-03-04T20:45Z';
/**
 * The first minute of 4 March in Moscow; YESTERDAY is one minute earlier.
 */
const TODAY = '2026-03-03T21:00Z';
const YESTERDAY = '2026-03-03T20:59Z';

const task = (fields: Partial<CalendarEntry>) => sampleEntry({ recordType: 'TASK', ...fields });

// 21:00Z is midnight of 5 March in Moscow but 22:00 on the 4th in Berlin. A timed task follows the
// phone and is due today, while a whole day keeps its own date and comes later. Being completed
// outweighs any day; waiting for a check doesn't.
test.each([
  [{ startsAt: YESTERDAY }, timeZone, 'overdue'],
  [{ startsAt: TODAY }, timeZone, 'today'],
  [{ startsAt: '2026-03-04T21:00Z' }, timeZone, 'later'],
  [{ startsAt: '2026-03-04T21:00Z', allDay: false }, 'Europe/Berlin', 'today'],
  [{ startsAt: '2026-03-04T21:00Z', allDay: true }, 'Europe/Berlin', 'later'],
  [{ startsAt: null }, timeZone, 'noDue'],
  [{ startsAt: YESTERDAY, completedAt: now }, timeZone, 'completed'],
  [{ startsAt: null, completedAt: now }, timeZone, 'completed'],
  [{ startsAt: YESTERDAY, checkRequestedAt: now }, timeZone, 'overdue'],
] as const)('%o in %s: %s', (fields, zone, group) => {
  expect(groupTasks([task(fields)], now, zone)[group]).toHaveLength(1);
});

test.each([
  [{ startsAt: TODAY, allDay: true }, ''],
  [{ startsAt: '2026-03-04T15:00Z' }, 'сегодня в 18:00'],
  [{ startsAt: YESTERDAY, checkRequestedAt: now }, 'Сделано — ждёт проверки'],
  [{ completedAt: now }, 'сегодня'],
  [{ completedAt: YESTERDAY }, 'вчера'],
])('the caption of %o: «%s»', (fields, caption) => {
  expect(taskCaption(task(fields), now, timeZone)).toBe(caption);
});

/**
 * `latest` is the same list unless a case needs the two to differ.
 */
const read = (tasks: CalendarEntry[], showsCompleted = false, latest = tasks) =>
  taskRows(tasks, { latest, placed: tasks, now, timeZone, showsCompleted, error: null }).map(
    (row) => {
      if (row.kind === 'header') return [row.label, row.counter].filter(Boolean).join(' ');
      return row.kind === 'task' ? row.task.id : row.kind;
    },
  );

const open = task({ id: 'open', startsAt: TODAY });
const done = task({ id: 'done', startsAt: TODAY, completedAt: now });
const late = task({ id: 'late', startsAt: YESTERDAY });
const onDay = (id: string, day: number) => task({ id, startsAt: `2026-03-0${day}T06:00Z` });
const doneSomeday = task({ id: 'someday', startsAt: null, completedAt: now });

// A completed task without a day doesn't count towards today, hence 1 из 2. In the last case
// `late` is gone from `latest` and leaves at once, while `open` keeps its row although the counter
// already has it as done.
test.each([
  ['no tasks', read([]), []],
  ['nothing for today', read([late]), ['ПРОСРОЧЕНО', 'late', 'СЕГОДНЯ', 'allDone']],
  ['half of today', read([done, open, doneSomeday]), ['СЕГОДНЯ 1 из 2', 'open', 'completed']],
  [
    'tasks in the order of writing',
    read([onDay('friday', 6), doneSomeday, onDay('saturday', 7), onDay('thursday', 5), done], true),
    [
      ...['СЕГОДНЯ 1 из 1', 'allDone', 'СКОРО', 'thursday', 'friday', 'saturday'],
      ...['completed', 'someday', 'done'],
    ],
  ],
  [
    'all of today, unfolded',
    read([done], true),
    ['СЕГОДНЯ 1 из 1', 'allDone', 'completed', 'done'],
  ],
  [
    'one deleted while the rows keep their places',
    read([open, late], false, [{ ...open, completedAt: now }]),
    ['СЕГОДНЯ 1 из 1', 'open', 'completed'],
  ],
])('the section with %s', (_name, rows, expected) => {
  expect(rows).toEqual(expected);
});
