/*
 * Checks two rules of the shopping list through the demo family's endpoints and conversations: a
 * private purchase doesn't show itself to a relative in any of the ways tried here, and a long
 * list sacrifices what was bought earliest. Both tests share one demo, so the second takes the
 * purchases still open at its start as given.
 */
import { CREATE_PURCHASES_BATCH_MAX, PURCHASES_LIST_LIMIT } from '@/contracts/constants';
import type { Purchase } from '@/contracts/lists';
import type { Conversation } from '../testing/conversation';
import { demoOn, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);
const PURCHASES = '/calendar/families/demo-family/purchases';

const add = async (one: Conversation, item: object) =>
  (await one.call(`POST ${PURCHASES}/batch`, { items: [item] })).results[0];
const listOf = async (one: Conversation): Promise<Purchase[]> =>
  (await one.call(`GET ${PURCHASES}`)).purchases;

test('a private purchase is visible only to its author', async () => {
  const { anna, konstantin } = demo;
  // The list and the digest are taken before the private purchase exists, to be compared with the
  // same answers afterwards.
  const his = await listOf(konstantin);
  const digest = (await konstantin.ask('Сводка')).payload;
  const secret = await add(anna, { title: 'Спиннинг', visibility: 'PRIVATE' });
  expect(await listOf(anna)).toHaveLength(his.length + 1);

  expect(await listOf(konstantin)).toEqual(his);
  expect((await konstantin.ask('Сводка')).payload).toEqual(digest);
  const toBuy = await konstantin.ask('Что купить?');
  expect(JSON.stringify(toBuy.payload)).not.toContain('Спиннинг');
  const route = `${PURCHASES}/${secret.id}`;
  await expect(konstantin.call(`PATCH ${route}`, { bought: true })).rejects.toThrow('уже нет');
  await expect(konstantin.call(`DELETE ${route}`)).rejects.toThrow('уже нет');

  // «Уже в списке» would give the private purchase away.
  expect(await add(konstantin, { title: 'спиннинг' })).not.toHaveProperty('alreadyListed');
});

test('a long list leaves out what was bought first, and nothing that is still to buy', async () => {
  const { anna, client } = demo;
  const toBuy = (await listOf(anna)).filter(({ boughtAt }) => !boughtAt);
  const items = Array.from({ length: PURCHASES_LIST_LIMIT }, (_, at) => ({ title: `№ ${at}` }));
  const added: Purchase[] = [];
  // One request takes a limited number of items, so `splice` cuts off a batch at a time until the
  // array is empty.
  while (items.length > 0) {
    const batch = { items: items.splice(0, CREATE_PURCHASES_BATCH_MAX) };
    added.push(...(await anna.call(`POST ${PURCHASES}/batch`, batch)).results);
  }
  const [first, ...others] = added;
  const buy = (one?: Purchase) => anna.call(`PATCH ${PURCHASES}/${one?.id}`, { bought: true });
  // The others are bought before the clock is set, and № 0 after it. Though added first, № 0 is
  // thus the latest bought.
  for (const one of others) await buy(one);
  await client.itIs('2025-03-04T06:00:00.000Z');
  await buy(first);

  const listed = (await listOf(anna)).map(({ title }) => title);
  expect(listed).toHaveLength(PURCHASES_LIST_LIMIT);
  expect(listed).toEqual(expect.arrayContaining([...toBuy.map(({ title }) => title), '№ 0']));
  // № 0 would be missing here if the list went by the time of adding; going by the time of buying,
  // № 1 is dropped before it.
  expect(listed).not.toContain('№ 1');
});
