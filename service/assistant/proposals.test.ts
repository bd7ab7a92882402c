/*
 * Talks to a running service over HTTP and checks how chat messages turn into cards of proposed
 * records, and what later messages and buttons do to those cards. Tests share one service, but
 * each starts with reset data, a fixed clock and a new sign-in. Within a test the order of
 * messages matters, because an answer depends on which card, question or offer is still open.
 * Phrases speak in Moscow time and expected instants are in UTC, three hours behind, so a Moscow
 * day begins at 21:00 UTC of the day before.
 */
import type { CardRecord } from '@/contracts/chat/cards';
import { startService } from '../startService';
import { createClient } from '../testing/client';
import { type Conversation, conversationOf } from '../testing/conversation';

const FAMILY = '/calendar/families/demo-family';
/** A Wednesday noon in Moscow, far from the demo's own week. */
const NOW = '2025-03-05T09:00:00.000Z';

/**
 * The service and the client live as long as the whole run; only `chat` is replaced before each
 * test.
 */
let service: Awaited<ReturnType<typeof startService>>;
let client: ReturnType<typeof createClient>;
let chat: Conversation;
beforeAll(async () => {
  service = await startService({ testSwitches: true });
  client = createClient(service.url);
});
beforeEach(async () => {
  await client.send('POST /_test/reset');
  // With the clock fixed, «завтра» and «в пятницу» give the same instants on whatever day the
  // tests run.
  await client.send('POST /_test/clock', { body: { now: NOW } });
  await client.send('POST /_test/habits', { body: { answerDelayMs: 0 } });
  chat = conversationOf(client, await client.signIn());
});
afterAll(() => service.stop());

/**
 * Says something and insists on a card. Any other answer fails at once with the phrase and the
 * type that came instead.
 */
async function propose(text: string) {
  const entry = await chat.ask(text);
  if (entry.type !== 'card') throw new Error(`«${text}» is answered by ${entry.type}`);
  return entry;
}
/**
 * Reads the entry anew from the history, because the object that an earlier answer returned
 * doesn't follow later changes of status.
 */
const entryNow = async (id: string) => (await chat.history()).find((entry) => entry.id === id);

async function planned(): Promise<{ id: string; title: string; startsAt: string }[]> {
  // Wide enough for the latest day on which a test saves an event, 15 March. Tests compare the
  // whole list, so the demo's own events have to stay outside this range.
  const range = 'from=2025-03-05T00:00:00.000Z&to=2025-03-25T00:00:00.000Z';
  return (await chat.call(`GET ${FAMILY}/events?${range}`)).events;
}
const plannedTitles = async () => (await planned()).map(({ title }) => title);

// Some rows depend on the clock: at Wednesday noon, «каждую среду в 11» has missed today and
// starts on 12 March. The swimming series names no end and gets one three months after its first
// day: 8 March leads to 8 June in Moscow, written as 21:00 UTC on 7 June. Reminders that nobody
// asked for vary too: 60 minutes for tomorrow at 11, none for tomorrow at 13.
test.each<[string, Partial<CardRecord>]>([
  [
    'В пятницу в 9 утренник у Аси, напомни накануне',
    {
      recordType: 'EVENT',
      title: 'Утренник у Аси',
      startsAt: '2025-03-07T06:00:00.000Z',
      participants: ['Ася'],
      reminderOffsetsMin: [1440],
      sourceQuoteKind: 'text',
    },
  ],
  [
    'Каждую субботу в 11 бассейн у Льва',
    {
      startsAt: '2025-03-08T08:00:00.000Z',
      participantIds: ['demo-leva'],
      recurrence: { weekdays: [6], cadence: null, endsOn: '2025-06-07T21:00:00.000Z' },
    },
  ],
  ['Каждую среду в 11 йога', { startsAt: '2025-03-12T08:00:00.000Z' }],
  [
    'Праздник завтра в 15, место: ул. Лесная, 12, на два часа, взять сменку, купить торт, свечи',
    {
      title: 'Праздник',
      location: 'Ул. Лесная, 12',
      durationMin: 120,
      details: 'Взять сменку',
      purchases: ['Торт', 'Свечи'],
    },
  ],
  ['Запиши Лизу к врачу завтра в 12', { title: 'Лиза к врачу' }],
  ['Врач не в среду, а в четверг', { title: 'Врач', startsAt: '2025-03-05T21:00:00.000Z' }],
  ['Врач завтра в 15 вместо 14', { title: 'Врач', startsAt: '2025-03-06T12:00:00.000Z' }],
  [
    'Здраствуйте Тамиро, запишите пожалуста, завтра в 12 к окулисту. Спосибо',
    { title: 'К окулисту' },
  ],
  ['Завтра в 12 каток запиши плиз', { title: 'Каток' }],
  ['Учительница сказала, что в пятницу экскурсия', { title: 'Экскурсия' }],
  ['Записала Лизу к логопеду на 8 апреля в 16 00', { title: 'Лиза к логопеду' }],
  ['Врач сказал прийти через 2 недели', { title: 'Врач сказал прийти' }],
  ['Я записалась к врачу на пятницу в 10', { title: 'К врачу' }],
  ['Я записала Лизу на танцы по вторникам в 17', { title: 'Лиза на танцы' }],
  [
    'Кость забери Лёву в 17:15 я не успею',
    { recordType: 'TASK', participantIds: ['demo-konstantin'] },
  ],
  [
    'Если не трудно, напомни мне сегодня в 20:00 принять таблетку',
    { title: 'Принять таблетку', autoConfirmed: true },
  ],
  ['Собаку к врачу завтра в 9, не кормить', { title: 'Собаку к врачу, не кормить' }],
  ['Лёву записали на шахматы по вторникам в 17', { title: 'Лёва на шахматы' }],
  ['Запиши: завтра не едим до 12', { title: 'Не едим до 12' }],
  ['Завтра в 8 анализы, не завтракать', { title: 'Анализы, не завтракать' }],
  ['Сдать отчёт в пятницу, напомни в четверг в 12', { reminderOffsetsMin: [-2161] }],
  ['Каток завтра в 11', { reminderOffsetsMin: [60] }],
  ['Каток завтра в 13', { reminderOffsetsMin: null }],
  ['Каток завтра', { reminderOffsetsMin: [0] }],
  ['Каждый четверг в 11 каток', { reminderOffsetsMin: null }],
  ['Поход в субботу в 9, на два дня', { title: 'Поход', durationMin: 2880 }],
  ['Лёве пропылесосить завтра, за 3 звезды', { recordType: 'TASK', rewardStars: 3 }],
  [
    'Лёва: убрать комнату за 3 звезды',
    {
      recordType: 'TASK',
      title: 'Убрать комнату',
      rewardStars: 3,
      participantIds: ['demo-leva'],
    },
  ],
  [
    'Лёва и Лиза: посуда за 2 звезды завтра',
    { title: 'Посуда', rewardStars: 2, startsAt: '2025-03-05T21:00:00.000Z' },
  ],
  ['Сходить в кино за 20 звёзд', { title: 'Сходить в кино за 20 звёзд', rewardStars: null }],
  ['Массаж завтра в 19, только для меня', { title: 'Массаж', visibility: 'PRIVATE' }],
  ['Массаж завтра в 19 муж не знает', { visibility: 'PRIVATE' }],
  ['Добавь задачу: кран на кухне', { recordType: 'TASK', title: 'Кран на кухне', startsAt: null }],
  ['Выпускной, дата уточняется', { recordType: 'EVENT', title: 'Выпускной', startsAt: null }],
  ['Запиши заметку: ключи у соседки', { recordType: 'NOTE', title: 'Ключи у соседки' }],
])('the card for «%s» has the right details', async (text, record) => {
  // An array in `toMatchObject` must match in length, so a second record would fail the test.
  // Within the record only the fields named in the row are compared.
  expect((await propose(text)).payload.records).toMatchObject([record]);
});

// A message may begin like shopping and still hold an errand or a visit, and then it needs a card;
// plain «Купить сыр» gets a notice instead. An hour without a day means today if it is still
// ahead: «в 17», said at noon, is 14:00 UTC on 5 March. «Только для меня» at the end covers both
// records.
test.each<[string, Partial<CardRecord>[]]>([
  [
    'Купи хлеб и забери Лёву в 17',
    [
      { recordType: 'TASK', title: 'Купить хлеб', startsAt: null },
      { recordType: 'TASK', title: 'Забери Лёву', startsAt: '2025-03-05T14:00:00.000Z' },
    ],
  ],
  [
    'Купить таблетки, бинт и завтра в 10 врач',
    [
      { title: 'Купить таблетки, бинт' },
      { recordType: 'EVENT', title: 'Врач', startsAt: '2025-03-06T07:00:00.000Z' },
    ],
  ],
  [
    'Купить кольцо и в 17 забрать Лёву, только для меня',
    [{ visibility: 'PRIVATE' }, { visibility: 'PRIVATE' }],
  ],
  ['Купить и отвезти бабушке лекарства', [{ title: 'Купить и отвезти бабушке лекарства' }]],
])('«%s» is more than shopping', async (text, records) => {
  const { payload } = await propose(text);
  expect(payload.records).toMatchObject(records);
});

// The correction gives an hour and no title. The purchase has no time to correct, so it must keep
// its null, while 17:00 becomes 18:00, or 15:00 UTC.
test('«нет, в 18» corrects the record that has an hour', async () => {
  await propose('Купить хлеб и забрать Лёву в 17');
  expect((await propose('нет, в 18')).payload.records).toMatchObject([
    { title: 'Купить хлеб', startsAt: null },
    { title: 'Забрать Лёву', startsAt: '2025-03-05T15:00:00.000Z' },
  ]);
});

// The hour is read against the record being corrected, not against the clock. The visit is
// tomorrow at 9, so 8 means the morning, 05:00 UTC, although 8:00 has already passed today.
test('«нет, в 8» moves a morning visit to 8:00 and not to 20:00, even at noon', async () => {
  await propose('Завтра в 9 врач');
  const startsAt = '2025-03-06T05:00:00.000Z';
  expect((await propose('нет, в 8')).payload.records).toMatchObject([{ title: 'Врач', startsAt }]);
});

// These phrases have a day, an hour or a reward in them, but they report, refuse, suppose or
// praise. Small differences decide: «Я записалась к врачу на пятницу в 10» makes a card above, and
// the same with «но не пойду» must not. Likewise «Лёва: убрать комнату за 3 звезды» is a task,
// while «Лёва: молодец, 3 звезды» is praise.
test.each([
  'Завтра обещают дождь',
  'В это вс к бабушке на обед не едем, утренник же',
  'Опять до ночи сидели вчера, сил нет',
  'Сегодня еле доехали',
  'Утром ходили к стоматологу',
  'Костя говорит, что завтра оплатит кружок',
  'Бассейн теперь по вторникам и четвергам с апреля',
  'Не присылай мне ничего после 10 вечера плиз',
  'Если завтра дождь, то собрание по зуму, а если нет, то как обычно',
  'Сходила к стоматологу на той неделе, а завтра опять. Разорюсь',
  'Я записалась к врачу на пятницу, но не пойду',
  'Я не успею забрать Лёву в 17:15',
  'Скажи Косте завтра я не приду',
  'Если успею, завтра в 10 зайду в банк',
  'Лёва: молодец, 3 звезды',
  'Лёва: спасибо за 3 звезды',
])('«%s» proposes no record', async (text) => {
  expect((await chat.ask(text)).type).toBe('chat_reply');
});

// Each row holds a phrase, the question it should raise, the answer and the record that results.
// «До 31 марта» includes that day, so the series ends on 30 March at 21:00 UTC, the start of 31
// March in Moscow. «До июня» stops before the month begins, on 31 May. «Часов в 7», said at noon
// about today, can only be 19:00, which is 16:00 UTC.
test.each<[string, object, string, Partial<CardRecord>]>([
  ['Запиши окулиста', { field: 'startsAt', hasDate: false }, 'завтра', { title: 'Окулиста' }],
  [
    'Встреча с классным в пятницу',
    { field: 'startsAt', hasDate: true },
    'в 9:00',
    { startsAt: '2025-03-07T06:00:00.000Z' },
  ],
  [
    'Запиши окулиста',
    { field: 'startsAt' },
    'Лизе в пятницу в 10',
    { title: 'Окулиста', participantIds: ['demo-elizaveta'] },
  ],
  // It is noon.
  ['Встреча сегодня', { hasDate: true }, 'часов в 7', { startsAt: '2025-03-05T16:00:00.000Z' }],
  ['Встреча сегодня', { hasDate: true }, 'на весь день', { hasExplicitTime: false }],
  ['Завтра в 16', { field: 'title' }, 'плавание', { title: 'Плавание' }],
  [
    'Запиши на завтра',
    { field: 'title' },
    'врач в 9',
    { title: 'Врач', startsAt: '2025-03-06T06:00:00.000Z' },
  ],
  [
    'По будням в 8 зарядка',
    { field: 'seriesUntil' },
    'до 31 марта',
    { recurrence: expect.objectContaining({ endsOn: '2025-03-30T21:00:00.000Z' }) },
  ],
  [
    'По будням в 8 зарядка',
    { field: 'seriesUntil' },
    'до июня',
    {
      recurrence: expect.objectContaining({ endsOn: '2025-05-30T21:00:00.000Z' }),
      reminderOffsetsMin: [60],
    },
  ],
  [
    'По будням в 8 зарядка, напомни за день',
    { field: 'seriesUntil' },
    'до июня',
    { reminderOffsetsMin: [1440] },
  ],
])('a missing detail of «%s» is asked for first', async (text, question, answer, record) => {
  expect(await chat.ask(text)).toMatchObject({ type: 'clarification', payload: question });
  // The answer is sent as an ordinary message that doesn't say which question it belongs to, so
  // the service has to connect the two by itself.
  expect((await propose(answer)).payload.records).toMatchObject([record]);
});

// The first unclear answer repeats the question, marked as `retried`; the second one closes it
// with a notice.
test('a question is dropped after the second unclear answer', async () => {
  await chat.ask('Запиши окулиста');
  expect(await chat.ask('потом')).toMatchObject({ payload: { retried: true } });
  expect(await chat.ask('потом')).toMatchObject({ payload: { reason: 'clarification_gave_up' } });
});

// The four messages in between get four different kinds of answer, one of them a new card, and
// none may close or use up the question about the oculist.
test('a question stays open while other messages are answered', async () => {
  await chat.ask('Запиши окулиста');
  for (const [said, type] of [
    ['Купить сыр', 'notice'],
    ['Что завтра?', 'answer'],
    ['Каток в субботу в 12', 'card'],
    ['Тра-ля-ля', 'chat_reply'],
  ] as const) {
    expect(await chat.ask(said)).toMatchObject({ type });
  }
  // «После школы» gives no hour, so the record gets the day alone: Friday 7 March begins in Moscow
  // at 21:00 UTC on 6 March.
  const { payload } = await propose('наверное, в пятницу после школы');
  expect(payload.records).toMatchObject([
    { title: 'Окулиста', startsAt: '2025-03-06T21:00:00.000Z' },
  ]);
});

// Three things can take a bare date here: an open question, a pending card and a saved record. The
// test goes through them one after another, so each step relies on the one before.
test('a correction applies to the latest card, even if an older question is open', async () => {
  await chat.ask('Запиши окулиста');
  await propose('Вынести мусор');
  // The card is newer than the question and takes the answer. «Вечером» stands for 19:00, or 16:00
  // UTC.
  expect((await propose('сегодня вечером')).payload.records).toMatchObject([
    { title: 'Вынести мусор', startsAt: '2025-03-05T16:00:00.000Z' },
  ]);
  // «Да» saves the card. From then on a correction concerns a stored record, so it comes back as
  // an offer to reschedule and not as a new card.
  await chat.ask('да');
  expect(await chat.ask('ой, нет, это в пятницу')).toMatchObject({
    type: 'edit_offer',
    payload: { operation: 'RESCHEDULE', candidates: [{ title: 'Вынести мусор' }] },
  });
  // With the offer declined, nothing newer is left, and «в субботу» reaches the question that has
  // been open since the first message.
  await chat.ask('не надо');
  expect((await propose('в субботу')).payload.records).toMatchObject([{ title: 'Окулиста' }]);
});

test('confirming a card pauses at each question, and a repeated answer changes nothing', async () => {
  // This circus is saved first, so that the one in the next card has a duplicate to run into.
  await chat.act((await propose('Цирк завтра в 12')).id, { action: 'confirm' });
  const { id } = await propose('Цирк завтра в 13; Каток завтра в 15; Ёлка для детей завтра в 17');
  // Confirming stops at record 0. The reply gives the start of the saved circus, 09:00 UTC or
  // 12:00 in Moscow, and not that of the proposed one at 13.
  expect(await chat.act(id, { action: 'confirm' })).toMatchObject({
    duplicate: { recordIndex: 0, startsAt: '2025-03-06T09:00:00.000Z' },
  });
  const asked = { participantsQuestion: { recordIndex: 2 }, card: { records: [{}] } };
  // Skipping the circus brings up the next question, about who goes to the children's party. That
  // record is still number 2, as in the original card. The second, identical press must return the
  // same state and not skip another record.
  expect(await chat.act(id, { action: 'skip', recordIndex: 0 })).toMatchObject(asked);
  expect(await chat.act(id, { action: 'skip', recordIndex: 0 })).toMatchObject(asked);
  expect((await chat.act(id, { action: 'who', recordIndex: 2, all: true })).result).toBe(
    'confirmed',
  );
  // The answer about participants was the last one needed and closed the card, so there is nothing
  // left to confirm.
  expect((await chat.act(id, { action: 'confirm' })).result).toBe('expired');

  // «Цирк» appears once: it is the event saved at the start, as the proposed one was skipped.
  expect(await plannedTitles()).toEqual(['Цирк', 'Каток', 'Ёлка для детей']);
  // The closed card still holds all three records, the skipped one included, but now «Каток» comes
  // first.
  expect(await entryNow(id)).toMatchObject({
    resolution: { accepted: 2, rejected: 1 },
    payload: { records: [{ title: 'Каток' }, {}, {}] },
  });
});

test('a card asks about the duplicate first, then about participants, and each only once', async () => {
  const first = await propose('Ёлка для детей завтра в 17');
  const { id } = await propose('Ёлка для детей завтра в 18');
  // Naming the participants beforehand spares the first card that question, so the confirmation on
  // the next line goes straight through.
  await chat.act(first.id, { action: 'who', recordIndex: 0, all: true });
  await chat.act(first.id, { action: 'confirm' });
  // The calls run one after another, as each `await` ends before the next element is evaluated.
  // `force` gets past the duplicate, and the answer about participants must not bring the
  // duplicate up again.
  const replies = [
    await chat.act(id, { action: 'confirm' }),
    await chat.act(id, { action: 'confirm', recordIndex: 0, force: true }),
    await chat.act(id, { action: 'who', recordIndex: 0, memberIds: ['demo-leva'] }),
  ];
  expect(replies.map(({ result }) => result)).toEqual([
    'duplicate_found',
    'participants_asked',
    'confirmed',
  ]);
});

// The saved circus has a detail that the new card lacks, and the card has a place, a length, a
// reminder and privacy that the circus lacks. Both sets have to end up in one event.
test('updating a similar record applies all details of the card and keeps the others', async () => {
  await chat.act((await propose('Цирк завтра в 12, взять билеты')).id, { action: 'confirm' });
  const { id, payload } = await propose(
    'Цирк в пятницу в 14, место: парк, на два часа, напомни за час, только для меня',
  );
  const eventId = payload.records[0]?.similarEvents[0]?.eventId;
  await chat.act(id, { action: 'move', recordIndex: 0, eventId });
  // A list of one with the old id shows that the event was changed and no second one added. Two
  // hours from 14:00 in Moscow run from 11:00 to 13:00 UTC, and «Взять билеты» is still there.
  expect(await planned()).toMatchObject([
    {
      id: eventId,
      startsAt: '2025-03-07T11:00:00.000Z',
      location: 'Парк',
      description: 'Взять билеты',
      endsAt: '2025-03-07T13:00:00.000Z',
      reminderOffsetsMin: [60],
      visibility: 'PRIVATE',
    },
  ]);
});

test('a note that was switched to «Только я» is private', async () => {
  const { id } = await propose('Запиши заметку: подарок в шкафу');
  // The button sends only the number of the record, with no value for the visibility.
  await chat.act(id, { action: 'visibility', recordIndex: 0 });
  await chat.act(id, { action: 'confirm' });
  expect((await chat.call(`GET ${FAMILY}/notes`)).notes).toContainEqual(
    expect.objectContaining({ text: 'Подарок в шкафу', visibility: 'PRIVATE' }),
  );
});

// One card can feed three lists. The cake also has to point to the event it is bought for, and the
// note must not show up in the calendar.
test('confirming a card adds its purchases to the list and its note to the notes', async () => {
  const { id } = await propose('Праздник завтра в 15, купить торт; заметка: гостей будет восемь');
  await chat.act(id, { action: 'confirm' });
  expect(await plannedTitles()).toEqual(['Праздник']);
  expect((await chat.call(`GET ${FAMILY}/purchases`)).purchases).toContainEqual(
    expect.objectContaining({
      title: 'Торт',
      forRecord: expect.objectContaining({ title: 'Праздник' }),
    }),
  );
  // Searching the JSON text finds the note wherever it stands in the reply.
  expect(JSON.stringify(await chat.call(`GET ${FAMILY}/notes`))).toContain('Гостей будет восемь');
});

// After the edit button the message is taken as a change, and what it doesn't mention stays. From
// tomorrow at 12, «в субботу» keeps the hour and gives 09:00 UTC on 8 March, while «в 18» keeps
// the day and gives 15:00 UTC on 6 March. A bare «Шапито» is a new title here. Turning the event
// into a task leaves `changedKeys` empty.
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
  // The old card is closed as superseded, so only the new one can still be confirmed.
  expect(await entryNow(id)).toMatchObject({ resolution: { superseded: true } });
});

// «До конца мая» holds a date as well, but it must set only the end of the series and not move its
// start on Thursday 6 March. The last day is 31 May in Moscow.
test('setting the last day of a series keeps its first day', async () => {
  const { payload } = await propose('Каждый четверг в 11 каток');
  const [record] = (await propose('до конца мая')).payload.records;
  expect(record).toMatchObject({
    startsAt: payload.records[0]?.startsAt,
    recurrence: { endsOn: '2025-05-30T21:00:00.000Z' },
  });
});

// Without the button the words themselves must show that they are a correction, so a new title
// needs «назови». «Да, сохрани на субботу» begins like consent, yet the new day makes it a
// correction. «По пятницам» moves the first day from Thursday to Friday 7 March and keeps the
// hour.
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
  ['и напомни мне за 2 часа', { reminderOffsetsMin: [120], title: 'Цирк' }],
  ['да, сохрани на субботу', { startsAt: '2025-03-08T09:00:00.000Z', title: 'Цирк' }],
  ['да, только в 13', { startsAt: '2025-03-06T10:00:00.000Z', title: 'Цирк' }],
])('right after a card, «%s» corrects it without its edit button', async (words, record) => {
  const { id } = await propose('Цирк завтра в 12');
  expect((await propose(words)).payload.records).toMatchObject([record]);
  expect(await entryNow(id)).toMatchObject({ resolution: { superseded: true } });
});

// A name can replace the person in the title or say who is to do the task. «Ой, Лёву» swaps the
// child to be fetched, who is no participant, so the list stays empty. «Это папе» leaves the title
// alone and assigns the father.
test.each([
  ['Запиши Лизу к окулисту в среду в 9', 'ой Лёву', 'Лёва к окулисту', ['demo-leva']],
  ['Утренник у Лизы в среду в 9', 'нет, у Лёвы', 'Утренник у Лёвы', ['demo-leva']],
  ['Забрать Лизу завтра в 17', 'ой, Лёву', 'Забрать Лёву', []],
  ['Забрать Лизу завтра в 17', 'это папе', 'Забрать Лизу', ['demo-konstantin']],
])('after «%s», «%s» corrects it to «%s»', async (said, correction, title, participantIds) => {
  await propose(said);
  expect((await propose(correction)).payload.records).toMatchObject([{ title, participantIds }]);
});

// The counterpart of the corrections above: these phrases say enough to stand by themselves. «В
// субботу» would move the circus, but «В субботу в зоопарк» is a plan of its own. Even «Да, у Лизы
// завтра врач» must not confirm the card, which stays pending.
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

// Consent at the beginning doesn't settle it: «да, но не записывай» and «ок, не надо» are
// refusals. The test looks at the calendar, so the wording of the reply doesn't matter.
test.each([
  ['да, сохрани', ['Цирк']],
  ['ок, записывай', ['Цирк']],
  ['ну да, запишите', ['Цирк']],
  ['да, но не записывай', []],
  ['ок, не надо', []],
  ['отменяй', []],
])('after «%s» to a card, the calendar has %j', async (words, titles) => {
  await propose('Цирк завтра в 12');
  await chat.ask(words);
  expect(await plannedTitles()).toEqual(titles);
});

test('a corrected reward is saved, and its task is found by it', async () => {
  // The reward is changed before anything is saved, so the stored task must have 5 stars and not
  // the 3 of the first card.
  await propose('Лёва: помыть посуду за 3 звезды');
  await propose('нет, 5 звёзд');
  await chat.ask('да');
  expect((await chat.call(`GET ${FAMILY}/tasks`)).tasks).toContainEqual(
    expect.objectContaining({ title: 'Помыть посуду', rewardStars: 5 }),
  );
  // The past tense reports the task as done. Person, title and reward fit the saved task, so it is
  // completed without a question, which `auto` stands for.
  expect(await chat.ask('Лёва помыл посуду за 5 звёзд')).toMatchObject({
    payload: { operation: 'COMPLETE', resolution: { auto: true } },
  });
});

// Small talk leaves a card open, so «да, добавь» still saves the circus after «Тра-ля-ля». A
// question that gets a real answer moves the conversation on, so the last «да» no longer saves
// «Хор». «Каток» is refused outright.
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

// «Сохрани» confirms a card, but here the open offer is to delete, and to save is the opposite.
// The list must keep its length even after «да, сохрани».
test('«сохрани» accepts no deletion', async () => {
  const purchases = async () => (await chat.call(`GET ${FAMILY}/purchases`)).purchases.length;
  const before = await purchases();
  await chat.ask('Удали всё из списка покупок');
  await chat.ask('сохрани');
  await chat.ask('да, сохрани');
  expect(await purchases()).toBe(before);
});

// None of these replies is a plain refusal, yet each shows that the offer isn't accepted as it
// stands. A later «ок» may be meant for something else, so it must not empty the list.
test.each(['нет, подожди, только хлеб', 'подожди, я спрошу у Кости', 'не этот'])(
  'after «%s», a later «ок» no longer accepts the offer',
  async (words) => {
    const purchases = async () => (await chat.call(`GET ${FAMILY}/purchases`)).purchases.length;
    const before = await purchases();
    // Without this check the test would pass even if no deletion had been offered, since the count
    // would stay the same anyway.
    expect(await chat.ask('Удали всё из списка покупок')).toMatchObject({ type: 'edit_offer' });
    await chat.ask(words);
    await chat.ask('ок');
    expect(await purchases()).toBe(before);
  },
);

// Two events share the title, so the title alone can't tell which one to move: it must be the one
// added last. «В 18» keeps its Friday and gives 15:00 UTC, while «15 марта» keeps its 17:00 and
// gives 14:00 UTC.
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
  // Once the move is settled, a full phrase proposes a new record again and isn't taken for
  // another correction.
  expect((await propose('Каток в субботу в 10')).payload.records).toMatchObject([
    { title: 'Каток', startsAt: '2025-03-08T07:00:00.000Z' },
  ]);
});

test('«да» still confirms the card when another message follows at once', async () => {
  await propose('Цирк завтра в 12');
  // The delay leaves time for the second message to arrive before «да» has been answered.
  await client.send('POST /_test/habits', { body: { answerDelayMs: 100 } });
  // Posted directly, because `ask` would wait for the answer and the two messages would no longer
  // overlap.
  await chat.call('POST /chat/messages', { externalId: `app-${'0'.repeat(16)}`, text: 'да' });
  await chat.ask('Купить сыр');
  expect(await plannedTitles()).toEqual(['Цирк']);
});

// The edit button leaves two entries open, the card and the question about it. Whichever is
// settled first must close the other, so the test tries both ways.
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
  // The card was dropped without any record being accepted, rejected or replaced, so it has no
  // outcome to show.
  expect(closed).not.toHaveProperty('resolution');
});
