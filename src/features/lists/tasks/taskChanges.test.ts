/*
 * Checks the patches behind the taps in a task's sheet: new days, fitted reminders, quick actions,
 * people and titles. Nearly all cases run in Berlin at one fixed moment, the noon before the
 * clocks change, so adding 24 hours in place of a calendar day would fail. Expected nulls matter
 * as much as patches, since null is what keeps the sheet from sending a request.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { todayProgress } from '@/data/records/todayProgress';
import { sampleEntry } from '@/time/sampleEntry';
import { taskDueLabel } from '@/time/taskLabels';
import {
  dueChange,
  dueOf,
  peopleChange,
  quickActionsOf,
  tomorrowStartsAt,
  validTitle,
  withReminders,
} from './taskChanges';

const BERLIN = 'Europe/Berlin';
/** Saturday noon; the next night, the clocks go from 2:00 to 3:00. */
const now = '2026-03-28T11:00Z';
/**
 * Months count from 1 here, unlike those of a JavaScript Date.
 */
const saturday = { year: 2026, month: 3, day: 28 };

const anna = { id: 'anna', displayName: 'Анна', role: 'ADULT' } as const;
const lev = { id: 'lev', displayName: 'Лев', role: 'CHILD' } as const;
const oleg = { id: 'oleg', displayName: 'Олег', role: 'ADULT' } as const;
type Member = typeof anna | typeof lev | typeof oleg;
const familyOf = (...members: Member[]) => new Map(members.map((one) => [one.id, one]));
const task = (fields: Partial<CalendarEntry>) => sampleEntry({ recordType: 'TASK', ...fields });

// The time on the wall is kept, not the number of hours: 14:30 is 13:30Z on Saturday but 12:30Z on
// Sunday. 2:30 doesn't exist on Sunday and becomes 3:00, which is 01:00Z. Tomorrow is counted from
// `now`, so the task of 21 March also lands on 29 March. A start at midnight counts as a whole day
// even without `allDay`.
test.each([
  ['at 14:30', { startsAt: '2026-03-28T13:30Z' }, '2026-03-29T12:30:00.000Z', false],
  [
    'at 2:30, which tomorrow lacks',
    { startsAt: '2026-03-28T01:30Z' },
    '2026-03-29T01:00:00.000Z',
    false,
  ],
  ['at midnight', { startsAt: '2026-03-20T23:00Z' }, '2026-03-28T23:00:00.000Z', true],
  ['without a day', { startsAt: null }, '2026-03-28T23:00:00.000Z', true],
])('a task %s is put off until tomorrow', (_name, due, startsAt, allDay) => {
  expect(tomorrowStartsAt(due, now, BERLIN)).toEqual({ startsAt, allDay });
});

test.each(['Europe/Kaliningrad', 'Asia/Vladivostok', 'America/New_York'])(
  'a phone in %s keeps the date of an all-day task from Moscow',
  (here) => {
    // Midnight of 28 March in Moscow. In New York it is still 17:00 on the 27th, and in
    // Kaliningrad 23:00, so reading the day in the phone's zone would give the wrong date.
    const today = { startsAt: '2026-03-27T21:00:00Z', allDay: true, timezone: 'Europe/Moscow' };
    const tomorrow = { startsAt: '2026-03-28T21:00:00.000Z', allDay: true };
    expect(dueOf(today, here)).toEqual({ date: saturday, time: null });
    // Choosing what is already shown must give no patch, even though the phone and the task are in
    // different zones.
    expect(dueChange(today, dueOf(today, here), here)).toBeNull();
    expect(tomorrowStartsAt(today, now, here)).toEqual(tomorrow);
    expect(taskDueLabel(today, now, here)).toBe('сегодня');
    expect(todayProgress([{ ...today, completedAt: null }], now, here).total).toBe(1);
  },
);

/**
 * 10:00 in Berlin, which is still one hour ahead of UTC on that day.
 */
const AT_TEN = { startsAt: '2026-03-28T09:00:00Z', allDay: false };
const MIDNIGHT = '2026-03-27T23:00:00.000Z';

// In the last row the instant stays the same and only `allDay` changes, so comparing the starts
// alone would miss the change. Removing the day sends just a null start, and a task that had none
// gets no patch.
test.each([
  ['its own day and time', AT_TEN, saturday, { hour: 10, minute: 0 }, null],
  ['no time', AT_TEN, saturday, null, { startsAt: MIDNIGHT, allDay: true }],
  ['no day', AT_TEN, null, null, { startsAt: null }],
  ['no day, as before', { startsAt: null }, null, null, null],
  ['a first day', { startsAt: null }, saturday, null, { startsAt: MIDNIGHT, allDay: true }],
  [
    '00:00 in place of the whole day',
    { startsAt: MIDNIGHT },
    saturday,
    { hour: 0, minute: 0 },
    { startsAt: MIDNIGHT, allDay: false },
  ],
])('a task is given %s', (_name, due, date, time, patch) => {
  expect(dueChange(due, { date, time }, BERLIN)).toEqual(patch);
});

// The wish is [1440] in each row, while `fields` may give the task another current list. At noon,
// a reminder a day before 18:00 has already passed, so an hour before takes its place. Reminders
// are in the patch only if they differ from the current list, and a task of a series keeps its
// own.
test.each<[string, object, Partial<CalendarEntry>, object]>([
  ['next week', { startsAt: '2026-04-04T09:00:00Z' }, {}, {}],
  ['this evening', { startsAt: '2026-03-28T17:00:00Z' }, {}, { reminderOffsetsMin: [60] }],
  [
    'next week, after it has stood at this evening',
    { startsAt: '2026-04-04T09:00:00Z' },
    { reminderOffsetsMin: [60] },
    { reminderOffsetsMin: [1440] },
  ],
  ['this evening, as one day of many', { startsAt: '2026-03-28T17:00:00Z' }, { seriesId: 's' }, {}],
  ['no day', { startsAt: null }, {}, {}],
])('a task with a reminder a day before is moved to %s', (_name, to, fields, reminders) => {
  const moved = { startsAt: null, allDay: false, ...to };
  const before = task({ reminderOffsetsMin: [1440], ...fields });
  const planning = { now: new Date(now), me: null };
  const patch = withReminders(moved, before, [1440], BERLIN, planning);
  expect(patch).toEqual({ ...moved, ...reminders });
});

// The expected targets rely on the sample task being Lev's, with Anna as its author. 23:00Z on the
// 28th is already Sunday in Berlin, so there is nothing to put off. 22:00Z on the 29th is Monday,
// because the clocks have changed by then.
test.each<[string, Partial<CalendarEntry>, Member[], object]>([
  ['overdue', {}, [anna, lev], { tomorrow: true, handOff: true, purchases: true, target: anna }],
  ['due tomorrow', { startsAt: '2026-03-28T23:00Z' }, [anna], { tomorrow: false, handOff: false }],
  ['due the day after', { startsAt: '2026-03-29T22:00Z' }, [anna], { tomorrow: true }],
  ['done', { completedAt: now }, [anna], { tomorrow: false, purchases: true }],
  ['left to its author', { participantIds: [] }, [anna, lev], { target: lev }],
  ['of somebody who has left', {}, [anna, oleg], { target: null }],
  ['in a family of three', {}, [anna, lev, oleg], { handOff: true, target: null }],
  ['private', { visibility: 'PRIVATE' }, [anna, lev], { handOff: false, target: null }],
  ['with a note of 200', { description: ` ${'я'.repeat(200)} ` }, [anna], { purchases: true }],
  ['with a note of 201', { description: 'я'.repeat(201) }, [anna], { purchases: false }],
])('quick actions of a task %s', (_name, fields, members, offered) => {
  // Only the keys named in a row are compared, so a row says nothing about the others.
  expect(quickActionsOf(task(fields), familyOf(...members), now, BERLIN)).toMatchObject(offered);
});

// Order doesn't count, and the ids are sent sorted. When Lev, the only child, is taken off, an
// adult's patch also clears the stars, while a child's patch leaves them out.
test.each([
  ['the same in another order', ['oleg', 'lev'], anna, null],
  ['one more', ['oleg', 'lev', 'anna'], anna, { participantIds: ['anna', 'lev', 'oleg'] }],
  ['no child any more', ['oleg'], anna, { participantIds: ['oleg'], rewardStars: null }],
  ['no child, by a child', ['oleg'], lev, { participantIds: ['oleg'] }],
])('people of a task for stars: %s', (_name, chosen, viewer, patch) => {
  const starred = task({ participantIds: ['lev', 'oleg'], rewardStars: 2 });
  expect(peopleChange(starred, chosen, viewer, familyOf(anna, lev, oleg))).toEqual(patch);
});

test('a title is trimmed, and neither blank nor too long', () => {
  expect([' Чай ', '  ', 'я'.repeat(201)].map(validTitle)).toEqual(['Чай', null, null]);
});
