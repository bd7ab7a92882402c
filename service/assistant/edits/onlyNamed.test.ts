/*
 * Sends chat messages to a demo family and checks which records they change, offer to change or
 * leave alone. Most tests rest on `changedBy`, which takes a snapshot with `everything` before the
 * first message and another after the last, and names the rows that differ. Since the steps in
 * between aren't looked at, an empty result after a chain means that whatever was changed has been
 * put back. Tests that call `ask` directly look at the reply, so they can tell an offer from a
 * change that was made.
 */
import { expect, test } from 'vitest';
import { demoOn, FAMILY, MONDAY } from '../../testing/demoOn';
import { joinAsLeva } from '../../testing/joinAsLeva';

// Тамиро only changes what was named: person, thing and day have to fit one record.

const demo = demoOn(MONDAY);
/**
 * Nine days, from 1 March up to 10 March, around the Monday on which the tests take place. Events
 * outside this range aren't in the snapshots, so a case about a later one would need a wider
 * range.
 */
const WEEK = 'from=2025-03-01T00:00:00.000Z&to=2025-03-10T00:00:00.000Z';

const POWDER = 'Стиральный порошок для цветного белья';

const TRIP = 'Поездка к бабушке с ночёвкой и шашлыками на даче';

type Row = { id: string; title?: string; text?: string };

/** All that Анна sees in the app, by name and day. */
async function everything(): Promise<Map<string, string>> {
  // The order of the paths sets the order of the rows in the map, and so the order of names that
  // the tests expect.
  const paths = [`events?${WEEK}`, 'tasks', 'purchases', 'notes'];
  const answers = await Promise.all(
    paths.map((path) => demo.anna.call(`GET ${FAMILY}/${path}`) as Promise<Record<string, Row[]>>),
  );
  // Each answer is an object with lists in it, so the lists are taken out whatever their keys are.
  const rows = answers.flatMap((answer) => Object.values(answer).flat());
  // The whole row is kept as text, so a difference in any field counts as a change, not only one
  // in the name or the day.
  return new Map(rows.filter(({ id }) => id).map((row) => [row.id, JSON.stringify(row)]));
}

/** The names of what was changed, added or removed by «one message → and another». */
async function changedBy(said: string, who = demo.anna) {
  // Taken before the first message of the chain, not before the last. A record that one message
  // changes and a later one restores is therefore equal in both snapshots.
  const before = await everything();
  const messages = said.split(' → ');
  // `pop` also removes the last message from `messages`, so the loop below sends only those before
  // it.
  const last = messages.pop() ?? '';
  // One at a time, because a message such as «да» or «верни» depends on what was said before it.
  for (const one of messages) await who.ask(one);
  const reply = await who.ask(last);
  const after = await everything();
  const ids = new Set([...before.keys(), ...after.keys()]);
  // A row that was added or removed is undefined on one side, so it differs as well.
  const changed = [...ids].filter((id) => before.get(id) !== after.get(id));
  const names = changed.map((id) => {
    // A removed row exists only in `before`, so its name has to come from there.
    const { title, text } = JSON.parse(after.get(id) ?? before.get(id) ?? '{}') as Row;
    return title ?? text;
  });
  return { reply, names };
}

// An offer is fine here, as long as the rows stay the same. That is why «Удали всё на завтра» is
// in this list and again further down, with the records that it offers.
test.each([
  // An event isn't cancelled because somebody stays away.
  'Меня на собрании не будет',
  'Мы с Лизой на утренник не идём',
  'Лёвы на даче не будет',
  'Бабушки на утреннике не будет',
  // A verb alone, or one that fits another thing, names no task.
  'Всё сделала',
  'Забрала Лёву',
  'Забрала посылку',
  'Купила бы хлеба',
  // Each child earns their own stars.
  'Лёва сделал уроки, кроме английского',
  'Лиза сделала уроки',
  'Полила цветы',
  // Another day or hour is another lesson.
  'В среду бассейна не будет',
  'Бассейн в 18 отменили',
  'Бассейн на этой неделе отменили',
  'Воскресенье отменяется',
  'Бассейна не будет до конца марта',
  'Бассейн теперь по средам',
  'Бассейн теперь по вторникам и четвергам с апреля',
  'Бассейн перенесли на вторник и четверг',
  'Со следующей недели бассейн в 18:30',
  'Бассейн теперь в 18',
  'Бассейна больше не будет',
  'Кружок отменили',
  // Orders are confirmed first.
  'Удали всё на завтра',
  'Удали все задачи',
  'Отмени напоминание про стоматолога',
  'Убери Лизу с утренника',
  'Удоли заметку про домофон',
  'Посуду посмотрела, принимаю',
  'Принимаю',
  'Хлеба нет',
  'Хлеб забыла купить',
  'Бабушка не придёт на утренник',
])('«%s» changes nothing without confirmation', async (said) => {
  expect((await changedBy(said)).names).toEqual([]);
});

// Many of these differ from a case above in a single detail. «Забрала заказ» fits a task, but
// «Забрала посылку» fits none; «Лиза полила цветы» says who did it, but «Полила цветы» speaks of
// the sender.
test.each([
  ['Лизы на утреннике не будет', 'Утренник'],
  ['Забрала заказ', 'Забрать заказ из пункта выдачи'],
  ['Заказ забран', 'Забрать заказ из пункта выдачи'],
  ['Записала Лизу к логопеду', 'Записать Лизу к логопеду'],
  ['Сделали с Лёвой уроки', 'Сделать уроки'],
  ['Лиза полила цветы', 'Полить цветы'],
  ['Собрание в 19, а не в 10:30', 'Родительское собрание'],
  ['Стоматолог завтра в 11 вместо 10', 'Стоматолог'],
  ['Напомни за час до стоматолога', 'Стоматолог'],
  ['Хлеб не покупай', 'Хлеб'],
  ['Не надо хлеба', 'Хлеб'],
  ['Бассейн в четверг не состоится', 'Бассейн'],
  ['Взял молоко. Порошка нет нигде', 'Молоко'],
  ['Молоко не 2 а 3 литра', 'Молоко'],
  ['Комнату у Лёвы посмотрела, чисто, принимаю', 'Убрать комнату'],
])('«%s» changes only «%s»', async (said, title) => {
  // Exactly one row may differ. In «Взял молоко. Порошка нет нигде» the powder must stay on the
  // list, and in «Бассейн в четверг не состоится» no other lesson may change.
  expect((await changedBy(said)).names).toEqual([title]);
});

// The titles are compared in order and in full, and an offer has at most three candidates, however
// many records it covers. The same title twice stands for two lessons: «Отмени бассейн до 10
// марта» lists both instead of one for the series. Goods that aren't on the list are left out,
// such as the «сметану» of «Купила хлеб молоко сметану».
test.each([
  ['Удали всё на завтра', 'CANCEL', ['Стоматолог', 'Родительское собрание']],
  ['Отмени завтра всё у меня', 'CANCEL', ['Стоматолог']],
  ['Отмени все мои дела на завтра', 'CANCEL', ['Стоматолог']],
  ['Удали все задачи на сегодня', 'CANCEL', ['Оплатить кружок', 'Сделать уроки']],
  ['Отмени напоминание про стоматолога', 'REMINDER', ['Стоматолог']],
  ['Меня завтра на собрании не будет', 'CANCEL', ['Родительское собрание']],
  ['Позвонила логопеду', 'COMPLETE', ['Записать Лизу к логопеду']],
  ['Стоматолога перенеси на четверг', 'RESCHEDULE', ['Стоматолог']],
  ['Отмени бассейн до 10 марта', 'CANCEL', ['Бассейн', 'Бассейн']],
  ['Купила всё, кроме яиц и хлеба', 'COMPLETE', ['Молоко', POWDER, 'Белые колготки']],
  ['Всё купила, только яиц и хлеба не было', 'COMPLETE', ['Молоко', POWDER, 'Белые колготки']],
  ['всё купила хлеб забыла', 'COMPLETE', ['Молоко', 'Яйца', POWDER]],
  ['Надо перенести стоматолога на четверг', 'RESCHEDULE', ['Стоматолог']],
  ['Собрание отменить', 'CANCEL', ['Родительское собрание']],
  ['Утренник начнётся в 10', 'RESCHEDULE', ['Утренник']],
  ['В четверг бассейн пропускаем, мы же у бабушки', 'CANCEL', ['Бассейн']],
  ['Отминити завтрешнее сабрание', 'CANCEL', ['Родительское собрание']],
  ['Перинеси басейн на завтра', 'RESCHEDULE', ['Бассейн']],
  ['Отмени все дела Кости', 'CANCEL', ['Оплатить кружок', 'Родительское собрание', TRIP]],
  ['Добавь папу на утренник', 'UPDATE', ['Утренник']],
  ['Добавь меня и папу на утренник', 'UPDATE', ['Утренник']],
  ['Отмени задание убрать комнату', 'CANCEL', ['Убрать комнату']],
  ['В четверг без бассейна', 'CANCEL', ['Бассейн']],
  ['Завтра нет стоматолога', 'CANCEL', ['Стоматолог']],
  ['На этой неделе бассейна не будет', 'CANCEL', ['Бассейн', 'Бассейн']],
  ['Бассейна не будет сегодня и в четверг', 'CANCEL', ['Бассейн', 'Бассейн']],
  ['Убери утренник', 'CANCEL', ['Утренник']],
  ['Заказ забирать не надо', 'CANCEL', ['Забрать заказ из пункта выдачи']],
  ['Хлеб и молоко купил папа', 'COMPLETE', ['Хлеб', 'Молоко']],
  ['Купила хлеб молоко сметану', 'COMPLETE', ['Хлеб', 'Молоко']],
  ['Убери хлеб молоко яйца', 'CANCEL', ['Хлеб', 'Молоко', 'Яйца']],
  ['Папа заболел, отмени всё на завтра', 'CANCEL', ['Родительское собрание']],
  ['Сегодня занятия в бассейне отменяются!', 'CANCEL', ['Бассейн']],
  ['Тренер заболел, бассейна сегодня не будет', 'CANCEL', ['Бассейн']],
  ['Отмени всё на завтра, кроме стоматолога', 'CANCEL', ['Родительское собрание']],
])('«%s» offers to %s %j', async (said, operation, titles) => {
  // Messages that begin with «Меня» come from the other parent, who takes part in the meeting. The
  // same news from `demo.anna`, «Меня на собрании не будет», changes nothing in the first list. A
  // new case that begins with this word gets this sender too.
  const { payload } = await (said.startsWith('Меня') ? demo.konstantin : demo.anna).ask(said);
  // Narrows the type for the lines below, and shows the whole payload if the reply wasn't an
  // offer.
  if (!('candidates' in payload)) throw new Error(JSON.stringify(payload));
  expect(payload.operation).toBe(operation);
  expect(payload.candidates.map(({ title }) => title)).toEqual(titles);
});

// «Завтра в 16» has no name, so the assistant asks for one. Of these messages only «Блины» is
// taken as the answer and gives a card; orders, news and thanks must not become the name of an
// event.
test.each([
  ['Отмени бассейн', 'edit_offer'],
  ['Купила хлеб', 'edit_offer'],
  ['Запомни: Лиза не ест рыбу', 'notice'],
  ['Спасибо', 'chat_reply'],
  ['Блины', 'card'],
])('as a reply to «Как назовём событие?», «%s» is answered with %s', async (said, type) => {
  await demo.anna.ask('Завтра в 16');
  expect((await demo.anna.ask(said)).type).toBe(type);
});

// A card stays pending if the next message is about something else, and is cancelled if that
// message rejects or replaces it. «Давай в субботу» gives the same plan another day, while «Давай
// в субботу в кино» is a plan of its own.
test.each([
  ['Давай в субботу в кино', 'PENDING'],
  ['Давай в субботу', 'CANCELED'],
  ['Окулиста отмени', 'CANCELED'],
  ['Отмени бассейн', 'PENDING'],
  ['а нет стоп. мы ж у бабушки. не надо', 'CANCELED'],
  ['хотя не успеем, отбой', 'CANCELED'],
  ['а вообще не поедем никуда', 'CANCELED'],
  ['не надо, давай в воскресенье', 'CANCELED'],
  ['молоко не надо', 'PENDING'],
  ['к стоматологу не пойду', 'PENDING'],
])('after «%s», the previous card is %s', async (said, status) => {
  const { id } = await demo.anna.ask('Окулист в пятницу в 16:40');
  await demo.anna.ask(said);
  // Looks for the first card by its id, so a newer card for the corrected plan can't be mistaken
  // for it.
  expect(await demo.anna.history()).toContainEqual(expect.objectContaining({ id, status }));
});

test('a new plan after a reminder does not reschedule the reminder', async () => {
  await demo.anna.ask('Напомни завтра в 11 позвонить бабушке');
  // The snapshot is taken after the reminder was made, so an empty list means that it kept its
  // time. The cinema isn't among the rows yet either.
  expect((await changedBy('Давай в субботу в кино')).names).toEqual([]);
});

test.each([
  'Комнату посмотрел, принимаю',
  // Анна's news would be believed.
  'Бассейна не будет',
  'Стоматолога перенесли на пятницу',
  'Убери молоко',
  'Удали заметку про домофон',
  'Допиши к утреннику: взять корону',
  'Купить молоко 5 л',
  // Only Анна can, who has set the task.
  'Удали уроки',
])('«%s», said by a child, changes nothing without confirmation', async (said) => {
  // The child joins before `changedBy` runs, so joining can't count as a change. The rows are
  // still read as `demo.anna`, whoever sends the message.
  expect((await changedBy(said, await joinAsLeva(demo.client))).names).toEqual([]);
});

// The earlier messages go out before the snapshot, so only the effect of the last one is expected.
// The football that the child has added and confirmed is already there when its cancellation is
// measured.
test.each([
  ['Футбол завтра в 15 → да', 'Футбол отменили', ['Футбол']],
  ['Убери молоко', 'да', ['Молоко']],
  ['Привет', 'Купили молоко', ['Молоко']],
  ['Отметь все', 'да', ['Сделать уроки']],
  ['Отмени всё на завтра', 'да', ['Родительское собрание', 'Стоматолог']],
])('after a child’s «%s», «%s» changes %j', async (before, said, titles) => {
  const child = await joinAsLeva(demo.client);
  for (const one of before.split(' → ')) await child.ask(one);
  // Sorted, because here the order of the rows doesn't matter. The expected titles must therefore
  // be in alphabetical order, as in «Родительское собрание», «Стоматолог».
  expect((await changedBy(said, child)).names.sort()).toEqual(titles);
});

test('the record to reschedule may be named in the next message', async () => {
  await demo.client.send('POST /_test/chat', { body: { clear: true } });
  await demo.anna.ask('Перенеси на час позже');
  const { payload } = await demo.anna.ask('стоматолога');
  // The dentist is at 07:00 UTC, so an hour later is 08:00. The shift has to be kept from the
  // first message and counted from the start of the record that the second one names.
  expect(payload).toMatchObject({
    candidates: [{ title: 'Стоматолог' }],
    newStartsAt: '2025-03-04T08:00:00.000Z',
  });
});

test('a task reported by a child waits for approval, until the child undoes it', async () => {
  const child = await joinAsLeva(demo.client);
  const { reply, names } = await changedBy('Уроки сделал', child);
  expect(reply.payload).toMatchObject({ text: 'Отправил на проверку: «Сделать уроки».' });
  expect(names).toEqual(['Сделать уроки']);
  // A new snapshot is taken here, with the task already waiting. Undoing changes it once more, so
  // its name is expected again rather than an empty list.
  expect((await changedBy('отмени', child)).names).toEqual(['Сделать уроки']);
  expect((await changedBy('Полил цветы', child)).names).toEqual([]);
});

test.each(['отмени', 'ой, верни как было', 'верни на место'])(
  '«%s» undoes an edit just confirmed',
  async (undo) => {
    const before = await everything();
    // «Отмени стоматолога» only makes an offer, so «да» is needed before there is anything to
    // undo.
    for (const said of ['Отмени стоматолога', 'да', undo]) await demo.anna.ask(said);
    // Compares the ids and their order, not the contents. The question after it shows that the
    // visit can be found again under its name.
    expect([...(await everything()).keys()]).toEqual([...before.keys()]);
    expect((await changedBy('Когда стоматолог?')).reply.payload).toMatchObject({
      events: [{ title: 'Стоматолог' }],
    });
  },
);

// The second thought has different work to do. After «Купила хлеб» the change is already made and
// must be undone, after «Удали заметку про домофон» an open offer must be dropped, and after
// «Купить сметану» the new purchase must go, or it would show up as an added row.
test.each([
  ['Удали заметку про домофон', 'хотя не оставь пригодится'],
  ['Утренник отменяется', 'ой нет, не отменяй, это в другом саду'],
  ['Купила хлеб', 'стоп, верни обратно'],
  ['Удали заметку про домофон', 'стой, она нужна'],
  ['Утренник отменили', 'нет, всё-таки идём'],
  ['Утренник отменили', 'ой, не то'],
  ['Лиза полила цветы', 'ой нет, не полила'],
  ['Купить сметану', 'а не, не надо, есть дома'],
  ['Стоматолога отменили', 'а нет, будет'],
  ['Стоматолога отменили', 'ой нет'],
  ['Купить сметану', 'нет'],
  ['Купила хлеб', 'ой, хлеб не купила'],
])('after «%s», «%s» leaves everything as it was before', async (said, thought) => {
  expect((await changedBy(`${said} → ${thought}`)).names).toEqual([]);
});

test.each([
  ['Забрать Лизу из сада', [], ['Папа не сможет забрать Лизу', 'я заберу']],
  ['Забрать Лизу из сада', [], ['Папа не сможет забрать Лизу', 'Анна']],
  ['Забрать Лизу из сада', [], ['Папа не сможет забрать Лизу, я заберу']],
  ['Забрать Лизу из сада', [], ['Лизу забирать не надо, заберу я']],
  ['Папе забрать Лизу', [], ['Папа не сможет забрать Лизу', 'я заберу']],
  ['Забрать Лизу', ['demo-elizaveta'], ['Папа не сможет забрать Лизу', 'я заберу']],
])('«%s», with %j, %j: somebody else fetches her', async (title, children, messages) => {
  // The father is the one who fetches her at first. Some cases add the child herself as a
  // participant, and she must still be one afterwards.
  await demo.anna.call(`POST ${FAMILY}/events`, {
    requestKey: `app-${'e'.repeat(32)}`,
    title,
    startsAt: '2025-03-04T15:00:00.000Z',
    participantIds: ['demo-konstantin', ...children],
  });
  for (const said of messages) await demo.anna.ask(said);
  // The quotation mark ties the search to the beginning of a value. «Папе забрать Лизу» doesn't
  // match it, so that case passes only if the title has become «Забрать Лизу», without the father.
  // If no row matches, `JSON.parse` throws on the empty text.
  const fetching = [...(await everything()).values()].find((row) => row.includes('"Забрать Лизу'));
  // The list of participants must match in full, so the father may not be left in it beside the
  // new person.
  expect(JSON.parse(fetching ?? '')).toMatchObject({
    status: 'CONFIRMED',
    participantIds: ['demo-anna', ...children],
  });
});

// On its own, «всё» without a day would mean today's records, as `narrowed` reads it. The question
// before it moves the meaning to tomorrow. An extra candidate would fail the test, since the lists
// must have the same length.
test.each([
  ['отмени всё', ['Стоматолог', 'Родительское собрание']],
  ['отмени всё, кроме стоматолога', ['Родительское собрание']],
])('«%s» refers to the day of the previous question', async (said, titles) => {
  await demo.anna.ask('Что завтра?');
  const { payload } = await demo.anna.ask(said);
  expect(payload).toMatchObject({ candidates: titles.map((title) => ({ title })) });
});

// The dentist is tomorrow too, but wasn't in the answer about the father, so it may not be
// offered. A question about three days leaves no single day to refer to, so the assistant asks
// which one is meant.
test.each([
  ['Что завтра у папы?', { candidates: [{ title: 'Родительское собрание' }] }],
  ['Что с 4 по 6 марта?', { text: expect.stringContaining('За какой день?') }],
])('after «%s», «отмени всё» offers nothing that wasn’t listed', async (question, answer) => {
  await demo.anna.ask(question);
  expect((await demo.anna.ask('отмени всё')).payload).toMatchObject(answer);
});

// «Нет, хлеб» replaces the first record, so the milk must be as it was, while «и хлеб» adds to it
// and both stay changed. After «Купи сметану → нет, масло» there is one new row, named «Масло».
test.each([
  ['Стоматолога отменили', 'ой, не его, а собрание', ['Родительское собрание']],
  ['Купила молоко', 'нет, хлеб', ['Хлеб']],
  ['Стоматолога отменили', 'не стоматолога, а собрание', ['Родительское собрание']],
  ['Купила молоко', 'и хлеб', ['Молоко', 'Хлеб']],
  ['Купила молоко', 'хлеб тоже', ['Молоко', 'Хлеб']],
  ['Бассейна сегодня не будет', 'и в четверг', ['Бассейн', 'Бассейн']],
  ['Купи сметану', 'нет, масло', ['Масло']],
  ['Кружок оплатила', 'нет, это за заказ', ['Оплатить кружок']],
])('after «%s», «%s» only leaves %j changed', async (said, correction, names) => {
  expect((await changedBy(`${said} → ${correction}`)).names).toEqual(names);
});

// Repeating «верни» goes back one change at a time: in the first case it takes back the
// cancellation, then the move to Friday. With a name, as in «верни утренник», an older change is
// undone and the newer one stays. «Верни маме книгу» isn't about any change, so the cancellation
// remains.
test.each([
  ['Стоматолога перенесли на пятницу → Стоматолог отменился → верни → верни', []],
  ['Утренник отменяется → Купила хлеб → отмени → отмени', []],
  ['Утренник отменяется → Что завтра? → Каток в субботу → Что в среду? → верни', []],
  ['Утренник отменяется → удали утренник', ['Утренник']],
  ['Утренник отменяется → Стоматолог отменился → верни утренник', ['Стоматолог']],
  ['Отмени всё на завтра → да → верни стоматолога', ['Родительское собрание']],
  ['Отмени всё на завтра → да → верни стоматолога → верни', []],
  ['Утренник отменяется → Верни маме книгу', ['Утренник']],
  ['Купила молоко и хлеб → да → ой, хлеб забыла', ['Молоко']],
  // An older question, «Как назовём событие?», isn't answered by this.
  ['Завтра в 16 → Утренник отменяется → верни', []],
  ['Завтра в 16 → Утренник отменяется → ой, не он, а стоматолог', ['Стоматолог']],
  // The second word takes back the first.
  ['Стоматолога перенесли на пятницу → Утренник отменяется → верни → отмени', ['Стоматолог']],
  ['Стоматолога перенесли на пятницу → Утренник отменяется → отмени → верни', ['Стоматолог']],
  ['Напомни завтра в 9 позвонить бабушке → нет, в 10 → отмени → отмени', []],
])('after «%s», only %j is changed', async (said, titles) => {
  expect((await changedBy(said)).names).toEqual(titles);
});

test.each([
  // Somebody presses «Отменить» under the last change.
  ['Стоматолог отменился', { action: 'edit_undo' }],
  ['Купи сметану', { action: 'undo' }],
  ['Каток завтра в 17', { action: 'reject' }],
  ['Отмени стоматолога', { action: 'edit_dismiss' }],
  // Half a day later, only «верни утренник» is clear.
  ['Что завтра?', null],
] as const)('after «%s» and %j, «верни» leaves an earlier change alone', async (said, button) => {
  await demo.anna.ask('Утренник отменяется');
  // Here the snapshot follows the cancellation, so the cancelled event is the expected state and
  // bringing it back would be the mistake.
  const before = await everything();
  // The case without a button moves the clock on by 12 hours instead.
  const now = new Date(Date.parse(MONDAY) + (button ? 0 : 12 * 3_600_000)).toISOString();
  await demo.client.itIs(now);
  const { id } = await demo.anna.ask(said);
  if (button) await demo.anna.act(id, button);
  await demo.anna.ask('верни');
  // Goes through the rows that exist now. If the event came back, its row would be new or
  // different, and so be listed.
  const changed = [...(await everything())].filter(([id, row]) => before.get(id) !== row);
  expect(changed).toEqual([]);
});

test('«отмени» refers to the lesson of the previous question', async () => {
  await demo.anna.ask('Когда бассейн в четверг?');
  const { payload } = await demo.anna.ask('отмени');
  // The lesson on Thursday, 6 March. There is one today as well, so without the day of the
  // question the order would be unclear.
  expect(payload).toMatchObject({ candidates: [{ startsAt: '2025-03-06T14:30:00.000Z' }] });
});

// In the cases about fetching a child, a name in reply to such news makes that person take over.
// Here one shared verb must not be enough to hand over the payment.
test('«Папа не сможет оплатить школу» isn’t about «Оплатить кружок»', async () => {
  await demo.anna.ask('Папа не сможет оплатить школу');
  expect((await changedBy('Анна')).names).toEqual([]);
});

test('«Лёва сегодня не пойдёт на кружок» isn’t about «Оплатить кружок»', async () => {
  const { payload } = await demo.anna.ask('Лёва сегодня не пойдёт на кружок');
  expect(payload).toMatchObject({ text: expect.not.stringContaining('Оплатить') });
});

// The new visit on Friday makes two with the same title, and the one tomorrow has to be chosen.
// Лиза's choir is on Wednesday, before Лёва's on Friday, so the name has to decide there and not
// the nearer date.
test('«к зубному не пойду» is about the next visit, and «Лёва не пойдёт на хор» about his choir', async () => {
  for (const said of [
    'Стоматолог в пятницу в 10',
    'Хор Лизы в среду в 16',
    'Хор Лёвы в пятницу в 16',
  ]) {
    await demo.anna.ask(said);
    // Confirms the card, so that the event exists before the next message is sent.
    await demo.anna.ask('да');
  }
  const offered = async (said: string) => (await demo.anna.ask(said)).payload;
  const dentist = { title: 'Стоматолог', startsAt: '2025-03-04T07:00:00.000Z' };
  expect(await offered('К зубному не пойду')).toMatchObject({ candidates: [dentist] });
  expect(await offered('Лёва не пойдёт на хор')).toMatchObject({
    candidates: [{ title: 'Хор Лёвы' }],
  });
});

test('who won’t come to a dinner for everybody is only offered to cancel their own', async () => {
  // No participants are given, which makes it a dinner for everybody. It is created by
  // `demo.anna`, and she alone gets an offer to cancel it.
  await demo.anna.call(`POST ${FAMILY}/events`, {
    requestKey: `app-${'f'.repeat(32)}`,
    title: 'Ужин с соседями',
    startsAt: '2025-03-08T15:00:00.000Z',
  });
  const types = [demo.konstantin, demo.anna].map(async (who) => {
    return (await who.ask('Меня не будет на ужине с соседями')).type;
  });
  // `Promise.all` keeps the order of the members, whichever reply comes first.
  expect(await Promise.all(types)).toEqual(['chat_reply', 'edit_offer']);
});
