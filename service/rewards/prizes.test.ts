/*
 * Checks the rules of stars and prizes through the service's routes, with two children who have
 * different balances. Before each test both tokens and the prize ids are read afresh. The tests
 * then act as a child, an adult or a stranger, and compare the overview that Anna gets: balances,
 * open requests and goals. Konstantin's chat history shows what the other adult was asked.
 */
import { randomBytes } from 'node:crypto';
import type { RewardsOverview } from '@/contracts/rewards';
import { DEMO_CHILD_CODE } from '../demo/demoFamily';
import { demoOn, FAMILY, MONDAY } from '../testing/demoOn';
import { foundFamily } from '../testing/foundFamily';

const demo = demoOn(MONDAY);
const LEVA = 'demo-leva';
const LIZA = 'demo-elizaveta';

// Лёва has 12 stars and saves for the bicycle; Елизавета has 4.
let leva: string;
let anna: string;
let prize: Record<'iceCream' | 'game' | 'bicycle', string>;
beforeEach(async () => {
  const body = { code: DEMO_CHILD_CODE };
  leva = (await demo.client.send('POST /auth/join-child', { body })).body.token;
  anna = await demo.client.signIn();
  // Prizes are told apart by their position in the overview, so these names depend on the order of
  // the demo family's prizes.
  const [iceCream = '', game = '', bicycle = ''] = (await overview()).prizes.map(({ id }) => id);
  prize = { iceCream, game, bicycle };
});

const overview = (): Promise<RewardsOverview> => demo.anna.call('GET /rewards');
const stars = async () => (await overview()).balances.map((balance) => balance.stars);
const status = async (token: string, route: string, body?: object) =>
  (await demo.client.send(route, { token, body })).status;

/** Лёва requests a prize. Returns the route on which his request is decided. */
async function wish(prizeId: string) {
  // The status is ignored, so a test may wish twice. If the request was refused, the route below
  // would contain "undefined" instead of an id.
  await status(leva, 'POST /rewards/requests', { prizeId });
  const request = (await overview()).requests.find((one) => one.prizeId === prizeId);
  return `POST /rewards/requests/${request?.id}/decision`;
}

/**
 * Each call gets a fresh request key, and the fields in `more` come last, so they override the
 * defaults.
 */
const chore = (more: object) => ({
  requestKey: `app-${randomBytes(16).toString('hex')}`,
  recordType: 'TASK',
  title: 'Вынести мусор',
  startsAt: null,
  rewardStars: 3,
  ...more,
});

test('neither a child nor another family can edit prizes, decide requests or act for others', async () => {
  const decision = await wish(prize.iceCream);
  const stranger = (await foundFamily(demo.client)).token;
  const before = await overview();

  // Лёва gets 403 since his role is checked before anything is looked up. The stranger is an adult
  // and passes that check, but finds neither the prize, the request nor the child in her own
  // family, hence 404.
  const attempts = [
    [`PATCH /rewards/prizes/${prize.bicycle}`, { price: 1 }],
    [`DELETE /rewards/prizes/${prize.bicycle}`],
    [decision, { grant: true }],
    ['POST /rewards/bonus', { memberId: LEVA, delta: 50 }],
    ['POST /rewards/requests', { prizeId: prize.iceCream, memberId: LIZA }],
    ['POST /rewards/goal', { prizeId: prize.iceCream, memberId: LIZA }],
  ] as const;
  for (const [route, body] of attempts) {
    // The route is compared along with the status so that a failure names the attempt.
    expect([route, await status(leva, route, body)]).toEqual([route, 403]);
    expect([route, await status(stranger, route, body)]).toEqual([route, 404]);
  }
  // This route names nothing of the demo family: a stranger would just create a prize in her own,
  // so only the child is tried.
  expect(await status(leva, 'POST /rewards/prizes', { title: 'Пони', price: 1 })).toBe(403);
  expect(await overview()).toEqual(before);
});

test.each([
  [true, true, 7],
  [true, false, 7],
  [false, true, 12],
])('a request decided with %s, then %s keeps the first decision', async (first, second, left) => {
  // The second wish finds the open request and reuses it, so there is one request to decide. Ice
  // cream costs 5: a grant leaves 12 - 5 = 7, a refusal leaves 12.
  await wish(prize.iceCream);
  const decision = await wish(prize.iceCream);
  expect((await overview()).requests).toHaveLength(1);
  expect(await status(anna, decision, { grant: first })).toBe(204);
  expect(await status(anna, decision, { grant: second })).toBe(409);
  expect(await stars()).toEqual([left, 4]);
});

test('a prize request keeps its price, and stays open while a fine makes it unaffordable', async () => {
  const decision = await wish(prize.game);
  // The request copied the price of 8 when it was opened, so 100 doesn't apply to it. The fine
  // leaves 12 - 5 = 7, too few; one more star makes 8, and the grant takes them all.
  await demo.anna.call(`PATCH /rewards/prizes/${prize.game}`, { price: 100 });
  await demo.anna.call('POST /rewards/bonus', { memberId: LEVA, delta: -5 });
  expect(await status(anna, decision, { grant: true })).toBe(409);
  await demo.anna.call('POST /rewards/bonus', { memberId: LEVA, delta: 1 });
  expect(await status(anna, decision, { grant: true })).toBe(204);
  expect(await stars()).toEqual([0, 4]);
});

test('a prize given by an adult closes the child’s request for it, and is paid for once', async () => {
  const give = (memberId: string) =>
    status(anna, 'POST /rewards/requests', { prizeId: prize.iceCream, memberId });
  // Adults are asked only when a child makes the request, so a gift from Anna must add nothing to
  // Konstantin's chat.
  const heard = (await demo.konstantin.history()).length;
  // Лёва pays 5 of his 12 stars; Елизавета has 4, too few even for a gift.
  expect([await give(LEVA), await give(LIZA)]).toEqual([204, 409]);
  expect(await stars()).toEqual([7, 4]);
  expect(await demo.konstantin.history()).toHaveLength(heard);

  // His wish holds 5 of the 7 stars. The gift must settle that same request: a second one would
  // find only 2 free stars and be refused. Paid for once, it leaves 2.
  await wish(prize.iceCream);
  await give(LEVA);
  expect(await stars()).toEqual([2, 4]);
  expect((await overview()).requests).toEqual([]);
});

test('giving a one-time prize to one child closes the request and goal of the other', async () => {
  const prizeId = prize.bicycle;
  // At 3 stars the bicycle is within reach of both children, so Елизавета can pay for it: 4 - 3 =
  // 1.
  await demo.anna.call(`PATCH /rewards/prizes/${prizeId}`, { price: 3 });
  const decision = await wish(prizeId);
  await demo.anna.call('POST /rewards/requests', { prizeId, memberId: LIZA });

  expect(await overview()).toMatchObject({ prizes: { length: 2 }, requests: [], goals: [] });
  // Archiving the prize has already declined Лёва's request, so the late grant meets a decided one
  // and costs him nothing.
  expect(await status(anna, decision, { grant: true })).toBe(409);
  expect(await stars()).toEqual([12, 1]);
});

test('deleting a prize releases its reserved stars, and it can no longer be requested', async () => {
  const prizeId = prize.game;
  await status(leva, 'POST /rewards/goal', { prizeId });
  await wish(prizeId);
  await demo.anna.call(`DELETE /rewards/prizes/${prizeId}`);

  expect(await overview()).toMatchObject({ requests: [], goals: [] });
  expect(await stars()).toEqual([12, 4]);
  // Konstantin's question about the deleted prize is closed too, although he never answered it.
  expect((await demo.konstantin.history()).at(-1)).toMatchObject({ status: 'DONE' });
  expect(await status(leva, 'POST /rewards/requests', { prizeId })).toBe(404);
  expect(await status(leva, 'POST /rewards/goal', { prizeId })).toBe(404);
});

test('a fine larger than the child’s balance is refused', async () => {
  const fine = (delta: number) => status(anna, 'POST /rewards/bonus', { memberId: LIZA, delta });
  // The fines run in this order against 4 stars: 5 is too many, 4 leaves exactly zero, and then
  // even 1 is refused.
  expect([await fine(-5), await fine(-4), await fine(-1)]).toEqual([409, 204, 409]);
  expect(await stars()).toEqual([12, 0]);
});

test.each([
  ['his sister', [LIZA], [12, 7]],
  ['both', [LEVA, LIZA], [15, 4]],
  ['nobody', [], [15, 4]],
])('the right child is rewarded if Лёва does a task for %s', async (_, participantIds, after) => {
  // Without a check by an adult, Лёва's own mark pays the 3 stars at once. They go to the
  // participating child; if both children or nobody take part, to the one who did it.
  const task = chore({ participantIds, needsCheck: false });
  const { id } = await demo.anna.call(`POST ${FAMILY}/events`, task);
  await status(leva, `PATCH ${FAMILY}/events/${id}`, { done: true });
  expect(await stars()).toEqual(after);
});

test('the history of stars does not name a private task', async () => {
  const task = chore({ participantIds: [LEVA], visibility: 'PRIVATE' });
  const { id } = await demo.anna.call(`POST ${FAMILY}/events`, task);
  await demo.anna.call(`PATCH ${FAMILY}/events/${id}`, { done: true });
  // The overview is the same for whoever in the family asks, so the title of a private task must
  // be missing from the entry itself, while its stars still count.
  const { history } = await demo.konstantin.call('GET /rewards');
  expect(history[0]).toMatchObject({ kind: 'TASK', delta: 3, title: null });
});

test('the first task with stars starts the rewards, even without a prize', async () => {
  const { call, familyId, addChild } = await foundFamily(demo.client);
  const child = await addChild('Тимоша');
  expect((await call('GET /rewards')).started).toBe(false);
  // The task isn't done and no star is booked yet: its reward alone is enough.
  await call(`POST /calendar/families/${familyId}/events`, chore({ participantIds: [child.id] }));
  expect((await call('GET /rewards')).started).toBe(true);
});
