/*
 * Plays a child and an adult of a demo family against the service, to pin down when a repeated
 * chore can be ticked, when it brings its star and on which day its next turn is due. A test
 * creates a chore, sets the clock, ticks as one person or the other, then reads back the open turn
 * or the star balance. The order of `itIs` and `tick` decides the day on which a tick counts. The
 * asserted balances start from 12 stars.
 */
import { randomBytes } from 'node:crypto';
import type { CalendarEntry } from '@/contracts/calendar';
import type { RewardsOverview } from '@/contracts/rewards';
import { dayKeyOfInstant } from '@/time/wallDate';
import type { Conversation } from '../testing/conversation';
import { demoOn, FAMILY, MONDAY, march } from '../testing/demoOn';
import { joinAsLeva } from '../testing/joinAsLeva';

const demo = demoOn(MONDAY);
const DAILY = { weekdays: [0, 1, 2, 3, 4, 5, 6], endsOn: null };

let leva: Conversation;
beforeEach(async () => {
  leva = await joinAsLeva(demo.client);
});

const itIs = (now: string) => demo.client.itIs(now);

/**
 * `more` is spread last, so `repeat: undefined` switches off the daily repeat. The key is new on
 * each call, so two tasks in one test are two different requests.
 */
const give = (more: object): Promise<CalendarEntry> =>
  demo.anna.call(`POST ${FAMILY}/events`, {
    requestKey: `app-${randomBytes(16).toString('hex')}`,
    recordType: 'TASK',
    title: 'Посуда',
    participantIds: ['demo-leva'],
    startsAt: march(3, '00:00'),
    allDay: true,
    rewardStars: 1,
    repeat: DAILY,
    ...more,
  });
/**
 * From a child this only reports a task that needs a check; from an adult the same request
 * approves it.
 */
const tick = (who: Conversation, { id }: Pick<CalendarEntry, 'id'>, done = true) =>
  who.call(`PATCH ${FAMILY}/events/${id}`, { done });
async function openTurn(): Promise<CalendarEntry> {
  const { tasks } = await demo.anna.call(`GET ${FAMILY}/tasks`);
  // A turn that waits for approval still counts as open, since its `completedAt` is null.
  return tasks.find((one: CalendarEntry) => one.title === 'Посуда' && !one.completedAt);
}
const stars = async () => {
  const { balances }: RewardsOverview = await demo.anna.call('GET /rewards');
  return balances.find(({ memberId }) => memberId === 'demo-leva')?.stars;
};

// The next turn falls on the day after the old one or on the day of approval, whichever is later.
// Approval on the 3rd or 4th gives the 4th, on the 6th it gives the 6th, so missed days don't pile
// up.
test.each([
  { when: 'the same evening', at: march(3, '21:00'), next: '2025-03-04' },
  { when: 'the next morning', at: march(4, '07:30'), next: '2025-03-04' },
  { when: 'three days later', at: march(6, '07:30'), next: '2025-03-06' },
])('a daily chore approved $when is due again on the next possible day', async ({ at, next }) => {
  const dishes = await give({ needsCheck: true });
  await itIs(march(3, '20:30'));
  await tick(leva, dishes);
  await itIs(at);
  await tick(demo.anna, dishes);
  const { startsAt } = await openTurn();
  expect(dayKeyOfInstant(startsAt ?? '', { timeZone: 'Europe/Moscow' })).toBe(next);
});

test('a child can complete yesterday’s chore late, but then not today’s before midnight', async () => {
  await give({ startsAt: march(3, '19:00'), allDay: false });
  await itIs(march(4, '08:00'));
  // Ticked on the 4th, Monday's turn uses up the child's 4th, so the turn of that day is refused
  // until midnight.
  await tick(leva, await openTurn());
  const next = await openTurn();
  expect(next.startsAt).toBe(march(4, '19:00'));

  await itIs(march(4, '23:59'));
  await expect(tick(leva, next)).rejects.toThrow(ALREADY_DONE);
  expect((await leva.ask('Готово: посуда')).payload).toMatchObject({
    text: expect.stringContaining(ALREADY_DONE),
  });
  expect(await stars()).toBe(13);
  await itIs(march(5, '00:00'));
  await tick(leva, next);
  expect(await stars()).toBe(14);

  // The child has already ticked on the 5th, but the limit doesn't hold for an adult: 12 + 3 turns
  // = 15.
  await tick(demo.anna, await openTurn());
  expect(await stars()).toBe(15);
});

test('Thursday’s chore, reported on Wednesday and approved on Thursday, isn’t due again', async () => {
  const chore = await give({ needsCheck: true, repeat: { weekdays: [4], endsOn: null } });
  // The moved turn still stands for Thursday the 6th. So approval on that very day doesn't make
  // the chore due again, and the next turn is a week later, on the 13th.
  await change(demo.anna, chore, { startsAt: march(5, '00:00') });
  await itIs(march(5, '20:00'));
  await tick(leva, chore);
  await itIs(march(6, '09:00'));
  await tick(demo.anna, chore);
  expect((await openTurn()).startsAt).toBe(march(13, '00:00'));
});

test('if an adult ticks yesterday’s chore, the child can tick today’s', async () => {
  const monday = await give({ startsAt: march(3, '19:00'), allDay: false });
  await itIs(march(4, '20:00'));
  await tick(demo.anna, monday);
  await tick(leva, await openTurn());
  expect(await stars()).toBe(14);
});

test('only an adult can reopen a task that an adult has approved', async () => {
  const dishes = await give({ needsCheck: true, repeat: undefined });
  await tick(demo.anna, dishes);
  await expect(tick(leva, dishes, false)).rejects.toThrow('Засчитанное дело');
  expect(await stars()).toBe(13);
  await tick(demo.anna, dishes, false);
  expect(await stars()).toBe(12);

  // This one needs no check, so the child may also reopen it.
  const rubbish = await give({ needsCheck: false, repeat: undefined });
  await tick(leva, rubbish);
  await tick(leva, rubbish, false);
  expect(await stars()).toBe(12);
});

/** Лёва's own task of every day, for which Анна has set a star and no check. */
async function ownChore() {
  // Лёва must be the creator, because the tests below let him move and delete turns, which
  // children can't do with somebody else's task. Анна adds the star in a second request, as a
  // child may not set it.
  const { id } = await leva.call(`POST ${FAMILY}/events`, {
    requestKey: `app-${randomBytes(16).toString('hex')}`,
    recordType: 'TASK',
    title: 'Посуда',
    participantIds: ['demo-leva'],
    startsAt: march(3, '00:00'),
    allDay: true,
    repeat: DAILY,
  });
  return demo.anna.call(`PATCH ${FAMILY}/events/${id}`, { rewardStars: 1, needsCheck: false });
}
const change = (who: Conversation, { id }: CalendarEntry, patch: object) =>
  who.call(`PATCH ${FAMILY}/events/${id}`, patch);
const ALREADY_DONE = 'Сегодня уже сделано';

test.each([
  { how: 'moved to today', patch: { startsAt: march(3, '20:00'), allDay: false } },
  { how: 'moved to yesterday', patch: { startsAt: march(2, '00:00') } },
  { how: 'left without a day', patch: { startsAt: null } },
  { how: 'no longer repeated', patch: { repeat: null } },
])('a child can’t tick the next turn of a chore that is done today: $how', async ({ patch }) => {
  const first = await ownChore();
  await tick(leva, first);
  const next = await openTurn();
  // `repeat: null` gets through for a child, as `refuseChild` only stops a new repeat on a turn
  // that follows another.
  await change(leva, next, patch);
  await expect(tick(leva, next)).rejects.toThrow(ALREADY_DONE);
  // Without the first turn, nothing else shows that the chore is done.
  await leva.call(`DELETE ${FAMILY}/events/${first.id}`);
  await expect(tick(leva, next)).rejects.toThrow(ALREADY_DONE);
  expect(await stars()).toBe(13);

  await itIs(march(4, '00:00'));
  await tick(leva, await openTurn());
  expect(await stars()).toBe(14);
});

test('a child can untick a chore and tick it again on the same day', async () => {
  const chore = await ownChore();
  for (const done of [true, false, true]) await tick(leva, chore, done);
  expect(await stars()).toBe(13);
  const next = await openTurn();
  await change(leva, next, { startsAt: march(3, '20:00') });
  await expect(tick(leva, next)).rejects.toThrow(ALREADY_DONE);
});

test('a child can tick a late turn and today’s on the same day', async () => {
  const monday = await ownChore();
  await tick(leva, monday);
  await itIs(march(4, '18:00'));
  await tick(leva, await openTurn());
  await tick(demo.anna, monday, false);
  await itIs(march(5, '18:00'));
  // `openTurn` is asked anew for the second tick, after the first has closed its turn. The labels
  // only name the expected turns. The balance is 12 + 1 + 1 − 1 + 1 + 1 = 15.
  for (const _turn of ['Monday’s', 'Wednesday’s']) await tick(leva, await openTurn());
  expect(await stars()).toBe(15);
});

test('a moved turn can be reported on the same day, if an adult checks it', async () => {
  const chore = await ownChore();
  await change(demo.anna, chore, { needsCheck: true });
  await tick(demo.anna, chore);
  const next = await openTurn();
  await change(leva, next, { startsAt: march(3, '20:00') });
  // A report completes nothing yet, so the limit of one turn a day doesn't stop it.
  expect(await tick(leva, next)).toMatchObject({
    completedAt: null,
    checkRequestedAt: expect.any(String),
  });
});

test('a child can’t get another turn by repeating an old one anew', async () => {
  const monday = await ownChore();
  await tick(leva, monday);
  await itIs(march(4, '18:00'));
  const tuesday = await openTurn();
  await tick(leva, tuesday);
  // The first two turns are refused because they are completed, the open one because it follows
  // another.
  for (const turn of [monday, tuesday, await openTurn()]) {
    await expect(change(leva, turn, { repeat: DAILY })).rejects.toThrow('назначают взрослые');
  }
});
