/*
 * Checks that a private purchase leaves no trace for another member, whether he lists, asks,
 * edits, deletes or adds the same title himself.
 */
import type { Purchase } from '@/contracts/lists';
import type { Conversation } from './testing/conversation';
import { demoOn, MONDAY } from './testing/demoOn';

const demo = demoOn(MONDAY);
const PURCHASES = '/calendar/families/demo-family/purchases';

/**
 * Sends a batch of one, so the first result is the one for this item.
 */
const add = async (one: Conversation, item: object) =>
  (await one.call(`POST ${PURCHASES}/batch`, { items: [item] })).results[0];
const listOf = async (one: Conversation): Promise<Purchase[]> =>
  (await one.call(`GET ${PURCHASES}`)).purchases;

test('a private purchase is visible only to its author', async () => {
  const { anna, konstantin } = demo;
  // His list and digest are taken before the secret exists. Comparing them whole later also
  // catches a changed count, not just a leaked title.
  const his = await listOf(konstantin);
  const digest = (await konstantin.ask('Сводка')).payload;
  const secret = await add(anna, { title: 'Спиннинг', visibility: 'PRIVATE' });
  expect(await listOf(anna)).toHaveLength(his.length + 1);

  expect(await listOf(konstantin)).toEqual(his);
  expect((await konstantin.ask('Сводка')).payload).toEqual(digest);
  const toBuy = await konstantin.ask('Что купить?');
  expect(JSON.stringify(toBuy.payload)).not.toContain('Спиннинг');
  const route = `${PURCHASES}/${secret.id}`;
  // The refusal says that the purchase is gone, so it doesn't confirm that the id exists.
  await expect(konstantin.call(`PATCH ${route}`, { bought: true })).rejects.toThrow('уже нет');
  await expect(konstantin.call(`DELETE ${route}`)).rejects.toThrow('уже нет');

  // «Уже в списке» would give the private purchase away.
  expect(await add(konstantin, { title: 'спиннинг' })).not.toHaveProperty('alreadyListed');
});
