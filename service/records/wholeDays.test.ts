/*
 * Follows whole-day events and tasks across time zones: one member writes, the reader's profile
 * moves elsewhere, and the day must stay put. The tests move the service's clock rather than wait,
 * and read the outcome through chat answers, reminders and the calendar.
 */
import type { AppReminder } from '@/contracts/appReminders';
import { demoOn } from '../testing/demoOn';

const demo = demoOn('2025-03-03T06:00:00.000Z');
const EVENTS = '/calendar/families/demo-family/events';
const BIRTHDAY = 'День рождения деда';

/** Константин writes, Анна reads: midnight there, and nine in the morning here, on 8 March. */
test.each([
  ['Asia/Vladivostok', '2025-03-07T14:00:00Z', 'Europe/Moscow', '2025-03-08T06:00:00Z'],
  ['Europe/Moscow', '2025-03-07T21:00:00Z', 'Asia/Vladivostok', '2025-03-07T23:00:00Z'],
  ['Asia/Vladivostok', '2025-03-07T14:00:00Z', 'America/New_York', '2025-03-08T14:00:00Z'],
  ['Europe/Moscow', '2025-03-07T21:00:00Z', 'Europe/Moscow', '2025-03-08T06:00:00Z'],
])('a birthday from %s (%s) is the same day in %s', async (there, startsAt, here, nine) => {
  const { anna, konstantin } = demo;
  await konstantin.call('PATCH /families/members/self', { timezone: there });
  await anna.call('PATCH /families/members/self', { timezone: here });
  const birthday = await konstantin.call(`POST ${EVENTS}`, {
    requestKey: `app-${'0'.repeat(32)}`,
    title: BIRTHDAY,
    startsAt: new Date(startsAt).toISOString(),
    allDay: true,
    participantIds: ['demo-anna', 'demo-konstantin'],
    reminderOffsetsMin: [0],
  });

  // Written down again, it is recognised.
  const { id, payload } = await anna.ask(`${BIRTHDAY} 8 марта`);
  expect(payload).toMatchObject({ records: [{ similarEvents: [{ eventId: birthday.id }] }] });
  expect((await anna.act(id, { action: 'confirm' })).result).toBe('duplicate_found');

  // Moves the service's clock, then looks for the birthday among Anna's due reminders. An offset
  // of 0 counts from nine in the reader's morning, not from the stored midnight: in the first row
  // the event starts at 14:00Z on 7 March, but Anna is reminded at 06:00Z on the 8th.
  const remindedAt = async (time: number) => {
    await demo.client.itIs(new Date(time).toISOString());
    const { reminders } = await anna.call('GET /reminders');
    return reminders.some(({ eventId }: AppReminder) => eventId === birthday.id);
  };
  expect(await remindedAt(Date.parse(nine) - 60_000)).toBe(false);
  expect(await remindedAt(Date.parse(nine))).toBe(true);
});

test('a task for the whole day isn’t overdue on that day, wherever its reader is', async () => {
  const { anna } = demo;
  await anna.act((await anna.ask('Полить фикус сегодня')).id, { action: 'confirm' });
  await anna.call('PATCH /families/members/self', { timezone: 'America/New_York' });
  // It is 13:00 on 3 March in New York. The task's midnight in Moscow, 21:00Z on 2 March, falls on
  // the day before there, so comparing bare instants would call it overdue.
  await demo.client.itIs('2025-03-03T18:00:00.000Z');
  expect(JSON.stringify((await anna.ask('Что просрочено?')).payload)).not.toMatch(/фикус/i);
});

test('a card that is confirmed after a flight keeps its day', async () => {
  const { id } = await demo.anna.ask('Экскурсия 8 марта');
  await demo.anna.call('PATCH /families/members/self', { timezone: 'America/New_York' });
  await demo.anna.act(id, { action: 'confirm' });
  const { events } = await demo.anna.call(
    `GET ${EVENTS}?from=2025-03-07T00:00:00.000Z&to=2025-03-09T00:00:00.000Z`,
  );
  // Midnight of 8 March in Moscow, where the card was written. Midnight in New York would be
  // 05:00Z on the 8th, which the requested range also covers.
  expect(events).toContainEqual(
    expect.objectContaining({
      title: 'Экскурсия',
      startsAt: '2025-03-07T21:00:00.000Z',
      timezone: 'Europe/Moscow',
    }),
  );
});
