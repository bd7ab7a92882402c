/*
 * Puts questions to the assistant on behalf of a demo family and compares the titles or the text
 * that come back. The expected values count on each test starting from the same records and the
 * same Thursday morning: what one test adds to 5 March, or a clock moved to 9 March, must not show
 * in the next. Within a test the questions form one conversation, so their order matters.
 */
import type { Conversation } from '../../testing/conversation';
import { demoOn, FAMILY } from '../../testing/demoOn';

/** A Thursday, 8:00 in Moscow. */
const demo = demoOn('2027-03-04T05:00:00.000Z');

/** The titles in the answer, or its text. */
async function answerTo(question: string, asker: Conversation = demo.anna) {
  // An array means a calendar answer, a sentence means a text reply, and a bare type such as
  // «card» means anything else. For a question about free time only the plans in the way are
  // compared, not the free slots.
  const { type, payload } = await asker.ask(question);
  if (type === 'answer') return payload.events.map(({ title }) => title);
  return type === 'chat_reply' ? payload.text : type;
}

/**
 * The key holds the first 16 bytes of the title, and a Cyrillic letter takes two: «Шахматы» gives
 * 28 hex digits and four zeros. Titles added in one test must differ within those bytes to get
 * different keys.
 */
const add = (
  title: string,
  startsAt: string,
  participantIds: string[] = [],
  recordType = 'EVENT',
) =>
  demo.anna.call(`POST ${FAMILY}/events`, {
    recordType,
    requestKey: `app-${Buffer.from(title).toString('hex').padEnd(32, '0').slice(0, 32)}`,
    title,
    startsAt,
    participantIds,
  });

/**
 * Everything on 5 March, earliest first. The first is Anna's and the second Konstantin's, which
 * lets the cases tell whose plans were picked.
 */
const TOMORROW = ['Стоматолог', 'Родительское собрание'];
const WHICH_DAYS = expect.stringContaining('о каких днях');

// The order of titles counts, and an empty list is an answer without records, not a refusal.
// «Когда забрать заказ?» finds a task of 3 March, already past, because a search without days lets
// overdue tasks through.
test.each([
  [
    'Что до субботы?',
    ['Оплатить кружок', 'Сделать уроки', 'Бассейн', ...TOMORROW, 'Подарок Косте'],
  ],
  ['Кто завтра забирает Лёву?', TOMORROW],
  ['Планы завтра', TOMORROW],
  ['Дела на завтра', TOMORROW],
  ['Планы Кости на завтра', ['Родительское собрание']],
  ['Напомни, что у нас завтра', TOMORROW],
  ['Напомни, что завтра у папы', ['Родительское собрание']],
  ['Задачи на сегодня', ['Оплатить кружок', 'Сделать уроки']],
  ['Что сегодня должен сделать Лёва?', ['Сделать уроки', 'Бассейн']],
  ['Завтра куда идём', TOMORROW],
  ['Завтра че', TOMORROW],
  ['Подскажите, пожалуйста, когда утренник', ['Утренник']],
  ['Хотела узнать, что завтра у папы', ['Родительское собрание']],
  ['С кем Лиза идёт на утренник?', ['Утренник']],
  ['Когда дети идут на утренник?', ['Утренник']],
  ['Кто поливает цветы?', 'Полить цветы — без срока'],
  ['Че купить', expect.stringMatching(/^Купить: Молоко/)],
  ['Когда врач?', ['Стоматолог']],
  ['Когда забрать заказ?', ['Забрать заказ из пункта выдачи']],
  ['У Лизы какие задачи', 'Полить цветы'],
  ['Кто свободен завтра? Надо Лизу забрать', TOMORROW],
  ['С 9 по 15 марта Лиза свободна?', ['Утренник']],
  ['Стоматолога отменили или нет', ['Стоматолог']],
  ['Кружок оплатили или нет', 'Ещё не сделано: Оплатить кружок — чт, 4 мар.'],
  // The family also remembers something about the pool.
  ['А когда бассейн', expect.arrayContaining(['Бассейн'])],
  ['Надо перенести стоматолога', 'На когда перенести «Стоматолог»?'],
  ['Во сколько завтра танцы?', expect.stringContaining('не нашёл. Вот что записано')],
  ['Что у Лизы завтра?', 'Елизавета: 5 марта записей нет.'],
  ['Что на каникулах?', WHICH_DAYS],
  ['Свободна ли я летом?', WHICH_DAYS],
  ['Молоко есть в списке?', 'Надо купить: Молоко 2 л.'],
  ['Сыр купили?', 'Уже куплено: Сыр 300 г.'],
  ['Что уже купили?', 'Уже куплено: Сыр 300 г.'],
  ['Кефир есть в списке?', 'В списке покупок этого нет.'],
  ['Ты купил билеты?', []],
  ['Кружок оплатили?', 'Ещё не сделано: Оплатить кружок — чт, 4 мар.'],
  ['Лёва убрал комнату?', 'Ждёт проверки: Убрать комнату'],
  ['Какие задачи у Лёвы?', expect.stringContaining('Убрать комнату, ждёт проверки')],
  ['Какие дела просрочены?', 'Забрать заказ из пункта выдачи — ср, 3 мар.'],
  ['Что уже сделано?', 'Сделано: Поменять лампочку в коридоре.'],
  ['Сколько дней до 8 марта?', 'Осталось 4 дня.'],
])('«%s» is answered with %j', async (question, expected) => {
  expect(await answerTo(question)).toEqual(expected);
});

test('«Планы на субботу обсудить» is still a record', async () => {
  expect(await answerTo('Планы на субботу обсудить')).toBe('card');
});

test('«Кто забирает Лёву?» finds who fetches all the children', async () => {
  await add('Забрать детей из школы', '2027-03-05T12:00:00Z', ['demo-konstantin']);
  await add('Шахматы', '2027-03-05T13:00:00Z', ['demo-leva']);
  // Chess is there because Lyova takes part, the fetching because its title fits the question. In
  // the table above the same question gets all of tomorrow's records, since none of them is about
  // him.
  expect(await answerTo('Кто завтра забирает Лёву?')).toEqual([
    'Забрать детей из школы',
    'Шахматы',
  ]);
});

test('«Ты купил билеты?» is about the task, not about the shopping list', async () => {
  await add('Купить билеты', '2027-03-06T09:00:00Z', [], 'TASK');
  // 09:00 UTC is 12:00 in Moscow. The task lies beyond tomorrow, so it is found as the first match
  // and not as today's turn.
  expect(await answerTo('Ты купил билеты?')).toBe(
    'Ещё не сделано: Купить билеты — сб, 6 мар. 12:00',
  );
});

test('a morning begins before the hours in which free time is offered', async () => {
  // 7:30 in Moscow: inside the morning, which starts at 0, but before 9, when free time begins to
  // be offered.
  await add('Анализы', '2027-03-09T04:30:00Z');
  expect(await answerTo('Что во вторник утром?')).toEqual(['Анализы']);
});

test('late in the evening, no day is called full because no free time is left to offer', async () => {
  // 22:00 in Moscow, past the last hour offered, 21, so hoursIn returns nothing and lookUp goes on
  // to list the records.
  await demo.client.itIs('2027-03-09T19:00:00Z');
  const { payload } = await demo.anna.ask('Свободно сегодня?');
  expect(payload).toMatchObject({ kind: 'LIST' });
});

test.each([
  ['Что завтра у папы?', 'а у меня?', ['Стоматолог']],
  ['Что завтра у детей?', 'а у папы?', ['Родительское собрание']],
  ['Когда утренник?', 'во сколько?', ['Утренник']],
  ['Что завтра?', 'где это?', TOMORROW],
  ['Что сегодня у папы?', 'а потом?', expect.arrayContaining(['Родительское собрание'])],
  ['Какие задачи у папы?', 'а у Лизы?', 'Полить цветы'],
])('«%s» is followed by «%s»', async (first, next, expected) => {
  // The first answer isn't checked; it only gives the second question something to refer to.
  await demo.anna.ask(first);
  expect(await answerTo(next)).toEqual(expected);
});

test('«я» asks for one’s own free time, and «а у папы?» the last question again', async () => {
  // Each question here leans on the one before: «а Костя?» changes the person and keeps the day,
  // «а в субботу?» changes the day. «Что завтра?» starts afresh, for the whole family.
  expect(await answerTo('Свободна ли я завтра?')).toEqual(['Стоматолог']);
  expect(await answerTo('а Костя?')).toEqual(['Родительское собрание']);
  expect(await answerTo('а в субботу?')).toEqual([]);
  expect(await answerTo('Что завтра?')).toEqual(TOMORROW);
  expect(await answerTo('а у папы?')).toEqual(['Родительское собрание']);
  expect(await answerTo('а сегодня?')).toEqual(['Оплатить кружок']);
  expect(await answerTo('нет, завтра')).toEqual(['Родительское собрание']);
  // Opens like a follow-up but brings a matter of its own, so it must become a record.
  expect(await answerTo('а в субботу у Лизы день рождения')).toBe('card');
});

test.each(['Саша завтра свободен?', 'Что завтра у Саши?', 'Что у бабушки завтра?'])(
  '«%s» names nobody here, so the answer isn’t said to be theirs',
  async (question) => {
    // Without this reply, plans of the whole family would pass for those of the person named.
    expect(await answerTo(question)).toContain('Не понял, о ком речь');
  },
);

test('«Какой день свободен?» and «Кто завтра у врача?» are about the family', async () => {
  expect(await answerTo('Какой день свободен?')).toContain('Стоматолог');
  // «У врача» is worded like «у Саши»; the «кто» keeps the doctor from being taken for a stranger.
  expect(await answerTo('Кто завтра у врача?')).toEqual(TOMORROW);
});

test('days that are named after «о каких днях речь?» answer the question', async () => {
  expect(await answerTo('Свободна ли я на каникулах?')).toEqual(WHICH_DAYS);
  // Only Anna's record comes back, not both of that day, so the bare date still carries the «я» of
  // the question before it.
  expect(await answerTo('5 марта')).toEqual(['Стоматолог']);
});

test('a list that is too long for a reply says how many purchases it leaves out', async () => {
  const items = Array.from({ length: 20 }, (_, at) => ({ title: `Тетрадь в клетку № ${at}` }));
  await demo.anna.call(`POST ${FAMILY}/purchases/batch`, { items });
  // The number of a whole title must stand right before «и ещё», so the list is cut between
  // purchases and not inside one.
  expect(await answerTo('Что купить?')).toMatch(/№ \d+ и ещё \d+\.$/);
});
