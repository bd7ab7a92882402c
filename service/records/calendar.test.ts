/*
 * Runs the calendar endpoints over HTTP against one started service with the demo family in it.
 * Requests go out as Anna, a parent, unless a test passes the token of Leva, a child, and replies
 * are mostly read through the contract schemas. `create`, `edit` and `week` wrap the usual
 * requests. The tests share the service and its data, so they compare with an earlier value or
 * pick out their own records by id, series or title.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import { joinResponseSchema } from '@/contracts/auth';
import {
  calendarEntrySchema,
  cancelEventResponseSchema,
  detailedCalendarEventSchema,
  listEventsResponseSchema,
  listTasksResponseSchema,
} from '@/contracts/calendar';
import { listPurchasesResponseSchema } from '@/contracts/lists';
import { rewardsOverviewSchema } from '@/contracts/rewards';
import { DEMO_CHILD_CODE } from '../demo/demoFamily';
import { startService } from '../startService';
import { createClient } from '../testing/client';
import { conversationOf } from '../testing/conversation';
import { FAMILY } from '../testing/demoOn';

/**
 * A day one week ahead, in UTC, so that records made for it are still to come whenever the tests
 * run.
 */
const soon = new Date(Date.now() + 7 * 86_400_000).toISOString().slice(0, 10);
/**
 * With `soon` at 2030-05-06, `at('10:00')` gives 2030-05-06T10:00:00.000Z.
 */
const at = (time: string, day = soon) => `${day}T${time}:00.000Z`;

let service: Awaited<ReturnType<typeof startService>>;
let client: ReturnType<typeof createClient>;
let anna: string;
let leva: string;
// Both tokens are needed before the first test, because `anna` is the default sender in the
// helpers.
beforeAll(async () => {
  service = await startService({ testSwitches: true });
  client = createClient(service.url);
  anna = await client.signIn();
  const body = { code: DEMO_CHILD_CODE };
  leva = (await client.read(joinResponseSchema, 'POST /auth/join-child', { body })).token;
});
afterAll(() => service.stop());

/**
 * Counts up so that each record gets a key of its own. With a repeated key, the service would
 * answer with an earlier record.
 */
let keys = 0;
/**
 * The body is spread last, so a test can replace the generated key or the empty start with its
 * own.
 */
const create = (body: object, token = anna) => {
  keys += 1;
  const requestKey = `app-${String(keys).padStart(32, '0')}`;
  return client.read(calendarEntrySchema, `POST ${FAMILY}/events`, {
    token,
    body: { requestKey, startsAt: null, ...body },
  });
};
const edit = (id: string, body: object, token = anna) =>
  client.read(detailedCalendarEventSchema, `PATCH ${FAMILY}/events/${id}`, { token, body });
/**
 * Covers 14 days from midnight of `soon`, which is room for two lessons of a weekly series.
 */
const week = async () => {
  const from = at('00:00');
  const to = new Date(Date.parse(from) + 14 * 86_400_000).toISOString();
  const { events } = await client.read(
    listEventsResponseSchema,
    `GET ${FAMILY}/events?from=${from}&to=${to}`,
    { token: anna },
  );
  return events;
};

test('the same request key gives the same record', async () => {
  const body = { requestKey: `app-${'a'.repeat(32)}`, title: 'Музей', startsAt: at('10:00') };
  const first = await create(body);
  // The title differs on purpose: the key alone decides, and the second body creates nothing.
  expect((await create({ ...body, title: 'Другое' })).id).toBe(first.id);
});

test('moving the start moves the end, too, and an end before the start is refused', async () => {
  const { id } = await create({ title: 'Кино', startsAt: at('10:00'), endsAt: at('12:30') });
  // The record lasts two and a half hours, and keeps that length: 15:00 plus 2:30 is 17:30.
  expect((await edit(id, { startsAt: at('15:00') })).endsAt).toBe(at('17:30'));
  // Only the end is sent. It is refused because the stored start has meanwhile become 15:00.
  const refused = await client.send(`PATCH ${FAMILY}/events/${id}`, {
    token: anna,
    body: { endsAt: at('14:00') },
  });
  expect(refused).toMatchObject({
    status: 400,
    body: { message: 'Конец должен быть позже начала' },
  });
});

test('clearing the place removes it from the record', async () => {
  const { id } = await create({ title: 'Кино', startsAt: at('10:00'), location: 'Парк' });
  // The form of clearing tested here is an empty string, which has to come back as null.
  expect((await edit(id, { location: '' })).location).toBeNull();
});

test('a series can be rescheduled and cancelled from one of its days on', async () => {
  const weekday = new Date(at('12:00')).getUTCDay();
  // The last day is 28 days after the first and falls on the same weekday, so the series has
  // lessons on days 0, 7, 14, 21 and 28.
  const endsOn = new Date(Date.parse(at('12:00')) + 28 * 86_400_000).toISOString().slice(0, 10);
  const first = await create({
    title: 'Хор',
    startsAt: at('12:00'),
    repeat: { weekdays: [weekday], endsOn },
  });
  const choir = async () => (await week()).filter((one) => one.seriesId === first.seriesId);
  // Only days 0 and 7 are in sight. The lesson of day 14 starts at noon, after the window has
  // closed at midnight.
  expect((await choir()).map((one) => one.startsAt?.slice(11, 16))).toEqual(['12:00', '12:00']);

  await edit(first.id, { startsAt: at('13:00'), seriesScope: 'series' });
  expect((await choir()).map((one) => one.startsAt?.slice(11, 16))).toEqual(['13:00', '13:00']);

  const { seriesCancelledCount } = await client.read(
    cancelEventResponseSchema,
    `POST ${FAMILY}/events/${first.id}/cancel`,
    { token: anna, body: { scope: 'series' } },
  );
  // The count leaves out the record that was cancelled by its id: five lessons less one.
  expect(seriesCancelledCount).toBe(4);
});

test('a series begins on the first day that matches its weekdays', async () => {
  // The weekday is that of two days after the requested start, so the start itself doesn't match
  // the repeat and has to move.
  const weekday = new Date(Date.parse(at('12:00')) + 2 * 86_400_000).getUTCDay();
  const endsOn = new Date(Date.parse(at('12:00')) + 28 * 86_400_000).toISOString().slice(0, 10);
  const repeat = { weekdays: [weekday], endsOn };
  const first = await create({ title: 'Шахматы', startsAt: at('12:00'), repeat });
  expect(Date.parse(first.startsAt ?? '')).toBe(Date.parse(at('12:00')) + 2 * 86_400_000);
});

test('a child who reports a task gets the stars once an adult approves it', async () => {
  // Read afresh at each step. A member without a balance counts as having no stars.
  const stars = async () => {
    const { balances } = await client.read(rewardsOverviewSchema, 'GET /rewards', { token: anna });
    return balances.find((balance) => balance.memberId === 'demo-leva')?.stars ?? 0;
  };
  // The demo family may already have stars, so only the difference is checked.
  const before = await stars();
  const { id } = await create({
    recordType: 'TASK',
    title: 'Вынести мусор',
    participantIds: ['demo-leva'],
    rewardStars: 3,
    needsCheck: true,
  });

  // From a child, `done` on such a task is a request: it records when approval was asked for, and
  // neither completes the task nor pays.
  const reported = await edit(id, { done: true }, leva);
  expect(reported.checkRequestedAt).not.toBeNull();
  expect(reported.completedAt).toBeNull();
  expect(await stars()).toBe(before);

  // The same patch from an adult is the approval and pays the three stars.
  expect((await edit(id, { done: true })).completedAt).not.toBeNull();
  expect(await stars()).toBe(before + 3);
  // Reopening takes the stars back, so that ticking a task off repeatedly can't add up.
  await edit(id, { done: false });
  expect(await stars()).toBe(before);
});

test('a child’s second tick leaves the request for the adults’ approval valid', async () => {
  const { id } = await create({
    recordType: 'TASK',
    title: 'Накрыть на стол',
    rewardStars: 1,
    needsCheck: true,
  });
  const { checkRequestedAt } = await edit(id, { done: true }, leva);
  // Lets the clock move on by some milliseconds. Without the pause, a request stamped anew could
  // carry the same time and go unnoticed.
  await sleep(5);
  expect((await edit(id, { done: true }, leva)).checkRequestedAt).toBe(checkRequestedAt);
});

/**
 * Both are written down by Anna, so they test what a child may do to somebody else's record. Times
 * and reminders of an event are more open than the fields of a task.
 */
const TASK = { recordType: 'TASK', title: 'Помыть окна', startsAt: at('10:00') };
const EVENT = { title: 'Музей', startsAt: at('10:00') };
test.each([
  ['sets a reminder of', TASK, { reminderOffsetsMin: [10] }, 200],
  ['renames', TASK, { title: 'Ничего не делать' }, 403],
  ['gives stars to', TASK, { rewardStars: 5 }, 403],
  ['moves', EVENT, { startsAt: at('12:00') }, 200],
  ['hides', EVENT, { visibility: 'PRIVATE' }, 403],
])('a child %s a parent’s record, if permitted: %o', async (_change, record, body, status) => {
  const { id } = await create(record);
  const sent = { token: leva, body };
  expect((await client.send(`PATCH ${FAMILY}/events/${id}`, sent)).status).toBe(status);
});

/**
 * The `id` at the end is a placeholder that each test replaces once its record exists.
 */
const DELETE = `DELETE ${FAMILY}/events/id`;
// The last column is how many messages the author gets. Cancelling and then deleting gives one,
// not two, and `undo` from somebody who isn't the author doesn't silence the news.
test.each([
  ['deletes', {}, [DELETE], 1],
  ['cancels and deletes', {}, [`POST ${FAMILY}/events/id/cancel`, DELETE], 1],
  ['deletes, as if taking back,', {}, [`${DELETE}?undo=true`], 1],
  ['deletes, when it is over,', { startsAt: '2025-03-03T10:00:00Z' }, [DELETE], 0],
])('the author is told, if needed, who %s a record: %o', async (change, body, routes, times) => {
  // The conversation is shared by all rows, so the title carries the row's own wording and tells
  // its messages apart.
  const title = `Терапевт: ${change}`;
  const { id } = await create({ title, startsAt: at('10:00'), ...body });
  // Sent one after another, because a record has to be cancelled before it is deleted.
  for (const route of routes) await client.send(route.replace('/id', `/${id}`), { token: leva });
  const news = (await conversationOf(client, anna).history()).map((entry) => JSON.stringify(entry));
  const heard = news.filter((entry) => entry.includes(title));
  expect(heard).toHaveLength(times);
  for (const entry of heard) expect(entry).toContain('Лёва: запись отменена');
});

test('completing a repeating task creates the next one, reopening it removes the next one', async () => {
  const { id, seriesId } = await create({
    recordType: 'TASK',
    title: 'Почистить зубы',
    repeat: { weekdays: [0, 1, 2, 3, 4, 5, 6], endsOn: null },
  });
  // Open tasks of this series only, since the demo family has tasks of its own.
  const open = async () => {
    const { tasks } = await client.read(listTasksResponseSchema, `GET ${FAMILY}/tasks`, {
      token: anna,
    });
    return tasks.filter((task) => task.seriesId === seriesId && !task.completedAt);
  };
  expect(await open()).toHaveLength(1);
  await edit(id, { done: true });
  const [next] = await open();
  // There is again one open task, but a new one: the completed record keeps its id.
  expect(next?.id).not.toBe(id);
  await edit(id, { done: false });
  // Comparing the whole list shows both that the first task is open again and that its successor
  // is gone.
  expect((await open()).map((task) => task.id)).toEqual([id]);
});

test('a private record is visible only to its author', async () => {
  const { id } = await create({ title: 'Сюрприз', startsAt: at('10:00'), visibility: 'PRIVATE' });
  // The answer is 404 rather than 403, so the child doesn't even learn that the record exists.
  expect((await client.send(`GET ${FAMILY}/events/${id}`, { token: leva })).status).toBe(404);
  expect((await client.send(`GET ${FAMILY}/events/${id}`, { token: anna })).status).toBe(200);
});

test('a task with a long description can be turned into a purchase', async () => {
  // 18 characters repeated 30 times make 540, meant to be more than a purchase's details hold.
  const description = 'Белый, с полками. '.repeat(30);
  const { id } = await create({ recordType: 'TASK', title: 'Шкаф', description });
  await client.send(`POST ${FAMILY}/events/${id}/to-purchase`, { token: anna });
  const { purchases } = await client.read(listPurchasesResponseSchema, `GET ${FAMILY}/purchases`, {
    token: anna,
  });
  // The purchase is looked for in the list itself, which shows that the long text didn't stop it
  // from being added.
  expect(purchases.map((purchase) => purchase.title)).toContain('Шкаф');
});
