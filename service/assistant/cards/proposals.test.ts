/*
 * Sends Russian phrases to the assistant's chat and checks what comes back, from the proposed card
 * to the saved record. Tables of phrases cover how a message is split and read, which remarks must
 * yield no record, and which missing detail is asked for. Longer tests then send several messages
 * in a row, where each depends on the open cards and questions left by the one before. The last
 * tests press card buttons through `chat.act` and look at the calendar, the purchases, the notes
 * or what another member receives.
 */
import type { CardRecord } from '@/contracts/chat/cards';
import { cardChat } from '../../testing/cardChat';
import { FAMILY } from '../../testing/demoOn';
import { joinAsLeva } from '../../testing/joinAsLeva';
import { receivedBy } from '../../testing/receivedBy';

/**
 * The expected times fit a clock at noon on Wednesday, 5 March 2025, three hours ahead of UTC.
 * «Завтра в 12» is therefore 2025-03-06T09:00Z, and a plan for tomorrow without an hour starts at
 * local midnight, 2025-03-05T21:00Z. Changing the clock or the zone breaks nearly every date
 * below. Some tests compare the full list of planned records, so records saved by one test must
 * not be there in the next.
 */
const { chat, client, entryNow, planned, plannedTitles, propose } = cardChat();

// Each row lists just the fields that its phrase is about. A weekly plan starts on the first day
// that is still ahead: on Wednesday at noon, «каждую среду в 11» begins on 12 March, because
// today's 11:00 has passed. The end of a series is the local midnight that opens its last day, so
// «до конца марта» gives 2025-03-30T21:00Z, which is 31 March.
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
    'Каждую среду в 11 йога до конца марта',
    { recurrence: { weekdays: [3], cadence: null, endsOn: '2025-03-30T21:00:00.000Z' } },
  ],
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
  ['Подарок маме на 8 марта', { title: 'Подарок маме', participantIds: [] }],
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
    'Скажи папе забрать Лизу в 17',
    { recordType: 'TASK', title: 'Забрать Лизу', participantIds: ['demo-konstantin'] },
  ],
  ['Надо меня забрать в 18', { recordType: 'TASK', title: 'Меня забрать' }],
  ['Я заберу Лизу в 17', { participantIds: ['demo-anna', 'demo-elizaveta'] }],
  ['Мой папа приезжает в субботу', { participantIds: [] }],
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
  // Fields missing from the row are ignored, but the array length must match, so a phrase that is
  // wrongly split into two records fails here too.
  expect((await propose(text)).payload.records).toMatchObject([record]);
});

// A new action with its own time starts a new record, while goods after one verb stay together:
// «таблетки, бинт» is one task and «завтра в 10 врач» another. Two verbs that share an object, as
// in «купить и отвезти», make a single record. «Только для меня» is taken out before the split and
// then applied to every part, so both records become private.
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

// The correction names no record, so the hour decides which one is meant. The pickup moves from
// 17:00 to 18:00, which is 15:00Z, and the bread must not gain a time.
test('«нет, в 18» corrects the record that has an hour', async () => {
  await propose('Купить хлеб и забрать Лёву в 17');
  expect((await propose('нет, в 18')).payload.records).toMatchObject([
    { title: 'Купить хлеб', startsAt: null },
    { title: 'Забрать Лёву', startsAt: '2025-03-05T15:00:00.000Z' },
  ]);
});

// A bare hour is ambiguous. The card already holds 9:00 in the morning, so 8 is read near it, as
// 05:00Z; the evening reading would be 17:00Z. Compare «7:30» for a meeting today in the table of
// questions below: there the morning has passed, and 19:30 is expected.
test('«нет, в 8» moves a morning visit to 8:00 and not to 20:00, even at noon', async () => {
  await propose('Завтра в 9 врач');
  const startsAt = '2025-03-06T05:00:00.000Z';
  expect((await propose('нет, в 8')).payload.records).toMatchObject([{ title: 'Врач', startsAt }]);
});

// A correction replaces just what it names. «С 11 марта» keeps the Saturdays, so the series starts
// on the first Saturday from that date, 15 March. For plans of whole days the saved end is the
// midnight after the last day: «с 12 по 13 марта» ends at 2025-03-13T21:00Z, the start of 14
// March. A range kept in the title has to change with the dates, or leave the title when a single
// day remains.
test.each([
  ['Каждую субботу в 11 каток', 'нет, на воскресенье', { startsAt: '2025-03-09T08:00:00.000Z' }],
  ['Каждую субботу в 11 каток', 'нет, с 11 марта', { startsAt: '2025-03-15T08:00:00.000Z' }],
  ['Каток в четверг в 11', 'нет, в другой четверг', { startsAt: '2025-03-13T08:00:00.000Z' }],
  [
    'Каток в субботу в 11',
    'не надо, давай в воскресенье',
    { startsAt: '2025-03-09T08:00:00.000Z' },
  ],
  // The card keeps its hour, so it doesn’t last for three days.
  ['Каток завтра в 11', 'с 10 по 12 марта', { startsAt: '2025-03-10T08:00:00.000Z', endsAt: null }],
  [
    'Каток завтра с 17 до 18',
    'нет, с 17 до 19',
    { startsAt: '2025-03-06T14:00:00.000Z', endsAt: '2025-03-06T16:00:00.000Z' },
  ],
  [
    'Дача в субботу и воскресенье',
    'назови Поход',
    { startsAt: '2025-03-07T21:00:00.000Z', endsAt: '2025-03-09T21:00:00.000Z' },
  ],
  [
    'Отпуск с 10 по 12 марта',
    'нет, с 12 по 13 марта',
    {
      title: 'Отпуск с 12 по 13 марта',
      startsAt: '2025-03-11T21:00:00.000Z',
      endsAt: '2025-03-13T21:00:00.000Z',
    },
  ],
  [
    'Отпуск с 10 по 12 марта',
    'нет, на 12 марта',
    { title: 'Отпуск', startsAt: '2025-03-11T21:00:00.000Z', endsAt: null },
  ],
])('«%s», then «%s»: what the card shows is saved', async (text, correction, saved) => {
  await propose(text);
  const { id, payload } = await propose(correction);
  // Just the start is compared on the card; the end and the title are checked on the saved record,
  // after confirmation.
  expect(payload.records).toMatchObject([{ startsAt: saved.startsAt }]);
  await chat.act(id, { action: 'confirm' });
  expect((await planned())[0]).toMatchObject(saved);
});

// Many of these are close to phrases that do make a card above. «Скажи папе забрать Лизу в 17» is
// a task, but «скажи папе, чтобы забрал Лизу в 5» isn't; «записалась на пятницу в 10» is a plan
// until «но не пойду» follows. When the reading of phrases is loosened, check both tables.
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
  'Скажи маме, что я пришёл',
  'Скажи папе, чтобы забрал Лизу в 5',
  'Можно я пойду к Саше в 5?',
  'Дай Лёве 2 звезды за посуду',
  'Удали задание',
  'Мам, можно я пойду к Саше в 5',
  'Если успею, завтра в 10 зайду в банк',
  'Лёва: молодец, 3 звезды',
  'Лёва: спасибо за 3 звезды',
])('«%s» proposes no record', async (text) => {
  // Only the kind of reply matters, so its wording may change. A card, a question or an offer to
  // edit fails.
  expect((await chat.ask(text)).type).toBe('chat_reply');
});

// The columns are the message, the expected question, the answer and the resulting card. An answer
// may bring more than was asked: «врач в 9» gives both the title and the hour. It names no day and
// no repetition, so `isNextRecord` doesn't take it for a separate plan. «До июня» stops before
// June: the series ends on 31 May, stored as 2025-05-30T21:00Z. A reminder asked for in the first
// message must survive the question.
test.each<[string, object, string, Partial<CardRecord>]>([
  ['Запиши окулиста', { field: 'startsAt', hasDate: false }, 'завтра', { title: 'Окулиста' }],
  [
    'Встреча с классным в пятницу',
    { field: 'startsAt', hasDate: true },
    'в 9:00',
    { startsAt: '2025-03-07T06:00:00.000Z' },
  ],
  // At noon, that is in the evening.
  [
    'Встреча сегодня',
    { field: 'startsAt', hasDate: true },
    '7:30',
    { startsAt: '2025-03-05T16:30:00.000Z' },
  ],
  [
    'Запиши соревнования',
    { field: 'startsAt', hasDate: false },
    '15-16 марта',
    { title: 'Соревнования 15-16 марта', durationMin: 2 * 1440 },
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
  // The answer has to lead straight to a card; a second question would fail.
  expect((await propose(answer)).payload.records).toMatchObject([record]);
});

test('«Ой нет» is no title', async () => {
  // The message begins like a correction, so the chat is cleared to leave no earlier card that it
  // could refer to.
  await client.send('POST /_test/chat', { body: { clear: true } });
  expect(await chat.ask('Ой нет только в субботу')).toMatchObject({ payload: { field: 'title' } });
});

// «Потом» can't be read as a date. The first time, `askAgain` closes the question and sends a copy
// marked `retried`; the second time it finds that mark and gives up, which also rejects the
// original message.
test('a question is dropped after the second unclear answer', async () => {
  await chat.ask('Запиши окулиста');
  expect(await chat.ask('потом')).toMatchObject({ payload: { retried: true } });
  expect(await chat.ask('потом')).toMatchObject({ payload: { reason: 'clarification_gave_up' } });
});

// `takeAnswer` returns null for news such as a purchase or a question, and leaves its own question
// open for later.
test('a question stays open while other messages are answered', async () => {
  await chat.ask('Запиши окулиста');
  // The order matters: «а послезавтра?» makes sense only after «Что завтра?». «Тра-ля-ля» means
  // nothing, yet the question isn't repeated, because `askAgain` does so only when the question
  // was the assistant's last message.
  for (const [said, type] of [
    ['Купить сыр', 'notice'],
    ['Что завтра?', 'answer'],
    ['а послезавтра?', 'answer'],
    ['Каток в субботу в 12', 'card'],
    ['Тра-ля-ля', 'chat_reply'],
  ] as const) {
    expect(await chat.ask(said)).toMatchObject({ type });
  }
  // «После школы» gives no hour, so the card gets just the day: midnight on Friday,
  // 2025-03-06T21:00Z. The title still comes from the first message.
  const { payload } = await propose('наверное, в пятницу после школы');
  expect(payload.records).toMatchObject([
    { title: 'Окулиста', startsAt: '2025-03-06T21:00:00.000Z' },
  ]);
});

// The open question about «окулист» would also accept a day, so the newer card must be tried
// first.
test('a correction applies to the latest card, even if an older question is open', async () => {
  await chat.ask('Запиши окулиста');
  await propose('Вынести мусор');
  expect((await propose('сегодня вечером')).payload.records).toMatchObject([
    { title: 'Вынести мусор', startsAt: '2025-03-05T16:00:00.000Z' },
  ]);
  await chat.ask('да');
  // The card has been confirmed by «да», so the same kind of correction now leads to an offer to
  // move the saved record.
  expect(await chat.ask('ой, нет, это в пятницу')).toMatchObject({
    type: 'edit_offer',
    payload: { operation: 'RESCHEDULE', candidates: [{ title: 'Вынести мусор' }] },
  });
  // This refuses the offer alone. If it reached the older question as well, `giveUp` would cancel
  // that, and the next message would have nothing to answer.
  await chat.ask('не надо');
  expect((await propose('в субботу')).payload.records).toMatchObject([{ title: 'Окулиста' }]);
});

test('confirming a card pauses at each question, and a repeated answer changes nothing', async () => {
  await chat.act((await propose('Цирк завтра в 12')).id, { action: 'confirm' });
  // The 12:00 circus is already saved, so the first record here resembles it; the third raises the
  // question of who takes part.
  const { id } = await propose('Цирк завтра в 13; Каток завтра в 15; Ёлка для детей завтра в 17');
  expect(await chat.act(id, { action: 'confirm' })).toMatchObject({
    duplicate: { recordIndex: 0, startsAt: '2025-03-06T09:00:00.000Z' },
  });
  // `recordIndex` identifies a record and isn't its place in the array: the question is about
  // record 2 while the card in the reply holds one record.
  const asked = { participantsQuestion: { recordIndex: 2 }, card: { records: [{}] } };
  expect(await chat.act(id, { action: 'skip', recordIndex: 0 })).toMatchObject(asked);
  // The same button may be pressed twice. The second press must give the same reply and not skip
  // another record.
  expect(await chat.act(id, { action: 'skip', recordIndex: 0 })).toMatchObject(asked);
  expect((await chat.act(id, { action: 'who', recordIndex: 2, all: true })).result).toBe(
    'confirmed',
  );
  // The card is settled by now, so a late confirmation must not save its records again.
  expect((await chat.act(id, { action: 'confirm' })).result).toBe('expired');

  // One «Цирк» is left, the earlier one, since its lookalike was skipped.
  expect(await plannedTitles()).toEqual(['Цирк', 'Каток', 'Ёлка для детей']);
  expect(await entryNow(id)).toMatchObject({
    resolution: { accepted: 2, rejected: 1 },
    payload: { records: [{ title: 'Каток' }, {}, {}] },
  });
});

test('a card asks about the duplicate first, then about participants, and each only once', async () => {
  const first = await propose('Ёлка для детей завтра в 17');
  // Both cards are made before either is saved, so the duplicate comes to light when the second is
  // confirmed.
  const { id } = await propose('Ёлка для детей завтра в 18');
  await chat.act(first.id, { action: 'who', recordIndex: 0, all: true });
  await chat.act(first.id, { action: 'confirm' });
  // The awaits in the array run one after another, and each press answers the question raised by
  // the previous one: `force` accepts the duplicate, then `memberIds` names who takes part.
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

// The new card says nothing about tickets, so «Взять билеты» must stay. The rest is taken from it:
// 14:00 on Friday is 11:00Z, and two hours later is 13:00Z. A single planned record with the old
// id shows that nothing was added beside it.
test('updating a similar record applies all details of the card and keeps the others', async () => {
  await chat.act((await propose('Цирк завтра в 12, взять билеты')).id, { action: 'confirm' });
  const { id, payload } = await propose(
    'Цирк в пятницу в 14, место: парк, на два часа, напомни за час, только для меня',
  );
  const eventId = payload.records[0]?.similarEvents[0]?.eventId;
  await chat.act(id, { action: 'move', recordIndex: 0, eventId });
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

// A private record is still visible to the member it is assigned to. What counts is the assignee
// after the last correction, so «нет, это мне» has to hide the task from Лёва again.
test.each([
  ['Лёва: убрать балкон за 3 звезды', true],
  ['Напомни Лёве завтра в 10 убрать балкон', true],
  // Corrected to be the author's own.
  ['Лёва: убрать балкон → нет, это мне', false],
  ['Лёва: убрать балкон → это только мне', false],
  ['Убрать балкон → это Лёве', true],
  ['Убрать балкон', false],
])('if new records are private, «%s» is seen by Лёва: %s', async (said, isSeen) => {
  // This must come before the messages, because a card takes its visibility from the author's
  // profile when it is made.
  await chat.call('PATCH /families/members/self', { defaultRecordVisibility: 'PRIVATE' });
  const leva = await joinAsLeva(client);
  // The arrow separates messages of one conversation, and the closing «да» accepts the card.
  for (const message of [...said.split(' → '), 'да']) await chat.ask(message);
  expect((await receivedBy(leva)).includes('балкон')).toBe(isSeen);
});

test('a note that was switched to «Только я» is private', async () => {
  const { id } = await propose('Запиши заметку: подарок в шкафу');
  // The button changes the open card, so it has to be pressed before the confirmation.
  await chat.act(id, { action: 'visibility', recordIndex: 0 });
  await chat.act(id, { action: 'confirm' });
  expect((await chat.call(`GET ${FAMILY}/notes`)).notes).toContainEqual(
    expect.objectContaining({ text: 'Подарок в шкафу', visibility: 'PRIVATE' }),
  );
});

// One message feeds three places. The cake is linked to the party through `forRecord`, and the
// note after the semicolon must not show up among the planned titles.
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
  expect(JSON.stringify(await chat.call(`GET ${FAMILY}/notes`))).toContain('Гостей будет восемь');
});
