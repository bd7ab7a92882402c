/*
 * Follows requests for reminders from the member's words to what is stored or replied, in a demo
 * family whose current day is Monday, 3 March 2025. The tests share that one demo, so records
 * saved by earlier rows are still there in later ones, and the checks look for a matching record
 * instead of an exact list.
 */
import { expect, test } from 'vitest';
import { demoOn, MONDAY } from '../../testing/demoOn';

const demo = demoOn(MONDAY);

// An arrow separates messages sent one after the other, the second answering the first. Times are
// stored in UTC, three hours behind the spoken ones: 11 o'clock becomes 08:00Z. An offset of 0
// means a reminder at the start itself.
test.each([
  ['Напомни завтра в 11 полить фикус', 'Полить фикус', '2025-03-04T08:00:00.000Z', [0]],
  ['Напоминай каждый день в 9 пить таблетки', 'Пить таблетки', '2025-03-04T06:00:00.000Z', [0]],
  ['Напомни купить корм → завтра в 10', 'Купить корм', '2025-03-04T07:00:00.000Z', [0]],
  [
    'Поставь напоминание завтра в 10 позвонить маме',
    'Позвонить маме',
    '2025-03-04T07:00:00.000Z',
    [0],
  ],
  ['Завтра вечером напомни полить фикус', 'Полить фикус', '2025-03-04T16:00:00.000Z', [0]],
  ['Напомни телефон оплатить завтра в 12', 'Телефон оплатить', '2025-03-04T09:00:00.000Z', [0]],
  ['Разбуди меня завтра в 6', 'Разбуди меня', '2025-03-04T03:00:00.000Z', [0]],
])('«%s» is saved at once, with a timely reminder', async (said, title, startsAt, reminders) => {
  for (const one of said.split(' → ')) await demo.anna.ask(one);
  const { events } = await demo.anna.call(
    'GET /calendar/families/demo-family/events?from=2025-03-04T00:00:00.000Z&to=2025-03-05T00:00:00.000Z',
  );
  expect(events).toContainEqual(
    expect.objectContaining({ title, startsAt, reminderOffsetsMin: reminders }),
  );
});

test('«Каждый день в 9 пить таблетки» promises a reminder at nine, too', async () => {
  const { payload } = await demo.anna.ask('Каждый день в 9 пить таблетки');
  expect(payload).toMatchObject({ records: [{ reminderOffsetsMin: [0] }] });
});

test('a reminder of a record is promised only to somebody who gets it', async () => {
  const said = 'Напомни про стоматолога накануне вечером';
  const { payload } = await demo.konstantin.ask(said);
  expect(payload).toHaveProperty('text', expect.stringContaining('получит Анна'));
  expect((await demo.anna.ask(said)).payload).toMatchObject({ operation: 'REMINDER' });
});

// Although it opens with the same verb as the requests above, this must be answered and not saved.
test('«Напомни, когда утренник» is a question', async () => {
  expect((await demo.anna.ask('Напомни, когда утренник')).type).toBe('answer');
});
