/*
 * Tests how phrases become cards of records, and how the answer to a question is joined with what
 * was read before it. All tests talk as `anna` to one shared `demo`, so a test begins with a
 * phrase that sets up its own card or question. The clock stands on Monday, 3 March 2025. Expected
 * times are in UTC, three hours behind the hours in the phrases: «в 8» is 05:00.
 */
import type { CardRecord } from '@/contracts/chat/cards';
import type { ClarificationPayload } from '@/contracts/chat/clarifications';
import { demoOn, MONDAY } from '../../testing/demoOn';

const demo = demoOn(MONDAY);

/**
 * Narrows the reply to a card. Any other reply fails the test with the phrase and the type that
 * came instead.
 */
async function propose(text: string) {
  const entry = await demo.anna.ask(text);
  if (entry.type !== 'card') throw new Error(`«${text}» is answered by ${entry.type}`);
  return entry;
}

/**
 * 0 is Sunday: the cases below have 2 for Tuesday and 6 for Saturday.
 */
const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];
/**
 * Two hours for one daily series, which the assistant answers with a question. Several tests start
 * from it.
 */
const PILLS = 'Таблетки каждый день в 8 и вечером в 9';

// Each row has a phrase, part of the question it raises, the answer, and part of the resulting
// record. `hasDate` tells whether a day was understood: «завтра в 25» keeps its day and lacks only
// the hour, so «в 10» gives 07:00 UTC on 4 March, while «31 апреля» doesn't exist and has to be
// asked for. A day without an hour starts at local midnight, so 30 April is 21:00 UTC on the 29th.
test.each<[string, Partial<ClarificationPayload>, string, object]>([
  [
    PILLS,
    { hasDate: true },
    'каждый день в 8',
    {
      startsAt: '2025-03-04T05:00:00.000Z',
      recurrence: expect.objectContaining({ weekdays: EVERY_DAY }),
    },
  ],
  [
    PILLS,
    { hasDate: true },
    'неважно',
    { hasExplicitTime: false, recurrence: expect.objectContaining({ weekdays: EVERY_DAY }) },
  ],
  [
    'Каждую вторую субботу уборка подъезда',
    { hasDate: true },
    'в 10',
    {
      title: 'Уборка подъезда',
      startsAt: '2025-03-08T07:00:00.000Z',
      recurrence: expect.objectContaining({
        weekdays: [6],
        cadence: { kind: 'weekly', intervalWeeks: 2, anchor: '2025-03-08' },
      }),
    },
  ],
  [
    'Капли 3 раза в день до пятницы',
    { hasDate: true },
    'в 9:30',
    {
      startsAt: '2025-03-03T06:30:00.000Z',
      recurrence: expect.objectContaining({ endsOn: '2025-03-06T21:00:00.000Z' }),
    },
  ],
  ['Врач завтра в 25', { hasDate: true }, 'в 10', { startsAt: '2025-03-04T07:00:00.000Z' }],
  ['Врач 31 апреля', { hasDate: false }, '30 апреля', { startsAt: '2025-04-29T21:00:00.000Z' }],
  [
    'В первый вторник апреля собрание в 19',
    { hasDate: false },
    '1 апреля',
    { startsAt: '2025-04-01T16:00:00.000Z' },
  ],
  [
    'Запиши окулиста',
    { hasDate: false },
    'по субботам в 10',
    {
      startsAt: '2025-03-08T07:00:00.000Z',
      recurrence: expect.objectContaining({ weekdays: [6] }),
    },
  ],
  // It is past eight, but the doctor's evening isn't meant.
  ['Приём у врача в пятницу', {}, 'в 8', { startsAt: '2025-03-07T05:00:00.000Z' }],
  ['Завтра в 16', { field: 'title' }, 'плавание в 17', { startsAt: '2025-03-04T14:00:00.000Z' }],
])('after «%s», what was read is kept in the answer', async (text, question, answer, record) => {
  // Has to run first: the answer makes sense only while this question is open.
  expect(await demo.anna.ask(text)).toMatchObject({ type: 'clarification', payload: question });
  // The array is compared as a whole, so a second record would fail the test.
  expect((await propose(answer)).payload.records).toEqual([expect.objectContaining(record)]);
});

// Shows where one phrase is split in two. A name after the last lesson goes to both («ср 18
// Лёва»), but a name after each lesson belongs to that one and enters its title. Other words after
// a time, as in «ср 18 забрать Лизу», make a record with a title of its own.
test.each<[string, Partial<CardRecord>[]]>([
  [
    'Врач завтра в 10 и собрание в пятницу в 18',
    [
      { title: 'Врач', startsAt: '2025-03-04T07:00:00.000Z' },
      { title: 'Собрание', startsAt: '2025-03-07T15:00:00.000Z' },
    ],
  ],
  [
    'Хор по вт в 17 и по чт в 18',
    [
      { title: 'Хор', startsAt: '2025-03-04T14:00:00.000Z' },
      { title: 'Хор', startsAt: '2025-03-06T15:00:00.000Z' },
    ],
  ],
  [
    'Хор по вторникам и четвергам в 18, сб в 11',
    [
      { title: 'Хор', recurrence: expect.objectContaining({ weekdays: [2, 4] }) },
      { title: 'Хор', recurrence: expect.objectContaining({ weekdays: [6] }) },
    ],
  ],
  [
    'Хор пн 17, ср 18 Лёва',
    [
      { title: 'Хор', participantIds: ['demo-leva'] },
      { title: 'Хор', participantIds: ['demo-leva'] },
    ],
  ],
  [
    'Хор пн 17 Лёва, ср 18 Лиза',
    [
      { title: 'Хор Лёва', participantIds: ['demo-leva'] },
      { title: 'Хор Лиза', participantIds: ['demo-elizaveta'] },
    ],
  ],
  ['Хор пн 17, ср 18 забрать Лизу', [{ title: 'Хор' }, { title: 'Забрать Лизу' }]],
  ['Няня пн 17, ср 18 папа', [{ title: 'Няня', participantIds: [] }, { title: 'Папа' }]],
  [
    'Лёва: убрать игрушки за 2 звезды, Лиза: посуда за 3 звезды',
    [
      { title: 'Убрать игрушки', rewardStars: 2, participantIds: ['demo-leva'] },
      { title: 'Посуда', rewardStars: 3, participantIds: ['demo-elizaveta'] },
    ],
  ],
  ['Вт в 9 анализы чт в 11 школа', [{ title: 'Анализы' }, { title: 'Школа' }]],
  ['Врач в чт в 9 школа в пт в 11', [{ title: 'Врач' }, { title: 'Школа' }]],
])('«%s» proposes two records', async (text, records) => {
  // Only the listed fields are compared, but the number of records must be exactly two.
  expect((await propose(text)).payload.records).toMatchObject(records);
});

test('another name is meant for all lessons of a child', async () => {
  await propose('Хор пн 17, ср 18 Лёва');
  // One constant for both records: the correction has to reach the two of them, not just the
  // first.
  const participantIds = ['demo-elizaveta'];
  const { payload } = await propose('нет, Лиза');
  expect(payload.records).toMatchObject([{ participantIds }, { participantIds }]);
});

test('two hours in the answer become two records, which are no duplicates', async () => {
  await demo.anna.ask(PILLS);
  const { id, payload } = await propose('в 8 и в 21');
  expect(payload.records).toMatchObject([
    { title: 'Таблетки', startsAt: '2025-03-04T05:00:00.000Z' },
    { title: 'Таблетки', startsAt: '2025-03-04T18:00:00.000Z' },
  ]);
  // 'duplicate_found' here would mean that the evening record was taken for a twin of the morning
  // one, stored a moment before from the same card.
  expect((await demo.anna.act(id, { action: 'confirm' })).result).toBe('confirmed');
});

test('a phrase with its own day is no title, and closes the question', async () => {
  await demo.anna.ask('Завтра в 16');
  expect((await propose('Логопед в среду в 11')).payload.records).toMatchObject([
    { title: 'Логопед', startsAt: '2025-03-05T08:00:00.000Z' },
  ]);
  await demo.anna.ask('да');
  // With the question about the title still open, this word would become the title of a record. A
  // plain chat reply shows that it was closed.
  expect(await demo.anna.ask('плавание')).toMatchObject({ type: 'chat_reply' });

  // The opposite case: here the date is part of the name, so the phrase is taken as the title and
  // the record keeps «завтра в 16», 13:00 UTC on 4 March.
  await demo.anna.ask('Завтра в 16');
  expect((await propose('Подготовка к 8 марта')).payload.records).toMatchObject([
    { title: 'Подготовка к 8 марта', startsAt: '2025-03-04T13:00:00.000Z' },
  ]);
});

test.each([
  ['На кладбище с мамой в субботу утром', '2025-03-08T05:00:00.000Z'],
  ['Восьмого марта бабушке семьдесят лет, собираемся в два часа', '2025-03-08T11:00:00.000Z'],
])('another plan doesn’t answer until when a series goes on: %s', async (phrase, startsAt) => {
  // Leaves a daily series waiting for an answer, which the next phrase must not be taken for.
  await demo.anna.ask('Капли бабушке каждое утро');
  const { records } = (await propose(phrase)).payload;
  // `recurrence: null` shows that nothing of the daily series got into the new plan. «Утром» is
  // read as 8:00 and «в два часа» as 14:00 local time.
  expect(records).toMatchObject([{ startsAt, recurrence: null }]);
});

// A bare «да» doesn't name an hour, so the question is asked again. Three ways of saying no cancel
// it. The note has «не надо» inside, and must be stored instead of being read as a refusal.
test.each([
  ['да', { field: 'startsAt', retried: true }],
  ['нет', { reason: 'clarification_canceled' }],
  ['не-а', { reason: 'clarification_canceled' }],
  ['не надо', { reason: 'clarification_canceled' }],
  ['Заметка: Лёве не надо орехов', { reason: 'note_stored' }],
])('«%s», said to a question, is answered with %j', async (said, payload) => {
  // Asked anew in each row, so that a question is open whatever the row before did to its own.
  await demo.anna.ask(PILLS);
  expect((await demo.anna.ask(said)).payload).toMatchObject(payload);
});
