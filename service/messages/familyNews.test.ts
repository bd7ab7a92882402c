/*
 * Checks what a participant reads in the chat after somebody else has created or edited a record.
 * Anna makes the calls, and Константин's history shows the messages.
 */
import { demoOn, FAMILY, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);

// 15:00 UTC reads as 18:00 in his zone. Only the date in another year than the demo's clock names
// its year.
test.each([
  ['2025-03-06T15:00:00.000Z', 'чт, 6 мар. 18:00'],
  ['2026-03-02T15:00:00.000Z', 'пн, 2 мар. 2026 18:00'],
])('somebody who gets a task for %s reads «%s»', async (startsAt, time) => {
  await demo.anna.call(`POST ${FAMILY}/events`, {
    requestKey: `app-${'a'.repeat(32)}`,
    recordType: 'TASK',
    title: 'Продлить полис',
    startsAt,
    participantIds: ['demo-konstantin'],
  });
  const [news] = (await demo.konstantin.history()).slice(-1);
  expect(news).toMatchObject({
    payload: { blocks: [{}, { lines: [{ text: 'Продлить полис', time }] }] },
  });
});

test.each([
  [{ startsAt: '2025-03-07T15:00:00.000Z', title: 'Каток' }, ['Анна: запись перенесена']],
  [{ location: 'Парк Победы' }, ['Анна: запись изменена']],
  [{ participantIds: ['demo-leva'] }, ['Анна: запись теперь без тебя']],
  [{ description: 'Взять коньки', reminderOffsetsMin: [60] }, []],
])('after the edit %o, a participant reads %j', async (edit, news) => {
  const { id } = await demo.anna.call(`POST ${FAMILY}/events`, {
    requestKey: `app-${'a'.repeat(32)}`,
    title: 'Лыжи',
    startsAt: '2025-03-06T15:00:00.000Z',
    participantIds: ['demo-konstantin', 'demo-leva'],
  });
  // Counted after the event is filed, so that only messages about the edit are compared.
  const before = (await demo.konstantin.history()).length;
  await demo.anna.call(`PATCH ${FAMILY}/events/${id}`, edit);
  const told = (await demo.konstantin.history()).slice(before);
  // The lengths of the arrays must match too, so an empty list means that the edit sent no
  // message.
  expect(told).toMatchObject(news.map((text) => ({ payload: { blocks: [{ text }, {}] } })));
});
