/*
 * Checks, by chatting as members of a demo family, how facts are saved, corrected, forgotten and
 * taken back. Members speak through `ask`, and the outcome is read from the reply's payload or
 * from the list that Anna gets from GET /memory. The tests share one demo, yet their expectations
 * start from KNOWN again and again, so they hold only if the data begins afresh for each test. An
 * undo goes through the id of the reply that reported the change.
 */
import { expect, test } from 'vitest';
import type { MemoryItem } from '@/contracts/memory';
import { demoOn, MONDAY } from '../../testing/demoOn';
import { joinAsLeva } from '../../testing/joinAsLeva';

/**
 * Only the texts, without labels, in the order in which GET /memory lists them. Tests compare with
 * toEqual, so the order matters: the correction test counts on the allergy being first.
 */
const KNOWN = [
  'Аллергия на орехи',
  'Учительница Лёвы',
  'Засыпает только с ночником',
  'По воскресеньям обедаем у бабушки',
  'Вход со двора, без шапочки не пускают',
];
const demo = demoOn(MONDAY);

const facts = async () =>
  (await demo.anna.call('GET /memory')).items.map(({ text }: MemoryItem) => text);
const undo = async ({ id }: { id: string }) => (await demo.anna.act(id, { action: 'undo' })).result;

test('each fact is linked to the member that it names, and all are undone together', async () => {
  // Three facts are told, but the allergy is already known once case is ignored. So two are saved,
  // and the list grows by 2, not 3.
  const saved = await demo.anna.ask(
    'Запомни: Лиза не ест рыбу; ключи у соседки; аллергия на орехи',
  );
  const items = [{ title: 'Лиза не ест рыбу', about: 'Елизавета' }, { title: 'Ключи у соседки' }];
  expect(saved.payload).toMatchObject({ items });
  // toMatchObject passes over extra properties, so it wouldn't notice if the keys were linked to
  // somebody by mistake.
  expect(saved.payload).not.toHaveProperty('items.1.about');
  expect(await facts()).toHaveLength(KNOWN.length + 2);
  expect(await undo(saved)).toBe('undone');
  expect(await facts()).toEqual(KNOWN);
});

test.each(['Запомни: у меня аллергия на пыль', 'Запомни: мой размер обуви 38'])(
  '«%s» is about the one who says it, also when others read it',
  async (text) => {
    await demo.konstantin.ask(text);
    const { payload } = await demo.anna.ask('Что ты помнишь?');
    // Rebuilds the fact as it is stored: without the command and with a capital first letter. The
    // name before it isn't part of the text; recall adds it because the text itself names nobody.
    const told = text.replace('Запомни: ', '').replace(/^./, (first) => first.toUpperCase());
    expect(payload).toHaveProperty('text', expect.stringContaining(`Александрович: ${told}`));
  },
);

test('lasting facts such as allergies and sizes are remembered without «Запомни»', async () => {
  for (const text of [
    'у Льва аллергия на кошек',
    'Записать Льва к врачу, аллергия',
    'Запиши: размер обуви Льва 34',
  ]) {
    // The second message also has the word «аллергия», but it asks for a visit to the doctor, so
    // the list below gains two facts from three messages.
    await demo.anna.ask(text);
  }
  expect(await facts()).toEqual([...KNOWN, 'У Льва аллергия на кошек', 'Размер обуви Льва 34']);
});

test('an answer has only the latest size', async () => {
  // The second size doesn't overwrite the first in memory. It is latestOf that drops 33 from the
  // answer, as both facts get the same key there.
  for (const text of ['Размер обуви Лёвы 33', 'Размер обуви Лёвы — 34']) await demo.anna.ask(text);
  const { payload } = await demo.anna.ask('Какой размер обуви у Лёвы?');
  expect(payload).toHaveProperty('text', 'Размер обуви Лёвы — 34');
});

test('undoing a correction restores the old fact', async () => {
  const corrected = await demo.anna.ask('Поправь в памяти: аллергия на арахис');
  // The corrected row keeps its id, so the new text stands in the old one's place at the head of
  // the list.
  expect(await facts()).toEqual(['Аллергия на арахис', ...KNOWN.slice(1)]);
  expect(await undo(corrected)).toBe('undone');
  expect(await facts()).toEqual(KNOWN);
});

test('a person is forgotten by name', async () => {
  const { payload } = await demo.anna.ask('Забудь про Марию Ивановну');
  expect(payload).toHaveProperty('text', 'Забыл: «Мария Ивановна: Учительница Лёвы».');
  // Labels are searched only for people, so this order removes nothing, and the teacher stays the
  // only fact that is gone.
  await demo.anna.ask('Забудь про бассейн');
  expect(await facts()).toEqual(KNOWN.filter((text) => text !== 'Учительница Лёвы'));
});

test.each(['верни', 'отмени', 'ой, верни', 'верни ночник'])(
  'a forgotten fact comes back after «%s»',
  async (order) => {
    await demo.anna.ask('Забудь про ночник');
    expect(await facts()).toHaveLength(KNOWN.length - 1);
    await demo.anna.ask(order);
    // A fact that is put back may land elsewhere in the list, so both sides are sorted. toSorted
    // leaves the shared KNOWN as it is.
    expect((await facts()).sort()).toEqual(KNOWN.toSorted());
  },
);

test('a child corrects and forgets only what the child has told', async () => {
  const leva = await joinAsLeva(demo.client);
  for (const text of ['Забудь про аллергию', 'Поправь в памяти: аллергия на кашу']) {
    expect((await leva.ask(text)).payload).toHaveProperty(
      'text',
      expect.stringContaining('взрослого'),
    );
    expect(await facts()).toEqual(KNOWN);
  }
  await leva.ask('Запомни: мне нельзя клубнику');
  await leva.ask('Забудь про клубнику');
  expect(await facts()).toEqual(KNOWN);
});

test('a correction leaves another fact about the same person alone', async () => {
  // The name is all that this has in common with «Учительница Лёвы», which is less than the half
  // that a correction needs.
  await demo.anna.ask('Поправь в памяти: Лёва не ест рыбу');
  expect(await facts()).toEqual(KNOWN);
});

test('a private fact is neither corrected nor forgotten by somebody else', async () => {
  await demo.anna.ask('Новые записи только мне');
  await demo.anna.ask('Запомни: удочка спрятана на балконе');
  for (const text of ['Поправь в памяти: удочка спрятана в гараже', 'Забудь про удочку']) {
    // He gets the same answer as for a fact that doesn't exist, so the reply doesn't give away
    // that there is one.
    expect((await demo.konstantin.ask(text)).payload).toMatchObject({ text: 'Такого я не помню.' });
  }
});

test('facts saved together can’t be undone once one of them is deleted', async () => {
  const saved = await demo.anna.ask('Запомни: Лиза не ест рыбу; ключи у соседки');
  await demo.konstantin.ask('Забудь про ключи');
  // It is all or nothing: the fact about the keys is gone, so the one about Лиза stays too.
  expect(await undo(saved)).toBe('already_done');
  expect(await facts()).toEqual([...KNOWN, 'Лиза не ест рыбу']);
});

test.each([
  ['Запомни: Косте подарим гитару, только для меня', 'memory'],
  ['Запомни: подарим Косте гитару; чехол купит мама, только для меня', 'memory'],
  ['Гитара на антресолях, запомни, только для меня', 'memory'],
  ['Заметка только для меня: гитара на антресолях', 'notes'],
  ['Код от шкафа с гитарой — 4455, никому не говори', 'notes'],
  ['Купить гитару Косте, это секрет', 'purchases'],
  ['Купить Косте гитару, ему ни слова 🙏', 'purchases'],
  ['Купить гитару → только для меня', 'purchases'],
])('«%s» is saved for its author only', async (said, kind) => {
  const path = kind === 'memory' ? 'GET /memory' : `GET /calendar/families/demo-family/${kind}`;
  for (const one of said.split(' → ')) await demo.anna.ask(one);
  // Without this check, a message that saved nothing at all would pass the next one.
  expect(JSON.stringify(await demo.anna.call(path))).toMatch(/гитар/i);
  expect(JSON.stringify(await demo.konstantin.call(path))).not.toMatch(/гитар/i);
});
