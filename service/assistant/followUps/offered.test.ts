/*
 * Answers cards and edit offers in words and checks what becomes of them. Most tests first get an
 * offer, then say something that accepts, refuses or corrects it, because such words are read
 * against the last offer. The outcome is looked up in the new card, in the stored state of the old
 * entry, or in the calendar and lists. The conversations start on Wednesday, 5 March, at UTC+3, so
 * «завтра в 12» is 2025-03-06T09:00Z.
 */
import type { CardRecord } from '@/contracts/chat/cards';
import { DEMO_SECOND_ACCOUNT } from '../../demo/demoFamily';
import { cardChat } from '../../testing/cardChat';
import { conversationOf } from '../../testing/conversation';
import { FAMILY } from '../../testing/demoOn';

const { chat, client, entryNow, planned, plannedTitles, propose } = cardChat();

// A correction replaces only what it names: «в субботу» keeps the hour and gives 8 March at
// 09:00Z, while «в 18» keeps the day and gives 15:00Z. After the edit button, even a bare «Шапито»
// is taken as the new title.
test.each<[string, Partial<CardRecord>]>([
  ['в субботу', { startsAt: '2025-03-08T09:00:00.000Z', changedKeys: ['when'] }],
  ['в 18', { startsAt: '2025-03-06T15:00:00.000Z', changedKeys: ['when'] }],
  ['Шапито', { title: 'Шапито', changedKeys: ['title'] }],
  ['с папой', { participantIds: ['demo-konstantin'], changedKeys: ['participants'] }],
  ['это не событие, а задача', { recordType: 'TASK', title: 'Цирк', changedKeys: [] }],
  [
    'место: парк, напомни за 5 минут, взять воду',
    { title: 'Цирк', changedKeys: ['place', 'reminder', 'details'] },
  ],
])('correcting a card with «%s» replaces it with a new one', async (words, record) => {
  const { id } = await propose('Цирк завтра в 12');
  await chat.act(id, { action: 'edit' });
  expect((await propose(words)).payload.records).toMatchObject([record]);
  expect(await entryNow(id)).toMatchObject({ resolution: { superseded: true } });
});

// The end is stored as an instant: 21:00Z on 30 May is the midnight that begins 31 May. The start
// is compared with that of the first card, since «до конца мая» names a day as well and must not
// move it.
test('setting the last day of a series keeps its first day', async () => {
  const { payload } = await propose('Каждый четверг в 11 каток');
  const [record] = (await propose('до конца мая')).payload.records;
  expect(record).toMatchObject({
    startsAt: payload.records[0]?.startsAt,
    recurrence: { endsOn: '2025-05-30T21:00:00.000Z' },
  });
});

// Nothing has announced a correction here, so the words alone must show it. «Да, только в 13»
// begins like a yes, but a yes may hold nothing besides agreeing words. In «нет, на 13» the number
// is an hour and not a day of the month.
test.each<[string, Partial<CardRecord>]>([
  ['нет, на субботу', { startsAt: '2025-03-08T09:00:00.000Z', title: 'Цирк' }],
  ['не в 12, а в 13', { startsAt: '2025-03-06T10:00:00.000Z', title: 'Цирк' }],
  ['это задача', { recordType: 'TASK', title: 'Цирк' }],
  ['добавь Лизу', { participantIds: ['demo-elizaveta'], title: 'Цирк' }],
  ['назови Шапито', { title: 'Шапито' }],
  ['в 13', { startsAt: '2025-03-06T10:00:00.000Z', title: 'Цирк' }],
  [
    'по пятницам',
    {
      startsAt: '2025-03-07T09:00:00.000Z',
      recurrence: expect.objectContaining({ weekdays: [5] }),
    },
  ],
  ['на весь день', { startsAt: '2025-03-05T21:00:00.000Z', hasExplicitTime: false }],
  ['нет, на 13', { startsAt: '2025-03-06T10:00:00.000Z', title: 'Цирк' }],
  ['нет, 13:30', { startsAt: '2025-03-06T10:30:00.000Z', title: 'Цирк' }],
  ['и напомни мне за 2 часа', { reminderOffsetsMin: [120], title: 'Цирк' }],
  ['да, сохрани на субботу', { startsAt: '2025-03-08T09:00:00.000Z', title: 'Цирк' }],
  ['да, только в 13', { startsAt: '2025-03-06T10:00:00.000Z', title: 'Цирк' }],
])('right after a card, «%s» corrects it without its edit button', async (words, record) => {
  const { id } = await propose('Цирк завтра в 12');
  expect((await propose(words)).payload.records).toMatchObject([record]);
  expect(await entryNow(id)).toMatchObject({ resolution: { superseded: true } });
});

// The new name takes the case of the old one, and the verb follows its subject: «Я заберу» becomes
// «Папа заберёт». Participants are compared as a whole list, so an empty one means that nobody may
// be added.
test.each([
  ['Запиши Лизу к окулисту в среду в 9', 'ой Лёву', 'Лёва к окулисту', ['demo-leva']],
  ['Утренник у Лизы в среду в 9', 'нет, у Лёвы', 'Утренник у Лёвы', ['demo-leva']],
  ['Забрать Лизу завтра в 17', 'ой, Лёву', 'Забрать Лёву', []],
  [
    'Я заберу Лизу завтра в 17',
    'нет, папа',
    'Папа заберёт Лизу',
    ['demo-konstantin', 'demo-elizaveta'],
  ],
  ['Отвезу Лизу завтра в 17', 'ой, Лёву', 'Отвезу Лёву', ['demo-anna', 'demo-leva']],
  ['Забрать Лизу завтра в 17', 'это папе', 'Забрать Лизу', ['demo-konstantin']],
])('after «%s», «%s» corrects it to «%s»', async (said, correction, title, participantIds) => {
  await propose(said);
  expect((await propose(correction)).payload.records).toMatchObject([{ title, participantIds }]);
});

// These begin much like an answer or a correction («Добавь», «Да», «В субботу») but bring a
// subject of their own. The first card must stay PENDING, so that it can still be decided.
test.each<[string, Partial<CardRecord>]>([
  ['Со следующей недели по средам в 18 хор', { startsAt: '2025-03-12T15:00:00.000Z' }],
  ['Добавь встречу с классной в субботу в 12', { title: 'Встреча с классной' }],
  ['Не забыть зонт завтра, а то дождь', { title: 'Не забыть зонт, а то дождь' }],
  ['В субботу в зоопарк', { startsAt: '2025-03-07T21:00:00.000Z' }],
  ['Вынести мусор', { recordType: 'TASK', startsAt: null }],
  ['Да, у Лизы завтра врач', { title: 'У Лизы врач' }],
])('after a card, «%s» proposes a separate record', async (words, record) => {
  const { id } = await propose('Цирк завтра в 12');
  expect((await propose(words)).payload.records).toMatchObject([record]);
  expect(await entryNow(id)).toMatchObject({ status: 'PENDING' });
});

// «Ок, не надо» starts with agreement, yet the whole message has to agree before anything is
// saved.
test.each([
  ['да, сохрани', ['Цирк']],
  ['ок, записывай', ['Цирк']],
  ['спасибо, да', ['Цирк']],
  ['Тамиро, да', ['Цирк']],
  ['ну да, запишите', ['Цирк']],
  ['да, но не записывай', []],
  ['ок, не надо', []],
  ['отменяй', []],
])('after «%s» to a card, the calendar has %j', async (words, titles) => {
  await propose('Цирк завтра в 12');
  await chat.ask(words);
  expect(await plannedTitles()).toEqual(titles);
});

// The corrected number has to pass from the second card to the task. Later «за 5 звёзд» must fit
// that task well enough for it to be completed at once, without a question.
test('a corrected reward is saved, and its task is found by it', async () => {
  await propose('Лёва: помыть посуду за 3 звезды');
  await propose('нет, 5 звёзд');
  await chat.ask('да');
  expect((await chat.call(`GET ${FAMILY}/tasks`)).tasks).toContainEqual(
    expect.objectContaining({ title: 'Помыть посуду', rewardStars: 5 }),
  );
  expect(await chat.ask('Лёва помыл посуду за 5 звёзд')).toMatchObject({
    payload: { operation: 'COMPLETE', resolution: { auto: true } },
  });
});

// The reply to «Тра-ля-ля» leaves the card for «Цирк» within reach of «да, добавь». The list that
// answers «Что завтра?» comes between «Хор» and its «да», so that card isn't added.
test('a card can be decided in words until the conversation moves on', async () => {
  await propose('Цирк завтра в 12');
  await chat.ask('Тра-ля-ля');
  await chat.ask('да, добавь');
  await propose('Каток завтра в 15');
  await chat.ask('не надо');
  await propose('Хор завтра в 17');
  await chat.ask('Что завтра?');
  await chat.ask('да');
  expect(await plannedTitles()).toEqual(['Цирк']);
});

// Only the last two replies are searched for a waiting card, and «Цирк» is the second of them. It
// is named but not saved, because the «да» could be about the purchase.
test('«да» after another message tells that the card still waits', async () => {
  await propose('Цирк завтра в 12');
  await chat.ask('Купить билеты');
  expect((await chat.ask('да')).payload).toHaveProperty('text', expect.stringContaining('«Цирк»'));
});

// A deletion has its own set of agreeing words, without those for saving. «Да, сохрани» fails as
// well, since its second half isn't among them.
test('«сохрани» accepts no deletion', async () => {
  const purchases = async () => (await chat.call(`GET ${FAMILY}/purchases`)).purchases.length;
  const before = await purchases();
  await chat.ask('Удали всё из списка покупок');
  await chat.ask('сохрани');
  await chat.ask('да, сохрани');
  expect(await purchases()).toBe(before);
});

test.each(['нет, подожди, только хлеб', 'подожди, я спрошу у Кости', 'не этот'])(
  'after «%s», a later «ок» no longer accepts the offer',
  async (words) => {
    const purchases = async () => (await chat.call(`GET ${FAMILY}/purchases`)).purchases.length;
    const before = await purchases();
    // An offer must exist first, or the unchanged count below would prove nothing.
    expect(await chat.ask('Удали всё из списка покупок')).toMatchObject({ type: 'edit_offer' });
    await chat.ask(words);
    await chat.ask('ок');
    expect(await purchases()).toBe(before);
  },
);

// Both records are called «Цирк», so the title can't tell which is meant: it has to be the one
// added last. «Ой, 15 марта» keeps its 17:00, which is 14:00Z, and the first record stays where it
// was.
test.each([
  ['нет, в 18', '2025-03-07T15:00:00.000Z'],
  ['ой, 15 марта', '2025-03-15T14:00:00.000Z'],
])('«%s» moves the record that was just added with the button', async (words, startsAt) => {
  await chat.act((await propose('Цирк завтра в 16')).id, { action: 'confirm' });
  await chat.act((await propose('Цирк в пятницу в 17')).id, { action: 'confirm' });
  const { id } = await chat.ask(words);
  await chat.ask('да');
  expect((await planned()).map((event) => event.startsAt)).toEqual([
    '2025-03-06T13:00:00.000Z',
    startsAt,
  ]);
  expect(await entryNow(id)).toMatchObject({ payload: { operation: 'RESCHEDULE' } });
  // The correction is over by now, so a full sentence makes a new card instead of moving «Цирк»
  // again.
  expect((await propose('Каток в субботу в 10')).payload.records).toMatchObject([
    { title: 'Каток', startsAt: '2025-03-08T07:00:00.000Z' },
  ]);
});

// The delay holds back the answer to «да» while «Купить сыр» arrives. The «да» must still be
// judged by the card that stood before it.
test('«да» still confirms the card when another message follows at once', async () => {
  await propose('Цирк завтра в 12');
  await client.send('POST /_test/habits', { body: { answerDelayMs: 100 } });
  await chat.call('POST /chat/messages', { externalId: `app-${'0'.repeat(16)}`, text: 'да' });
  await chat.ask('Купить сыр');
  expect(await plannedTitles()).toEqual(['Цирк']);
});

// Closing works in both directions: confirming the card cancels its question, and canceling the
// question cancels the card, which then carries no resolution.
test('a card and the question of what to change in it are closed together', async () => {
  const kept = await propose('Цирк завтра в 12');
  const asked = await chat.act(kept.id, { action: 'edit' });
  await chat.act(kept.id, { action: 'confirm' });
  expect(await entryNow(asked.clarificationId ?? '')).toMatchObject({ status: 'CANCELED' });

  const dropped = await propose('Каток завтра в 15');
  const { clarificationId = '' } = await chat.act(dropped.id, { action: 'edit' });
  await chat.act(clarificationId, { action: 'cancel_clarification' });
  const closed = await entryNow(dropped.id);
  expect(closed?.status).toBe('CANCELED');
  expect(closed).not.toHaveProperty('resolution');
});

// The first «да» was given for a record that has changed since, so the old offer is dismissed and
// a new one is made from the current state. Sunday, 9 March, therefore stays until the second «да»
// moves it to Saturday.
test('«да» to what somebody has moved meanwhile only brings the offer again', async () => {
  await chat.act((await propose('Цирк с папой завтра в 12')).id, { action: 'confirm' });
  const papa = conversationOf(client, await client.signIn(DEMO_SECOND_ACCOUNT));
  await chat.ask('Перенеси цирк на субботу');
  await papa.ask('Цирк перенесли на воскресенье');
  await chat.ask('да');
  expect(await planned()).toMatchObject([{ startsAt: '2025-03-09T09:00:00.000Z' }]);
  await chat.ask('да');
  expect(await planned()).toMatchObject([{ startsAt: '2025-03-08T09:00:00.000Z' }]);
});

// With the record gone there is nothing to offer again, so the old offer is applied after all, and
// its failure gives this text.
test('«да» to what somebody has deleted meanwhile isn’t answered with «Готово»', async () => {
  await chat.act((await propose('Цирк завтра в 12')).id, { action: 'confirm' });
  const [circus] = await planned();
  await chat.ask('Перенеси цирк на субботу');
  await chat.call(`DELETE ${FAMILY}/events/${circus?.id}`);
  expect((await chat.ask('да')).payload).toMatchObject({ text: 'Поздно: этого уже нет.' });
});
