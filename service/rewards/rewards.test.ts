/*
 * Runs a real service once for all the tests and talks to it over its routes, parsing many replies
 * with the contracts' schemas. It follows a prize from the child's request to the adult's tap in
 * the chat, then checks long names, repeated purchases and repeated pins. The tests share one
 * state, so what one spends or adds is still there for the next.
 */
import { joinResponseSchema } from '@/contracts/auth';
import { chatHistoryResponseSchema } from '@/contracts/chat/requests';
import { createPurchasesBatchResponseSchema, listNotesResponseSchema } from '@/contracts/lists';
import { rewardsOverviewSchema } from '@/contracts/rewards';
import { DEMO_CHILD_CODE } from '../demo/demoFamily';
import { startService } from '../startService';
import { createClient } from '../testing/client';

let service: Awaited<ReturnType<typeof startService>>;
let client: ReturnType<typeof createClient>;
let anna: string;
beforeAll(async () => {
  service = await startService({ testSwitches: true });
  client = createClient(service.url);
  anna = await client.signIn();
});
afterAll(() => service.stop());

test('a prize requested by a child is granted in the chat and paid for with stars', async () => {
  const body = { code: DEMO_CHILD_CODE };
  const leva = await client.read(joinResponseSchema, 'POST /auth/join-child', { body });
  const overview = () => client.read(rewardsOverviewSchema, 'GET /rewards', { token: leva.token });
  // A child without a balance in the overview counts as having 0 stars.
  const starsOf = async () =>
    (await overview()).balances.find((one) => one.memberId === leva.member.id)?.stars ?? 0;
  const ask = (title: string, prizes: { id: string; title: string }[]) =>
    client.send('POST /rewards/requests', {
      token: leva.token,
      body: { prizeId: prizes.find((prize) => prize.title === title)?.id },
    });

  const { prizes } = await overview();
  const before = await starsOf();
  // The bicycle costs more than the balance, so no request is opened and nothing is reserved.
  expect((await ask('Велосипед', prizes)).status).toBe(409);
  expect((await ask('Час игры с папой', prizes)).status).toBe(204);
  // The open request reserves its stars.
  expect((await ask('Мороженое', prizes)).status).toBe(409);
  // An open request limits what else can be requested, but the balance changes only when a prize
  // is granted.
  expect(await starsOf()).toBe(before);

  const { entries } = await client.read(chatHistoryResponseSchema, 'GET /chat/messages', {
    token: anna,
  });
  const question = entries.at(-1);
  expect(question).toMatchObject({ type: 'assistant_message', payload: { kind: 'prize_ask' } });
  // Index 0 is the first button of the question, the one that grants the prize.
  const tap = { token: anna, body: { action: 'tap', recordIndex: 0 } };
  await client.send(`POST /chat/deliveries/${question?.id}/action`, tap);
  const after = await overview();
  // The price of the game, 8 stars, is taken once, at the grant.
  expect(await starsOf()).toBe(before - 8);
  expect(after.requests).toEqual([]);
  expect(after.prizeWins[0]?.title).toBe('Час игры с папой');
});

test('a prize request with very long names still reaches the adults', async () => {
  const act = (route: string, body: object) => client.send(route, { token: anna, body });
  // A name of 100 letters and a title of 80 meet in one question, which has to fit them both.
  const child = { displayName: 'Ы'.repeat(100), guardianConsent: true };
  const { member, invite } = (await act('POST /families/members', child)).body;
  const joined = await client.send('POST /auth/join-child', { body: { code: invite.code } });
  await act('POST /rewards/prizes', { title: 'Я'.repeat(80), price: 1 });
  // One star is exactly the price, so the request isn't refused for want of stars.
  await act('POST /rewards/bonus', { memberId: member.id, delta: 1 });
  const { prizes } = await client.read(rewardsOverviewSchema, 'GET /rewards', { token: anna });
  // The prize that was just created is taken as the last one in the overview.
  const body = { prizeId: prizes.at(-1)?.id };
  await client.send('POST /rewards/requests', { token: joined.body.token, body });

  const { entries } = await client.read(chatHistoryResponseSchema, 'GET /chat/messages', {
    token: anna,
  });
  expect(entries.at(-1)).toMatchObject({ status: 'PENDING', payload: { kind: 'prize_ask' } });
});

test('a purchase that is already on the list is not added again', async () => {
  const { results } = await client.read(
    createPurchasesBatchResponseSchema,
    'POST /calendar/families/demo-family/purchases/batch',
    { token: anna, body: { items: [{ title: 'молоко' }, { title: 'Гречка' }] } },
  );
  // Milk is recognised despite its small letter, and the reply carries the title as it stands on
  // the list. Buckwheat is new, so its flag is absent rather than false.
  expect(results.map((result) => [result.title, result.alreadyListed])).toEqual([
    ['Молоко', true],
    ['Гречка', undefined],
  ]);
});

test('pinning a pinned note again keeps its place', async () => {
  const family = '/calendar/families/demo-family';
  const pinned = async () => {
    const reply = await client.read(listNotesResponseSchema, `GET ${family}/notes`, {
      token: anna,
    });
    return reply.notes.find((note) => note.pinnedAt);
  };
  const note = await pinned();
  await client.send(`PATCH ${family}/notes/${note?.id}`, { token: anna, body: { pinned: true } });
  // The second pin must not renew the time of the first.
  expect((await pinned())?.pinnedAt).toBe(note?.pinnedAt);
});
