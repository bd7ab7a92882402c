/*
 * Plays short conversations with the demo family and checks that an order naming no record, or not
 * saying which day, reaches what was spoken of just before. The setup messages matter as much as
 * the order, since a bare «отмени» is read against the assistant's recent replies. Results are
 * taken from the reply's payload or, where a change must be undone, from the stored lists.
 */
import { expect, test } from 'vitest';
import type { CalendarEntry } from '@/contracts/calendar';
import { demoOn, MONDAY, march } from '../../testing/demoOn';
import { editsOn, TWO_WEEKS } from '../../testing/editsOn';

const demo = demoOn(MONDAY);
const { get } = editsOn(demo);

// Where the first message is itself an order, it leaves a question open, and the answer is joined
// to what that question was about: «на пятницу» is read as «перенеси … на пятницу». With two
// questions open, the later one gets the answer.
test.each([
  ['Когда стоматолог?', 'перенеси на 15', { operation: 'RESCHEDULE', title: 'Стоматолог' }],
  ['Перенеси стоматолога', 'на пятницу', { operation: 'RESCHEDULE', title: 'Стоматолог' }],
  ['Перенеси стоматолога', 'послезавтра', { operation: 'RESCHEDULE', title: 'Стоматолог' }],
  ['Перенеси стоматолога', 'на час позже', { operation: 'RESCHEDULE', title: 'Стоматолог' }],
  [
    'Запиши окулиста → Перенеси стоматолога',
    'послезавтра',
    { operation: 'RESCHEDULE', title: 'Стоматолог' },
  ],
  ['Когда стоматолог?', 'отмени', { operation: 'CANCEL', title: 'Стоматолог' }],
  ['Когда бассейн?', 'отмени', { operation: 'CANCEL', title: 'Бассейн' }],
  ['Когда стоматолог?', 'напомни за час', { operation: 'REMINDER', title: 'Стоматолог' }],
  ['Когда стоматолог?', 'напомни за день и за час', { operation: 'REMINDER', title: 'Стоматолог' }],
  ['Когда стоматолог?', 'добавь папу', { operation: 'UPDATE', title: 'Стоматолог' }],
  ['Напомни про стоматолога', 'в 8:00', { operation: 'REMINDER', title: 'Стоматолог' }],
  ['Напомни про стоматолога', '9', { operation: 'REMINDER', title: 'Стоматолог' }],
  ['Напомни про стоматолога', 'полчаса', { operation: 'REMINDER', title: 'Стоматолог' }],
])('after «%s», «%s» refers to the same record', async (talk, order, { operation, title }) => {
  for (const said of talk.split(' → ')) await demo.anna.ask(said);
  const { payload } = await demo.anna.ask(order);
  // Arrays in toMatchObject must agree in length, so a second candidate would fail the test.
  expect(payload).toMatchObject({ operation, candidates: [{ title }] });
});

test.each([
  ['сегодня в обед', 'card'],
  // The dentist is tomorrow at ten, so this is no reminder on that day.
  ['вечером', 'card'],
  ['не надо', 'notice'],
])('«Когда напомнить?» is answered by «%s», too', async (answer, type) => {
  await demo.anna.ask('Напомни про стоматолога');
  expect(await demo.anna.ask(answer)).toMatchObject({ type });
});

test.each([
  // Only Анна is reminded of it.
  ['konstantin', 'Напомни про стоматолога'],
  // It is overdue.
  ['anna', 'Напомни про заказ'],
] as const)('%s isn’t asked «Когда напомнить?» after «%s»', async (who, said) => {
  expect(await demo[who].ask(said)).toMatchObject({ payload: { field: 'startsAt' } });
});

test.each([
  ['Напомни о собрании', 'О собрании'],
  ['Напомни к собранию', 'К собранию'],
])('after «%s» and a day of its own, the task is «%s»', async (said, title) => {
  await demo.anna.ask(said);
  const { payload } = await demo.anna.ask('в пятницу в 9');
  expect(payload).toMatchObject({ records: [{ title }] });
});

// «Не надо» closes the reminder question alone. Its notice is then the last thing said, and «в
// пятницу в 10» doesn't fit a notice, so it goes on to the question about «Окулиста».
test('«не надо», said to «Когда напомнить?», leaves an earlier question open', async () => {
  for (const said of ['Запиши окулиста', 'Напомни про стоматолога', 'не надо']) {
    await demo.anna.ask(said);
  }
  const { payload } = await demo.anna.ask('в пятницу в 10');
  expect(payload).toMatchObject({ records: [{ title: 'Окулиста' }] });
});

// When the next lesson is on another day than the listed one, the listed day is put into the
// order: «бассейн перенеси на 18» is read as «бассейн перенеси 6.03 на 18».
test.each(['отмени бассейн', 'бассейн перенеси на 18'])(
  'after «Что в четверг?», «%s» is about Thursday’s lesson',
  async (order) => {
    await demo.anna.ask('Что в четверг?');
    const { payload } = await demo.anna.ask(order);
    expect(payload).toMatchObject({ candidates: [{ startsAt: '2025-03-06T14:30:00.000Z' }] });
  },
);

// Two days are the most that «отмени всё» takes from a list; after a longer one the assistant asks
// for the day.
test('after «Что на выходных?», «отмени всё» is about both days', async () => {
  for (const said of ['Каток в субботу в 12', 'Цирк в воскресенье в 12']) {
    await demo.anna.act((await demo.anna.ask(said)).id, { action: 'confirm' });
  }
  await demo.anna.ask('Что на выходных?');
  const { payload } = await demo.anna.ask('отмени всё');
  expect(payload).toMatchObject({
    bulk: {
      items: expect.arrayContaining(
        ['Каток', 'Цирк'].map((title) => expect.objectContaining({ title })),
      ),
    },
  });
});

test.each([
  ['Утренник отменяется', march(4, '15:00'), 'верни утренник', 'Утренник'],
  // It began the day before.
  ['Отмени поездку → да', march(7, '12:00'), 'верни поездку', 'Поездка'],
])('after «%s», it is brought back at %s by «%s»', async (cancel, now, said, title) => {
  for (const one of cancel.split(' → ')) await demo.anna.ask(one);
  await demo.client.itIs(now);
  expect((await demo.anna.ask(said)).payload).toMatchObject({
    text: expect.stringMatching(`^Вернул: «${title}`),
  });
});

// The search for the last record spoken of stops at the list. Its titles differ, so no single one
// is meant, and «Утренник» further back isn't tried.
test('«отмени» after a list isn’t about what was mentioned before it', async () => {
  await demo.anna.ask('Когда утренник?');
  await demo.anna.ask('Что завтра?');
  expect(await demo.anna.ask('отмени')).toMatchObject({ type: 'chat_reply' });
});

test.each([
  ['Купить сыр', 'purchases'],
  ['Напомни завтра в 9 позвонить бабушке', `events?${TWO_WEEKS}`],
  ['Купила хлеб', 'purchases'],
])('after «%s», «отмени» undoes the change', async (said, path) => {
  // «Купила хлеб» changes no title, only boughtAt, so both go into the compared string.
  const titles = async () => {
    const [rows = []] = Object.values<CalendarEntry[]>(await get(path));
    return rows.map((row) => `${row.title} ${'boughtAt' in row && row.boughtAt}`);
  };
  const before = await titles();
  await demo.anna.ask(said);
  // Without this check, an order that changed nothing would pass as undone.
  expect(await titles()).not.toEqual(before);
  await demo.anna.ask('отмени');
  expect(await titles()).toEqual(before);
});
