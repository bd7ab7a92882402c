/*
 * Follows one repeating task, «Полить фикус», through March 2025 and checks which of its turns are
 * open after each step. The tests set the demo clock, act as Анна through the API or the
 * assistant, and read the turns back by their day in Moscow. Moving the clock isn't enough: due
 * turns are brought before the first request of a quarter of an hour, so reading the turns can
 * also be what makes them appear.
 */
import { randomBytes } from 'node:crypto';
import type { AppReminder } from '@/contracts/appReminders';
import type { CalendarEntry } from '@/contracts/calendar';
import { formatTime } from '@/contracts/rules/formats';
import { dayKeyOfInstant } from '@/time/wallDate';
import { demoOn, FAMILY, MONDAY, march } from '../testing/demoOn';
import { receivedBy } from '../testing/receivedBy';

const demo = demoOn(MONDAY);
const ZONE = 'Europe/Moscow';

const itIs = (day: number, time: string) => demo.client.itIs(march(day, time));

/** «Полить фикус» at 19:00, from Monday, 3 March. */
const plan = (more: object = {}): Promise<CalendarEntry> =>
  demo.anna.call(`POST ${FAMILY}/events`, {
    requestKey: `app-${randomBytes(16).toString('hex')}`,
    recordType: 'TASK',
    title: 'Полить фикус',
    startsAt: march(3, '19:00'),
    reminderOffsetsMin: [0],
    repeat: { weekdays: [0, 1, 2, 3, 4, 5, 6], endsOn: null },
    ...more,
  });

const turns = async (): Promise<CalendarEntry[]> => {
  const { tasks } = await demo.anna.call(`GET ${FAMILY}/tasks`);
  return tasks.filter((one: CalendarEntry) => one.title === 'Полить фикус');
};
/**
 * A day key looks like 2025-03-05, and cutting off its first eight characters leaves the day, 5.
 * The month is lost, so the tests have to stay within March.
 */
const dayOf = ({ startsAt }: CalendarEntry) =>
  Number(dayKeyOfInstant(startsAt ?? '', { timeZone: ZONE }).slice(8));
/** The days in March of the turns that are still to be done. */
const open = async () =>
  (await turns())
    .filter(({ completedAt }) => !completedAt)
    .map(dayOf)
    .sort((a, b) => a - b);
const turnOf = async (day: number) => (await turns()).find((one) => dayOf(one) === day);
const change = async (day: number, patch: object) =>
  demo.anna.call(`PATCH ${FAMILY}/events/${(await turnOf(day))?.id}`, patch);
const tick = (day: number, done = true) => change(day, { done });
const remove = async (day: number) =>
  demo.anna.call(`DELETE ${FAMILY}/events/${(await turnOf(day))?.id}`);
const untick = async (day: number) => {
  await tick(day);
  await tick(day, false);
};

const ALL_DAY = { startsAt: march(3, '00:00'), allDay: true };
const THURSDAYS = { weekdays: [4], endsOn: null };

/** Presses that button after «Отмени полить фикус», and perhaps deletes the cancelled turn as well. */
async function cancel(button: 'Полить фикус' | 'Вся серия', deletes = false) {
  const { id, payload } = await demo.anna.ask('Отмени полить фикус');
  if (!('candidates' in payload)) throw new Error(JSON.stringify(payload));
  const [one] = payload.candidates;
  // With the scope `series`, `cancelRecord` also takes the open turns out of their series, so that
  // no other follows. Without it, only this turn is cancelled.
  const scope = button === 'Вся серия' ? ('series' as const) : undefined;
  await demo.anna.act(id, { action: 'edit_apply', eventId: one?.eventId, scope });
  if (deletes) await demo.anna.call(`DELETE ${FAMILY}/events/${one?.eventId}`);
}

test('today’s turn stands there, with at most one missed turn beside it', async () => {
  await plan();
  expect(await open()).toEqual([3]);
  await itIs(4, '00:00');
  expect(await open()).toEqual([3, 4]);
  await itIs(5, '12:00');
  expect(await open()).toEqual([4, 5]);
  // Nobody has opened the app for days.
  await itIs(9, '12:00');
  // Turn 5 is over, so the next one comes for today, the 9th, and none for the days between. Turn
  // 4 is now followed by another missed one, and goes.
  expect(await open()).toEqual([5, 9]);
  await tick(9);
  expect(await open()).toEqual([5, 10]);
  await itIs(10, '12:00');
  expect(await open()).toEqual([10]);
});

test('Thursday’s turn, moved to Wednesday and done, isn’t due again on Thursday', async () => {
  await plan({ repeat: THURSDAYS });
  await change(6, { startsAt: march(5, '19:00') });
  await itIs(5, '20:00');
  await tick(5);
  // The 6th was this turn's planned day. Counted from the 5th, to which it was moved, the next
  // Thursday would be the 6th again.
  expect(await open()).toEqual([13]);
});

test('Thursday’s turn, moved to Wednesday and missed, goes once Thursday’s is missed, too', async () => {
  await plan({ repeat: THURSDAYS });
  await change(6, { startsAt: march(5, '19:00') });
  await itIs(6, '12:00');
  expect(await open()).toEqual([5, 6]);
  await itIs(7, '12:00');
  // Turn 6 is over as well, so the 13th comes and turn 5 is removed: only the latest missed turn
  // stays.
  expect(await open()).toEqual([6, 13]);
});

test('a turn that was put off, done and reopened isn’t taken for a missed one', async () => {
  await plan({ repeat: THURSDAYS });
  await change(6, { startsAt: march(8, '19:00') });
  await itIs(8, '20:00');
  await tick(8);
  await itIs(9, '12:00');
  await tick(8, false);
  await itIs(14, '12:00');
  // By the 14th, the change made on the 9th no longer keeps turn 8 through `isInUse`. It stays
  // because the 13th came when it was ticked, not when it was missed.
  expect(await open()).toEqual([8, 13, 20]);
});

test('deleting a turn that was just moved to yesterday leaves today’s', async () => {
  await plan({ startsAt: march(4, '19:00') });
  await itIs(4, '12:01');
  // This request uses up the run of `bringDueTurns` for this quarter of an hour. So nothing has
  // followed the moved turn when it is deleted, and `endTurns` has to bring today's instead of
  // ending the task.
  await open();
  await change(4, { startsAt: march(3, '19:00') });
  await remove(3);
  expect(await open()).toEqual([4]);
});

/** What Анна's phone reminds her of, and hasn't been answered. */
async function reminded() {
  const { reminders } = await demo.anna.call('GET /reminders');
  return (reminders as AppReminder[])
    .filter(({ title }) => /фикус/i.test(title))
    .map(
      ({ startsAt }) =>
        `${dayKeyOfInstant(startsAt, { timeZone: ZONE }).slice(8)} ${formatTime(startsAt, ZONE)}`,
    );
}

test('a pill that nobody ticks is reminded of each day', async () => {
  await demo.anna.ask('Напоминай каждый день в 22 полить фикус');
  for (const day of [3, 4, 5, 6]) {
    await itIs(day, '21:59');
    expect(await reminded()).not.toContain(`0${day} 22:00`);
    await itIs(day, '22:00');
    expect(await reminded()).toEqual([`0${day} 22:00`]);
  }
});

test('a weekly task reminds the evening before, even if the last one was missed', async () => {
  const theEveningBefore = -2641;
  // The turn of Monday, 3 March, is never ticked. The next one comes as soon as that day is over,
  // so the turn of the 10th is there in time for the evening of the 9th.
  await plan({ reminderOffsetsMin: [theEveningBefore], repeat: { weekdays: [1], endsOn: null } });
  await itIs(9, '19:59');
  expect(await reminded()).toEqual([]);
  await itIs(9, '20:00');
  expect(await reminded()).toEqual(['10 19:00']);
});

// The turns of the 3rd and the 4th are both open. For a task at 19:00, 09:00 still means
// yesterday's turn and 18:30 today's. For a whole-day task, 09:00 already means today's. «Вчера»
// outweighs the hour.
test.each([
  ['Полила фикус', '00:10', {}, 3],
  ['Полила фикус', '09:00', {}, 3],
  ['Полила фикус', '18:30', {}, 4],
  ['Полила фикус', '20:00', {}, 4],
  ['Вчера полила фикус', '20:00', {}, 3],
  ['Полила фикус', '00:10', ALL_DAY, 3],
  ['Полила фикус', '09:00', ALL_DAY, 4],
])(
  '«%s» at %s on Tuesday (%o) is about the turn of the right day',
  async (said, time, more, day) => {
    await plan(more);
    await itIs(4, time);
    await demo.anna.ask(said);
    expect((await turnOf(day))?.completedAt).not.toBeNull();
  },
);

test.each([3, 4])(
  'the turn of %d March is hidden and shown together with the other',
  async (day) => {
    await plan();
    await itIs(4, '12:00');
    await change(day, { visibility: 'PRIVATE' });
    expect(await receivedBy(demo.konstantin)).not.toContain('фикус');
    await change(day, { visibility: 'FAMILY' });
    const { tasks } = await demo.konstantin.call(`GET ${FAMILY}/tasks`);
    expect(tasks.filter(({ title }: CalendarEntry) => title === 'Полить фикус')).toHaveLength(2);
  },
);

// The last column has the days still open on Thursday: yesterday's and today's, [5, 6], if the
// task simply goes on. Deleting today's turn leaves [3], because `endTurns` takes the missed one
// out of the series and nothing follows it. Deleting a cancelled turn doesn't end the task, as
// only that day was meant.
test.each<[string, () => Promise<unknown>, number[]]>([
  [
    'the missed turn is put off until tomorrow',
    () => change(3, { startsAt: march(5, '19:00') }),
    [5, 6],
  ],
  [
    'the missed turn is put off until late',
    () => change(3, { startsAt: march(4, '23:00') }),
    [5, 6],
  ],
  ['today’s turn is deleted', () => remove(4), [3]],
  ['the missed turn is deleted', () => remove(3), [5, 6]],
  ['today’s turn ends the repeat', () => change(4, { repeat: null }), [4]],
  ['the missed turn ends the repeat', () => change(3, { repeat: null }), [3]],
  ['the missed turn moves to Thursdays', () => change(3, { repeat: THURSDAYS }), [6]],
  ['today’s turn is ticked', () => tick(4), [5, 6]],
  ['the missed turn is ticked', () => tick(3), [5, 6]],
  [
    'both are ticked, and today’s has lost its day',
    async () => {
      await tick(3);
      await change(4, { startsAt: null, done: true });
    },
    [5, 6],
  ],
  ['the missed turn is ticked by mistake', () => untick(3), [5, 6]],
  ['today’s turn is ticked by mistake', () => untick(4), [5, 6]],
  ['a note is written in the missed turn', () => change(3, { description: 'и кактус' }), [5, 6]],
  ['today’s turn is cancelled', () => cancel('Полить фикус'), [5, 6]],
  ['today’s turn is cancelled, then deleted', () => cancel('Полить фикус', true), [5, 6]],
  ['all turns are cancelled', () => cancel('Вся серия'), []],
  ['all turns are cancelled, then deleted', () => cancel('Вся серия', true), []],
])('when %s on Tuesday, the right turns are open on Thursday', async (_, act, left) => {
  await plan();
  await itIs(4, '12:00');
  expect(await open()).toEqual([3, 4]);
  await act();
  // Somebody has to open the app on Wednesday, too. With a jump straight to Thursday, turn 4 would
  // be followed by turn 6, and there would be no turn 5.
  for (const day of [5, 6]) {
    await itIs(day, '12:00');
    await open();
  }
  expect(await open()).toEqual(left);
});

test('what is changed in a missed turn also holds for the next ones', async () => {
  // Later turns can't remind «за день»: the day before was another turn's.
  await plan({ startsAt: march(5, '19:00'), reminderOffsetsMin: [1440] });
  await itIs(6, '12:00');
  await change(6, { description: 'и кактус' });
  const changes = { participantIds: ['demo-konstantin'], reminderOffsetsMin: [30] };
  // Turn 6 already has a note of its own, which this later change mustn't replace. The people and
  // reminders set here do reach turn 7, but the note there is still «и кактус».
  await change(5, { ...changes, description: 'и пальму' });
  await itIs(7, '12:00');
  expect(await turnOf(7)).toMatchObject({ ...changes, description: 'и кактус' });
});
