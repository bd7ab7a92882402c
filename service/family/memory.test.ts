/*
 * Runs the family memory routes as two demo adults, to pin down who may see, edit, hide and delete
 * a fact. Facts are written as Anna, then read or changed as Konstantin, and lists taken
 * beforehand serve as the measure of what changed.
 */
import { expect, test } from 'vitest';
import { MEMORY_LIST_LIMIT } from '@/contracts/constants';
import type { MemoryItem } from '@/contracts/memory';
import type { Conversation } from '../testing/conversation';
import { demoOn, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);
const GONE = 'Этого в памяти уже нет';

const listOf = async (one: Conversation): Promise<MemoryItem[]> =>
  (await one.call('GET /memory')).items;

/**
 * The POST hands back no item, so the id comes from the end of Anna's list, where the newest fact
 * stands. The result is a path without a method, ready for PATCH or DELETE.
 */
async function annaTells(text: string, visibility = 'FAMILY') {
  await demo.anna.call('POST /memory', { kind: 'FACT', text, visibility });
  return `/memory/${(await listOf(demo.anna)).at(-1)?.id}`;
}

test('a private fact is visible only to its author, even if it is about another member', async () => {
  const { anna, konstantin } = demo;
  const his = await listOf(konstantin);
  const secret = await annaTells('Мечтает о спиннинге', 'PRIVATE');
  await anna.call(`PATCH ${secret}`, { subjectMemberId: 'demo-konstantin' });

  // Being the subject of the fact gives Konstantin nothing: his list stays as it was, and his
  // edits get the same answer as for a fact that is gone.
  expect(await listOf(konstantin)).toEqual(his);
  await expect(konstantin.call(`PATCH ${secret}`, { visibility: 'FAMILY' })).rejects.toThrow(GONE);
  await expect(konstantin.call(`DELETE ${secret}`)).rejects.toThrow(GONE);
  expect((await konstantin.ask('Забудь про спиннинг')).payload).toMatchObject({
    text: 'Такого я не помню.',
  });

  await anna.call(`PATCH ${secret}`, { visibility: 'FAMILY' });
  expect(await listOf(konstantin)).toHaveLength(his.length + 1);
});

test("another member's fact can be edited and deleted, but neither hidden nor labelled", async () => {
  const { anna, konstantin } = demo;
  const before = await listOf(anna);
  const fact = await annaTells('Ключи у соседки');
  const patch = (body: object) => konstantin.call(`PATCH ${fact}`, body);

  // Three separate checks refuse here, and all of them run before the write, so the later edit
  // starts from an unchanged fact.
  await expect(patch({ visibility: 'PRIVATE' })).rejects.toThrow('только автор');
  await expect(patch({ label: 'Соседка' })).rejects.toThrow('У сведения нет имени');
  await expect(patch({ subjectMemberId: 'stranger' })).rejects.toThrow('нет в семье');
  await patch({ text: 'Ключи у консьержа' });
  expect((await listOf(anna)).at(-1)).toMatchObject({
    text: 'Ключи у консьержа',
    label: null,
    visibility: 'FAMILY',
    authorMemberId: 'demo-anna',
  });

  await konstantin.call(`DELETE ${fact}`);
  expect(await listOf(anna)).toEqual(before);
});

test("a full list keeps the newest facts, and other members' private facts don't count", async () => {
  const { anna, konstantin } = demo;
  const his = await listOf(konstantin);
  for (let n = 1; n <= MEMORY_LIST_LIMIT; n++) {
    await anna.call('POST /memory', { kind: 'FACT', text: `№ ${n}`, visibility: 'PRIVATE' });
  }
  const hers = await listOf(anna);
  // Anna's older items have been pushed out by exactly as many new ones as the list holds.
  expect([hers.length, hers[0]?.text]).toEqual([MEMORY_LIST_LIMIT, '№ 1']);
  expect(await listOf(konstantin)).toEqual(his);
});
