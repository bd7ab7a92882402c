import { demoOn, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);

test.each([
  ['2025-03-06T15:00:00.000Z', 'чт, 6 мар. 18:00'],
  ['2026-03-02T15:00:00.000Z', 'пн, 2 мар. 2026 18:00'],
])('somebody who gets a task for %s reads «%s»', async (startsAt, time) => {
  await demo.anna.call('POST /calendar/families/demo-family/events', {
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
