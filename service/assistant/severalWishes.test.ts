import { expect, test } from 'vitest';
import { demoOn, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);

/** All that Тамиро says to a message, in a few words. */
async function answersTo(said: string) {
  const before = (await demo.anna.history()).length;
  await demo.anna.ask(said);
  return (await demo.anna.history()).slice(before + 1).map(({ ...entry }) => {
    if (!('payload' in entry)) throw new Error(entry.kind);
    const { payload } = entry;
    const rows = ('candidates' in payload && payload.candidates) || [];
    const records = 'records' in payload ? payload.records : [];
    const items = ('items' in payload && payload.items) || [];
    const what = [...rows, ...records, ...items].map(({ title }) => title).join(', ');
    return 'operation' in payload ? `${payload.operation} ${what}` : `${entry.type} ${what}`;
  });
}

test.each([
  ['Отмени стоматолога. Купи сметану', ['notice Сметана', 'CANCEL Стоматолог']],
  ['Купи сметану и отмени стоматолога', ['notice Сметана', 'CANCEL Стоматолог']],
  [
    'Стоматолога отменили, собрание перенесли на четверг',
    ['CANCEL Стоматолог', 'RESCHEDULE Родительское собрание'],
  ],
  ['Купила хлеб, отмени стоматолога', ['COMPLETE Хлеб', 'CANCEL Стоматолог']],
  ['Отмени стоматолога. Завтра в 12 парикмахер', ['CANCEL Стоматолог', 'card Парикмахер']],
  // These are one wish each.
  ['Тренер заболел, бассейна сегодня не будет', ['CANCEL Бассейн']],
  ['Собрания не будет, перенесли на четверг', ['RESCHEDULE Родительское собрание']],
  ['Допиши к утреннику: взять корону, купить колготки', ['UPDATE Утренник']],
])('«%s» is answered with %j', async (said, answers) => {
  expect(await answersTo(said)).toEqual(answers);
});

test('«да» confirms everything that a message has asked for', async () => {
  await demo.anna.ask('Отмени стоматолога, а собрание перенеси на четверг');
  await demo.anna.ask('да');
  const range = 'from=2025-03-04T00:00:00.000Z&to=2025-03-07T00:00:00.000Z';
  const { events } = await demo.anna.call(`GET /calendar/families/demo-family/events?${range}`);
  expect(events).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ title: 'Стоматолог', status: 'CANCELLED' }),
      expect.objectContaining({
        title: 'Родительское собрание',
        startsAt: '2025-03-06T07:30:00.000Z',
      }),
    ]),
  );
});
