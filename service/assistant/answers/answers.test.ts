/*
 * Talks to the assistant as members of a demo family at a set moment and checks its replies, the
 * stored lists and the notices that others receive. Messages go in through ask, button presses
 * through act, and changes made in the app through call, so a test can mix the chat with the app.
 * Expected titles, dates and amounts come from the demo's own records and from that moment, so a
 * change to either shifts many of the tables below. Steps within a test are awaited one by one
 * because later messages refer to earlier ones.
 */
import { answerView } from '@/time/answerView';
import { DEMO_FAMILY_CODE } from '../../demo/demoFamily';
import type { Conversation } from '../../testing/conversation';
import { demoOn, FAMILY } from '../../testing/demoOn';
import { joinAsLeva } from '../../testing/joinAsLeva';

/** A Thursday, 8:00 in Moscow. */
const demo = demoOn('2027-03-04T05:00:00.000Z');
let anna: Conversation;
let konstantin: Conversation;
// The members are read from the demo before each test rather than once on loading, so a test uses
// the conversations that the demo holds by then.
beforeEach(() => {
  ({ anna, konstantin } = demo);
});

/**
 * Takes the last entry of the history as the newest, so call it only after the action whose
 * message is to be checked. It is undefined for an empty history.
 */
const newest = async (member: Conversation) => (await member.history()).at(-1);

describe('questions', () => {
  const TRIP = 'Поездка к бабушке с ночёвкой и шашлыками на даче';

  const BIRTHDAY = expect.objectContaining({ title: 'День рождения Олега', time: '' });

  // Throws the type of the reply if it isn't an answer, so a failed test says what the assistant
  // sent instead. The check also narrows the type of the payload for the callers.
  async function answerTo(question: string, asker = anna) {
    const reply = await asker.ask(question);
    if (reply.type !== 'answer') throw new Error(reply.type);
    return reply.payload;
  }

  // Flattens an answer into one array so that a table row can state it briefly: first the kind,
  // then the times of free slots, the titles of events and the snippets of notes. Slot times are
  // taken from answerView, so they are checked as they are displayed. «Что свободно в субботу?»
  // thus gives the kind, 09:00–19:00, 20:00–21:00 and the title of the event.
  async function found(question: string, asker = anna) {
    const answer = await answerTo(question, asker);
    const { kind, events, notes } = answer;
    const view = answerView(answer, answer.timezone);
    return [
      kind,
      ...(view.kind === 'slots' ? view.slots.map(({ time }) => time) : []),
      ...events.map(({ title }) => title),
      ...notes.map(({ snippet }) => snippet),
    ];
  }

  // A row with nothing after the kind expects an empty result: «Когда у Лёвы шахматы?» is
  // understood as a search but finds no event. The question about yesterday's free time expects a
  // plain list of that day's records, not slots.
  test.each([
    ['Что завтра?', ['LIST', 'Стоматолог', 'Родительское собрание']],
    ['Что завтра у папы?', ['LIST', 'Родительское собрание']],
    ['Что на выходных?', ['LIST', 'Подарок Косте', TRIP, 'Бассейн']],
    ['Что у нас на выходных?', ['LIST', 'Подарок Косте', TRIP, 'Бассейн']],
    ['Что у Лизы на неделе?', ['LIST', TRIP]],
    ['Расписание папы', ['LIST', 'Родительское собрание', TRIP]],
    ['Что в понедельник?', ['LIST', TRIP]],
    ['Что во вторник?', ['LIST']],
    ['Когда у Лизы утренник?', ['SEARCH', 'Утренник']],
    ['Где стоматолог?', ['SEARCH', 'Стоматолог']],
    ['Когда у Лёвы шахматы?', ['SEARCH']],
    ['Что завтра после обеда?', ['LIST']],
    ['Какие задачи на сегодня?', ['LIST', 'Оплатить кружок', 'Сделать уроки']],
    ['Что свободно в субботу?', ['FREE_SLOTS', '09:00–19:00', '20:00–21:00', 'Подарок Косте']],
    ['Кто свободен в субботу днём?', ['FREE_SLOTS', '12:00–18:00']],
    ['В субботу кто свободен днём? Надо Лизу с танцев забрать', ['FREE_SLOTS', '12:00–18:00']],
    ['Свободно в понедельник?', ['FREE_SLOTS', TRIP]],
    ['Свободно вчера?', ['LIST', 'Забрать заказ из пункта выдачи']],
    ['Какой код домофона?', ['NOTE_SEARCH', 'Код домофона у бабушки — 7314']],
    ['Что за заметка про садик?', ['NOTE_SEARCH']],
  ])('«%s» is answered with the right entries', async (question, expected) => {
    // The comparison is exact, so an extra entry or a different order fails as much as a missing
    // one.
    expect(await found(question)).toEqual(expected);
  });

  test('a trip is shown with its last day', async () => {
    const { events } = await answerTo('Что в понедельник?');
    // The demo's day is Thursday 4 March, so Monday is the 8th, the last day of the trip. The trip
    // has to be found by a day on which it only ends.
    expect(events).toMatchObject([{ title: TRIP, details: 'по 8 марта' }]);
  });

  test.each(['Europe/Moscow', 'Asia/Vladivostok', 'America/New_York'])(
    'a birthday added in Moscow is shown on the same day in %s',
    async (timezone) => {
      // The start, 21:00 UTC on 3 March, is midnight of the 4th in Moscow but 16:00 on the 3rd in
      // New York. A plain conversion to the viewer's zone would therefore move the birthday to the
      // day before.
      await anna.call(`POST ${FAMILY}/events`, {
        requestKey: `app-${'0'.repeat(32)}`,
        title: 'День рождения Олега',
        startsAt: '2027-03-03T21:00:00Z',
        allDay: true,
        participantIds: [],
      });
      // The zone changes only after the event is stored, so the event keeps its Moscow start while
      // the question is asked from the other zone. It is already the 4th in all three: the demo's
      // moment is exactly midnight in New York.
      await anna.call('PATCH /families/members/self', { timezone });
      expect(answerView(await answerTo('Что сегодня?'), timezone)).toMatchObject({
        groups: [{ key: '2027-03-04', items: expect.arrayContaining([BIRTHDAY]) }],
      });
    },
  );

  test('an event without participants belongs to its author', async () => {
    // With no participants listed, only the author can tie this event to a person. It falls on
    // Tuesday 9 March at 11:00 in Moscow.
    await konstantin.call(`POST ${FAMILY}/events`, {
      requestKey: `app-${'0'.repeat(32)}`,
      title: 'Поликлиника',
      startsAt: '2027-03-09T08:00:00Z',
      participantIds: [],
    });
    // He finds it as his own and Anna finds it by asking about him, while her question about
    // herself must come out empty and be worded with «У тебя».
    expect(await found('Что у меня во вторник?', konstantin)).toEqual(['LIST', 'Поликлиника']);
    expect(await found('Что у папы во вторник?')).toEqual(['LIST', 'Поликлиника']);
    expect((await anna.ask('Что у меня во вторник?')).payload).toMatchObject({
      text: 'У тебя 9 марта записей нет.',
    });
  });

  test('for others, a private record is neither listed nor shown as busy time', async () => {
    // For Anna the same Saturday holds «Подарок Косте» and a gap from 19:00 to 20:00. Konstantin
    // must see neither: an unbroken 09:00–21:00 keeps the gap from giving the surprise away.
    expect(await found('Что в субботу?', konstantin)).toEqual(['LIST']);
    expect(await found('Свободно в субботу?', konstantin)).toEqual(['FREE_SLOTS', '09:00–21:00']);
  });
});

// Close phrases with different meanings stand side by side: «Как пригласить бабушку?» asks for
// help and gets buttons, whereas «Пригласить бабушку в субботу в 12» is a plan and becomes a
// record. Keep such pairs together when changing how phrases are read.
test.each([
  ['Что будет через 3 года?', { reason: 'query_horizon_capped' }],
  ['Код домофона у бабушки — 7314', { reason: 'note_stored' }],
  ['Запиши рецепт блинов: 2 яйца, мука', { reason: 'note_stored' }],
  ['Запиши кефир и батон', { items: [{ title: 'Кефир' }, { title: 'Батон' }] }],
  ['Добавь в заметки рецепт блинов молоко яйца', { reason: 'note_stored' }],
  ['Сказать тренеру, что завтра не придём', { records: [{ recordType: 'TASK' }] }],
  ['Тамиро, купи кефир', { items: [{ title: 'Кефир' }] }],
  ['Тамиро купи кефир', { items: [{ title: 'Кефир' }] }],
  ['Ха-ха', { reason: 'trash_ignored' }],
  ['Изобрази сбой', { reason: 'processing_failed' }],
  ['Как пригласить бабушку?', { actions: ['INVITE', 'ADD_CHILD'] }],
  ['Как выключить уведомления?', { actions: ['NOTIFICATIONS', 'PROACTIVE'] }],
  ['Пригласить бабушку в субботу в 12', { records: [{ title: 'Пригласить бабушку' }] }],
  ['Отправить сводку завтра в 15', { records: [{ title: 'Отправить сводку' }] }],
  ['Спасибо сказать тренеру завтра в 15', { records: [{ title: 'Спасибо сказать тренеру' }] }],
  ['Купить шарики к утреннику', { items: [{ title: 'Шарики', forRecord: 'Утренник' }] }],
  ['И ещё Лизе сандалии купить', { items: [{ title: 'Сандалии Лизе' }] }],
  ['Сыр опять кончился, и масло возьмите', { items: [{ title: 'Сыр' }, { title: 'Масло' }] }],
  ['Ещё купить кефир', { items: [{ title: 'Кефир' }] }],
  ['Так, надо срочно купить картошку', { items: [{ title: 'Картошка' }] }],
  ['В магазин сыр кефир бананы', { items: [{ title: 'Сыр' }, {}, {}] }],
  ['Лизе нужен сироп от кашля', { items: [{ title: 'Сироп от кашля Лизе' }] }],
  ['Купить печенье к чаю', { items: [{ title: 'Печенье к чаю' }] }],
  ['Купить всё для борща на 4 человека', { people: 4, items: [{ kit: true }] }],
])('«%s» is answered with %j', async (text, payload) => {
  // Only the fields named in a row are compared, but arrays must have the same length. In «В
  // магазин сыр кефир бананы» the two empty objects therefore demand exactly three items without
  // checking the titles of the last two.
  expect((await anna.ask(text)).payload).toMatchObject(payload);
});

// The rows mix remembered facts, undated tasks and the shopping list, all of which are answered in
// words rather than with calendar entries. «Купить хлеб» is an order, not a question, and must
// report the bread already listed instead of adding it again.
test.each([
  ['Какой размер обуви у Льва?', 'Размер обуви Лёвы — 34'],
  ['размер обуви лёвы', 'Размер обуви Лёвы — 34'],
  ['На что аллергия у Льва', 'Лёва: Аллергия на орехи'],
  ['Что ты помнишь о Лизе?', 'Елизавета: Засыпает только с ночником'],
  ['Как зовут учительницу Лёвы?', 'Мария Ивановна: Учительница Лёвы'],
  ['Какие задачи у Лизы?', 'Полить цветы'],
  ['Задачи Лизы', 'Полить цветы'],
  ['Какие задачи у папы?', 'Оплатить кружок — чт, 4 мар.'],
  ['Что купить?', 'Купить: Молоко 2 л, Хлеб, Яйца 10 шт'],
  ['Я в магазине, что нам нужно купить?', 'Купить: Молоко 2 л, Хлеб, Яйца 10 шт'],
  ['Нам нужен хлеб?', 'Надо купить: Хлеб.'],
  ['Хлеб какой', 'Надо купить: Хлеб.'],
  ['покажи список', 'Купить: Молоко 2 л, Хлеб, Яйца 10 шт'],
  ['Купить хлеб', 'Уже в списке: Хлеб.'],
])('«%s» is answered with «%s»', async (question, text) => {
  // The first two rows need this note. For the others it is one more remembered fact that must not
  // get in the way of their answers.
  await anna.ask('Запомни: размер обуви Лёвы — 34');
  expect((await anna.ask(question)).payload).toEqual(
    expect.objectContaining({ text: expect.stringContaining(text) }),
  );
});

test.each([
  ['Заметка', 1500],
  ['Запиши заметку', 300],
])('«%s: …» keeps %i characters whole', async (order, length) => {
  // One line with its break is 20 characters, so 1500 gives 75 lines and 300 gives 15. Trimming
  // drops the last break, leaving 1499 and 299 characters. Lengths should be multiples of 20,
  // since repeat drops a fraction.
  const recipe = 'Блины: мука, молоко\n'.repeat(length / 20).trim();
  await anna.ask(`${order}: ${recipe}`);
  const { notes } = await anna.call(`GET ${FAMILY}/notes`);
  // The text must be equal in full, so a note that was shortened or lost its line breaks fails.
  expect(notes).toContainEqual(expect.objectContaining({ text: recipe }));
});

test.each([
  ['Заметка: телефон садика 8 916 123-45-67', 'Какой телефон садика?'],
  ['Заметка: садик 8 916 123-45-67', 'Номер садика'],
  ['Заметка: сменка в шкафу садика', 'Где сменка садика?'],
  ['Запомни: сменка в шкафу садика', 'Где сменка садика?'],
])('after «%s», «%s» isn’t answered by «Забрать Лизу из садика»', async (told, question) => {
  // «Да» confirms the record proposed just before it, so the three messages must be sent in this
  // order. The calendar then holds an event that shares the word «садик» with the note.
  for (const said of ['Забрать Лизу из садика завтра в 17', 'да', told]) await anna.ask(said);
  const { payload } = await anna.ask(question);
  // The first letter is cut off because it may be stored as a capital: «сменка в шкафу садика» is
  // looked for as «менка в шкафу садика». Searching the whole payload as JSON accepts the note in
  // whatever kind of reply it comes.
  expect(JSON.stringify(payload)).toContain(told.split(': ')[1]?.slice(1));
});

// Here «секрет» is both the wish and the entire text, so taking the wish out would leave an empty
// note.
test('a note of nothing but a wish for privacy keeps its words', async () => {
  await anna.ask('Заметка: секрет');
  const { notes } = await anna.call(`GET ${FAMILY}/notes`);
  expect(notes).toContainEqual(expect.objectContaining({ text: 'секрет' }));
});

describe('purchases and kits', () => {
  // Reads the list as the given member sees it, which is how these tests tell a private purchase
  // from a shared one.
  const list = async (
    member = anna,
  ): Promise<{ id: string; title: string; details: string | null }[]> =>
    (await member.call(`GET ${FAMILY}/purchases`)).purchases;
  const titles = async (member = anna) => (await list(member)).map(({ title }) => title);
  // The index counts the items of the message whose button is pressed, not the rows of the
  // shopping list.
  const expand = { action: 'expand', recordIndex: 0 } as const;

  test('a new amount of a listed purchase replaces the old one, and can be undone', async () => {
    // Milk is read through Konstantin's list, so the result is empty as soon as Anna makes it
    // private.
    const milk = async () =>
      (await list(konstantin))
        .filter(({ title }) => title === 'Молоко')
        .map(({ details }) => details);
    const stored = await anna.ask('Купить молоко 5 л');
    expect(stored.payload).toMatchObject({ items: [{ title: 'Молоко', details: '5 л' }] });
    expect(await milk()).toEqual(['5 л']);
    await anna.act(stored.id, { action: 'undo' });
    expect(await milk()).toEqual(['2 л']);

    // Said by itself, an amount is about what was added last.
    await anna.ask('Купи масло');
    // No purchase is named, so the amount has to reach the butter added by the message before.
    await anna.ask('2 пачки');
    expect(await list()).toContainEqual(
      expect.objectContaining({ title: 'Масло', details: '2 пачки' }),
    );

    // The undo changes the amount back, but not what was edited since.
    const again = await anna.ask('Купить молоко 5 л');
    const id = (await list()).find(({ title }) => title === 'Молоко')?.id;
    await anna.call(`PATCH ${FAMILY}/purchases/${id}`, { visibility: 'PRIVATE' });
    // The undo gives back the old amount but must leave the newer visibility alone, so Konstantin
    // still sees no milk.
    await anna.act(again.id, { action: 'undo' });
    expect(await milk()).toEqual([]);

    await anna.call(`PATCH ${FAMILY}/purchases/${id}`, { visibility: 'FAMILY' });
    const last = await anna.ask('Купить молоко 5 л');
    await konstantin.call(`PATCH ${FAMILY}/purchases/${id}`, { details: '3 л' });
    // Konstantin has set three litres since, so the amount is no longer the one that Anna's
    // message wrote. Her undo must do nothing rather than overwrite his edit.
    expect((await anna.act(last.id, { action: 'undo' })).result).toBe('already_done');
    expect(await milk()).toEqual(['3 л']);

    // The milk was listed before, and the cream is bought: nothing is left to undo.
    const both = await anna.ask('Купить молоко и сметану');
    await konstantin.ask('Купил сметану');
    expect((await anna.act(both.id, { action: 'undo' })).result).toBe('already_done');
  });

  // The purchase is typed into the list first and its amount is told to the assistant afterwards.
  // An amount inside the typed title moves to the details, and «Соль и перец» must not be split in
  // two on the way.
  test.each([
    ['PRIVATE', 'Удочка', '2 штуки', 'Удочка', '2 шт'],
    ['FAMILY', 'Соль и перец', '2 пачки', 'Соль и перец', '2 пачки'],
    ['FAMILY', 'Лимонад 2 л', '3 литра', 'Лимонад', '3 л'],
    ['FAMILY', 'Лимонад 2 л', 'Лимонад не 2, а 3 литра', 'Лимонад', '3 л'],
  ])('%s «%s», then «%s», stays one purchase', async (visibility, typed, said, title, details) => {
    // The ids are noted beforehand so that only new rows are compared. Expecting exactly one
    // proves that the second message changed the typed purchase and didn't add another.
    const before = (await list()).map(({ id }) => id);
    await anna.call(`POST ${FAMILY}/purchases/batch`, { items: [{ title: typed, visibility }] });
    await anna.ask(said);
    const added = (await list()).filter(({ id }) => !before.includes(id));
    expect(added).toEqual([expect.objectContaining({ title, details, visibility })]);
  });

  test('a purchase for a private record is private, too', async () => {
    await anna.call(`POST ${FAMILY}/events`, {
      recordType: 'EVENT',
      title: 'Сюрприз Косте',
      startsAt: '2027-03-06T08:00:00Z',
      participantIds: [],
      visibility: 'PRIVATE',
      requestKey: `app-${'0'.repeat(32)}`,
    });
    // «Сюрпризу» without its last letter is the beginning of «Сюрприз Косте», which ties the rod
    // to the private event. That event is on 6 March, still ahead, as only coming records are
    // matched.
    await anna.ask('Купить удочку к сюрпризу');
    expect(await list()).toContainEqual(expect.objectContaining({ visibility: 'PRIVATE' }));
    // The title is searched for without its ending, so another case form of the word would be
    // noticed too.
    expect((await titles(konstantin)).join()).not.toContain('Удочк');
  });

  test('a kit that its author has made private cannot be expanded by others', async () => {
    // He asks first, so the row on the list is his, and Anna's identical request only refers to
    // it.
    await konstantin.ask('Купить всё для борща');
    const hers = await anna.ask('Купить всё для борща');
    // The id is read from Anna's list before the row is hidden from her. The kit is taken to be
    // the last row, as it was added last.
    const id = (await list()).at(-1)?.id;
    await konstantin.call(`PATCH ${FAMILY}/purchases/${id}`, { visibility: 'PRIVATE' });
    await anna.act(hers.id, expand);
    expect(await newest(anna)).toMatchObject({ payload: { reason: 'kit_gone' } });
    expect(await titles(konstantin)).toContain('Всё для борща');
  });

  test('undoing the expansion of a kit and then its addition restores the list', async () => {
    const before = await titles();
    const stored = await anna.ask('Купить всё для борща и кефир');
    await anna.act(stored.id, expand);
    // The expansion has a message of its own, and it is undone there first. Only then is the kit
    // back on the list for the undo of the original message to remove.
    await anna.act((await newest(anna))?.id ?? '', { action: 'undo' });
    await anna.act(stored.id, { action: 'undo' });
    expect(await titles()).toEqual(before);
  });

  test('a kit is expanded only once, and undoing that restores it', async () => {
    const kit = await anna.ask('Купить всё для блинов');
    const before = await titles();
    await anna.act(kit.id, expand);
    // The same button is pressed twice on purpose: the second press must add no more flour.
    await anna.act(kit.id, expand);
    const told = await newest(anna);
    // Milk and eggs are already on the list.
    expect(told).toMatchObject({ payload: { reason: 'kit_expanded', items: [{ title: 'Мука' }] } });
    // The kit was the last row. It gives way to the one item that the list lacked.
    expect(await titles()).toEqual([...before.slice(0, -1), 'Мука']);
    await anna.act(told?.id ?? '', { action: 'undo' });
    expect(await titles()).toEqual(before);
  });

  test('expanding a kit adds nothing if its items are listed or the kit was deleted', async () => {
    const before = await titles();
    const kits = await anna.ask('Купить всё для омлета и всё для борща');
    await anna.act(kits.id, expand);
    // What the omelette needs is already listed, so nothing is added, yet the kit itself leaves
    // the list: the final comparison would fail if it stayed.
    expect(await newest(anna)).toMatchObject({ payload: { reason: 'kit_covered' } });
    await anna.call(`DELETE ${FAMILY}/purchases/${(await list()).at(-1)?.id}`);
    // The second item of the message still points to the deleted borscht kit, and pressing its
    // button must say so.
    await anna.act(kits.id, { ...expand, recordIndex: 1 });
    expect(await newest(anna)).toMatchObject({ payload: { reason: 'kit_gone' } });
    expect(await titles()).toEqual(before);
  });
});

describe('digests and notifications', () => {
  // Finds the latest assistant message of a kind and throws that kind's name if there is none. The
  // history is fetched on each call, so calling it again after an action shows the message's new
  // status. Lines of all blocks are joined, and the last block is returned apart because the
  // outcome of a decision is written there.
  async function messageOf(member: Conversation, kind: string) {
    const message = (await member.history()).findLast(
      (entry) =>
        'type' in entry && entry.type === 'assistant_message' && entry.payload.kind === kind,
    );
    if (message?.kind !== 'assistant' || message.type !== 'assistant_message')
      throw new Error(kind);
    const lines = message.payload.blocks.flatMap((block) => ('lines' in block ? block.lines : []));
    return { ...message, lines, last: message.payload.blocks.at(-1) };
  }

  test("a child's tick in the digest asks both adults, and one decision closes it for both", async () => {
    const leva = await joinAsLeva(demo.client);
    const digest = await leva.ask('Сводка');
    // Fetches the digest anew each time, so the same helper gives the task both before and after
    // the tick.
    const homework = async () =>
      (await messageOf(leva, 'digest_morning')).lines.find(({ text }) => text === 'Сделать уроки');
    await leva.act(digest.id, {
      action: 'check',
      eventId: (await homework())?.eventId ?? '',
      done: true,
    });
    expect(await homework()).toMatchObject({ done: true, meta: 'ждёт проверки' });

    // Anna's first button accepts the work. Konstantin's own copy must then be closed with the
    // same outcome, though he pressed nothing.
    await anna.act((await messageOf(anna, 'task_check')).id, { action: 'tap', recordIndex: 0 });
    const his = await messageOf(konstantin, 'task_check');
    expect(his).toMatchObject({ status: 'DONE', last: { text: 'Засчитано.' } });
    // His phone didn't know about the decision yet.
    const late = await konstantin.act(his.id, { action: 'tap', recordIndex: 1 });
    // His late press on the other button must not overturn the decision, and the text he sees
    // stays as it was.
    expect(late.result).toBe('already_done');
    expect((await messageOf(konstantin, 'task_check')).last).toEqual(his.last);
  });

  test('a chore that a child has reported is overdue again only after an adult declines it', async () => {
    const leva = await joinAsLeva(demo.client);
    // The chore was due on 3 March at 18:00 in Moscow, the evening before the demo's day, so it is
    // overdue from the start. It needs an adult's check, so the child's report alone doesn't
    // settle it.
    const { id } = await anna.call(`POST ${FAMILY}/events`, {
      recordType: 'TASK',
      title: 'Вынести мусор',
      startsAt: '2027-03-03T15:00:00Z',
      participantIds: ['demo-leva'],
      visibility: 'FAMILY',
      rewardStars: 1,
      needsCheck: true,
      requestKey: `app-${'0'.repeat(32)}`,
    });
    // Asks for a new digest on every call, since an earlier one may show an earlier state. A
    // digest without the section of overdue tasks gives an empty array.
    const overdue = async () => {
      await anna.ask('Сводка');
      const { blocks } = (await messageOf(anna, 'digest_morning')).payload;
      const section = blocks.find((block) => 'title' in block && block.title === 'Просрочено');
      return section && 'lines' in section ? section.lines.map(({ text }) => text) : [];
    };
    const said = async () => JSON.stringify((await anna.ask('Что просрочено?')).payload);
    await leva.call(`PATCH ${FAMILY}/events/${id}`, { done: true });
    expect(await overdue()).toEqual(['Забрать заказ из пункта выдачи']);
    expect(await said()).not.toContain('Вынести мусор');
    // The adult's refusal is sent as not done, which brings the chore back both to the digest and
    // to the answer in the chat.
    await anna.call(`PATCH ${FAMILY}/events/${id}`, { done: false });
    expect(await overdue()).toEqual(['Забрать заказ из пункта выдачи', 'Вынести мусор']);
    expect(await said()).toContain('Вынести мусор');
  });

  test('an event of several days is in the digest of each day', async () => {
    await anna.call(`POST ${FAMILY}/events`, {
      recordType: 'EVENT',
      title: 'Командировка',
      startsAt: '2027-03-04T15:00:00Z',
      endsAt: '2027-03-06T15:00:00Z',
      participantIds: [],
      visibility: 'FAMILY',
      requestKey: `app-${'0'.repeat(32)}`,
    });
    // The trip lasts from 4 to 6 March, so tomorrow is its middle day, with neither start nor end.
    // That is why the line has no time.
    await anna.ask('План на завтра');
    const { lines } = await messageOf(anna, 'digest_evening');
    expect(lines[0]).toMatchObject({ text: 'Командировка', time: null });
  });

  test('each button of the evening digest completes its own task', async () => {
    const plan = await anna.ask('План на завтра');
    // The middle one of three buttons is pressed, so a mix-up of positions in either direction
    // would show.
    expect((await anna.act(plan.id, { action: 'tap', recordIndex: 1 })).result).toBe('completed');
    const { buttons } = (await messageOf(anna, 'digest_evening')).payload;
    expect(buttons.map(({ used }) => used)).toEqual([false, true, false]);
  });

  test('a join request decided in the app closes in the chat, and other adults are notified', async () => {
    const body = { code: DEMO_FAMILY_CODE, displayName: 'Миша' };
    // The request comes from someone who isn't a member yet, so it is sent through the bare client
    // and not through a conversation.
    await demo.client.send('POST /auth/child-requests', { body });
    const { requests } = await anna.call('GET /families/child-joins');
    await anna.call(`POST /families/child-joins/${requests[0].id}/decision`, {
      approve: true,
      asKnown: false,
    });
    // Anna decides in the app, so her chat message has to close without a press there, while
    // Konstantin gets a separate message about the outcome.
    expect((await messageOf(anna, 'child_join')).status).toBe('DONE');
    expect(await newest(konstantin)).toMatchObject({ payload: { kind: 'child_join_done' } });
  });

  test('an overlap is reported once, to members who have turned these messages on', async () => {
    // The setting is turned on before the event is added, because the overlap is reported when the
    // event is saved.
    await konstantin.call('PATCH /families/members/self', { notifyOverlaps: true });
    const { id } = await anna.call(`POST ${FAMILY}/events`, {
      recordType: 'EVENT',
      title: 'Шиномонтаж',
      startsAt: '2027-03-05T08:00:00Z',
      participantIds: ['demo-konstantin'],
      visibility: 'FAMILY',
      requestKey: `app-${'0'.repeat(32)}`,
    });
    const told = await messageOf(konstantin, 'overlap');
    expect(told.lines.map(({ text }) => text)).toEqual(['Шиномонтаж', 'Родительское собрание']);
    // Only the description changes and the time stays, so no second message may follow: the newest
    // one must still have the same id.
    await anna.call(`PATCH ${FAMILY}/events/${id}`, { description: 'Летние шины' });
    expect((await newest(konstantin))?.id).toBe(told.id);
  });

  test('a member is notified of a new role', async () => {
    await anna.call('POST /families/members/demo-konstantin/role', { role: 'CHILD' });
    expect(await newest(konstantin)).toMatchObject({ payload: { kind: 'member_role' } });
  });
});
