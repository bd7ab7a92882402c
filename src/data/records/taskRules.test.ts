/*
 * Checks the rules for who may tick or edit a task, what a tick or an edit shows before the
 * service answers, and how lists of open tasks and pending decisions are ordered. The tables build
 * tasks with `task`, which starts from a child's task written by an adult, and pass the time in as
 * an argument, so no result depends on the real clock. The cases about turns that lie ahead also
 * run in two time zones.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import type { PrizeRequest } from '@/contracts/rewards';
import { sampleEntry } from '@/time/sampleEntry';
import {
  adultQueue,
  applyTaskPatch,
  childOpenTasks,
  isForLater,
  optimisticDone,
  reporterOf,
  taskLockedFor,
  tickLockedFor,
} from './taskRules';

const at = (hour: number) => `2026-04-03T${String(hour).padStart(2, '0')}:00:00.000Z`;
/**
 * `fields` is spread last, so a row can override the child, the author or the type.
 */
const task = (fields: Partial<CalendarEntry>) =>
  sampleEntry({ recordType: 'TASK', participantIds: ['leva'], authorId: 'anna', ...fields });
const now = at(12);
/**
 * Rows name only what differs from this state, so an expected `{}` means that both times are null.
 */
const open = { completedAt: null, checkRequestedAt: null };
const rewarded = { rewardStars: 2, needsCheck: true };

// Only a child's tick on a task with stars waits for a check. `needsCheck` without stars completes
// the task at once.
test.each([
  ['a child ticks a task for stars', rewarded, true, 'CHILD', { checkRequestedAt: now }],
  ['an adult does', rewarded, true, 'ADULT', { completedAt: now }],
  ['a child ticks a plain task', { needsCheck: true }, true, 'CHILD', { completedAt: now }],
  ['a child takes the tick back', { ...rewarded, checkRequestedAt: at(9) }, false, 'CHILD', {}],
  ['an adult opens it again', { ...rewarded, completedAt: at(9) }, false, 'ADULT', {}],
] as const)('the optimistic state when %s', (_name, fields, done, role, expected) => {
  const { completedAt, checkRequestedAt } = optimisticDone(task(fields), done, role, now);
  expect({ completedAt, checkRequestedAt }).toEqual({ ...open, ...expected });
});

// Adults are left out before counting, so Anna beside Leva doesn't matter. Two children make the
// reporter unknown, and an id without a member is skipped.
test.each([
  ['the only child among its people', ['anna', 'leva'], 'leva'],
  ['one of two children', ['leva', 'liza'], undefined],
  ['somebody who has left', ['gone'], undefined],
])('who reported a finished task: %s', (_name, participantIds, reporter) => {
  const people = { anna: 'ADULT', leva: 'CHILD', liza: 'CHILD' };
  const members = new Map(
    Object.entries(people).map(([id, role]) => [id, { id, role } as FamilyMember]),
  );
  expect(reporterOf({ participantIds }, members)?.id).toBe(reporter);
});

test('an optimistic edit changes only the fields in its patch', () => {
  const before = task({ title: 'Чай', startsAt: at(9), completedAt: at(10) });
  expect(applyTaskPatch(before, { title: 'Кофе', rewardStars: 3 }, now)).toEqual({
    ...before,
    title: 'Кофе',
    rewardStars: 3,
  });
  // Null has to clear the start, since the defaults in `applyTaskPatch` replace only undefined.
  // `done: false` clears the completion, which the first patch left alone.
  expect(applyTaskPatch(before, { startsAt: null, done: false }, now)).toEqual({
    ...before,
    startsAt: null,
    completedAt: null,
  });
});

const leva = { id: 'leva', role: 'CHILD' } as const;
const anna = { id: 'anna', role: 'ADULT' } as const;

// The two flags are separate: a child can untick a finished task that is theirs although they
// can't edit it. Stars that were counted after a check lock the tick even for that child.
test.each([
  ['an adult', anna, { authorId: 'oleg', participantIds: [] }, false, false],
  ['a child who wrote it', leva, { authorId: 'leva', participantIds: [] }, false, false],
  ['a child whose task it is', leva, { authorId: 'anna' }, true, false],
  ['a child for whom it was counted', leva, { authorId: 'anna', ...rewarded }, true, true],
  ['the adult who counted it', anna, rewarded, false, false],
  ['another child', leva, { authorId: 'anna', participantIds: ['liza'] }, true, true],
  ['nobody', null, {}, false, false],
])('whether a finished task is locked for %s', (_name, viewer, fields, isLocked, isTickLocked) => {
  const finished = task({ completedAt: now, ...fields });
  expect(taskLockedFor(viewer, finished.authorId)).toBe(isLocked);
  expect(tickLockedFor(viewer, finished, now, 'Europe/Moscow')).toBe(isTickLocked);
  // Once the task is open, whose it is no longer matters for the tick; for a child only
  // `isForLater` decides.
  const reopened = { ...finished, completedAt: null };
  expect(tickLockedFor(viewer, reopened, now, 'Europe/Moscow')).toBe(false);
});

// It is the evening of 3 April in Moscow, and the 4th in Vladivostok.
const evening = '2026-04-03T18:00:00.000Z';
/**
 * Moscow is at UTC+3, so 21:00 UTC is the very start of 4 April there, three hours after
 * `evening`.
 */
const midnight = '2026-04-03T21:00:00.000Z';
const daily = { seriesId: 'dishes', allDay: true, startsAt: midnight };
const moved = { seriesId: 'dishes', restsUntil: midnight };

// A turn waits if its day is still ahead or if the last one was done today. The start at 20:30 UTC
// is 23:30 in Moscow, still the same day, so it can be ticked already. A task that awaits a check
// never counts as waiting, so the child can take the tick back.
test.each([
  ['the dishes of tomorrow', daily, evening, true],
  ['at midnight', daily, midnight, false],
  ['those of yesterday', { ...daily, startsAt: '2026-04-01T21:00:00.000Z' }, evening, false],
  ['today’s, at a later hour', { ...daily, startsAt: '2026-04-03T20:30:00.000Z' }, evening, false],
  ['something that is due tomorrow, once', { ...daily, seriesId: undefined }, evening, false],
  ['what was reported too early', { ...daily, checkRequestedAt: evening }, evening, false],
  ['done today, and moved to today', { ...moved, startsAt: evening }, evening, true],
  ['done today, and without a day', { ...moved, startsAt: null }, evening, true],
  ['the same at midnight', { ...moved, startsAt: null }, midnight, false],
  ['the same, if an adult checks it', { ...moved, ...rewarded, startsAt: evening }, evening, false],
])('whether it is too early for a child to tick a task: %s', (_name, fields, at, waits) => {
  // Inside this callback `at` is the row's current time and hides the helper of that name.
  const turn = task(fields);
  // In Vladivostok it is already the 4th, so judging by the phone's zone would release tomorrow's
  // dishes too early. Both zones must give the same answer.
  for (const here of ['Europe/Moscow', 'Asia/Vladivostok']) {
    expect(isForLater(turn, at, here)).toBe(waits);
    expect(tickLockedFor(leva, turn, at, here)).toBe(waits);
  }
  expect(tickLockedFor(anna, turn, at, 'Europe/Moscow')).toBe(false);
});

// The task that awaits a check has the earliest start, which shows that its state outweighs the
// time. One without a start follows those that have one.
test('a child’s open tasks come before those that await a check', () => {
  const tasks = [
    task({ id: 'awaits', startsAt: at(8), checkRequestedAt: at(9) }),
    task({ id: 'some day', startsAt: null }),
    task({ id: 'at nine', startsAt: at(9) }),
    task({ id: 'done', completedAt: at(9) }),
    task({ id: 'of another', participantIds: ['liza'] }),
  ];
  expect(childOpenTasks(tasks, 'leva').map(({ id }) => id)).toEqual([
    'at nine',
    'some day',
    'awaits',
  ]);
});

// At nine both kinds have the same time. The sort is stable and checks are put in first, so the
// check stays ahead.
test('checks and wishes are sorted by time, a check before a wish of the same time', () => {
  const request = (createdAt: string) => ({ id: `wish ${createdAt}`, createdAt }) as PrizeRequest;
  const queue = adultQueue(
    [task({ checkRequestedAt: at(9) }), task({ checkRequestedAt: at(7) })],
    [request(at(8)), request(at(9))],
  );
  expect(queue.map(({ kind, at: asked }) => `${kind} ${new Date(asked).getUTCHours()}`)).toEqual([
    'check 7',
    'request 8',
    'check 9',
    'request 9',
  ]);
});
