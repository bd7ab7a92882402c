/*
 * Checks what becomes of a reminder after it is shown: it is answered, snoozed, changed by someone
 * else, or reported to the service. `comeDue` creates records from 12:00 on and sets the service's
 * clock to 11:30, so that their reminders are due before the app opens. Where a change must reach
 * the open screen, the page's clock is installed before the app starts and later moved by one
 * polling interval.
 */
import { expect, test } from '../fixtures';
import { askAsAnna } from '../people';
import { march } from '../records';
import { todayOn } from './day';
import { comeDue, openToday, quietMonday } from './speech';

/**
 * Moving the page's clock this far makes the app fetch its data again, without a real wait of 15
 * seconds.
 */
const POLL_MS = 15_000;

const PARCEL = { recordType: 'TASK', title: 'Забрать посылку' } as const;

test('a task done from its reminder is counted among the day’s tasks', async ({
  page,
  service,
}) => {
  const { anna } = await quietMonday(service);
  await comeDue(service, [PARCEL]);
  const tamiro = await openToday(page, anna, 11);
  await tamiro.answer('Сделано').click();
  await expect(todayOn(page).button('Дела сегодня: 1 из 1')).toBeVisible();
});

test('one «Ок» dismisses both reminders of an event', async ({ page, service }) => {
  const { anna } = await quietMonday(service);
  // For an event at 12:00 these offsets give reminders at 10:00 and 11:00. At 11:30 both are due,
  // so a single answer has two to dismiss.
  await comeDue(service, [{ title: 'Окулист', reminderOffsetsMin: [120, 60] }]);
  const tamiro = await openToday(page, anna, 11);
  const reminder = tamiro.link('Напоминаю: «Окулист».');
  await reminder.waitFor();
  await tamiro.answer('Ок').click();
  await expect(reminder).toBeHidden();
  // Asks the service itself, since a second reminder could be hidden on the screen and still be
  // pending.
  const { body } = await service.client.send('GET /reminders', anna);
  expect(JSON.stringify(body)).not.toContain('Окулист');
});

// Each row gives the word for the test's name, the method, and the body of the request. `as const`
// keeps the rows as tuples with exact types.
for (const [change, method, body] of [
  ['moved', 'PATCH', { startsAt: march(3, 15) }],
  ['deleted', 'DELETE', undefined],
] as const) {
  test(`the notice of a snoozed reminder disappears when the record is ${change}`, async ({
    page,
    service,
  }) => {
    const { anna } = await quietMonday(service);
    const [id] = await comeDue(service, [{ title: 'Окулист' }]);
    await page.clock.install();
    const tamiro = await openToday(page, anna, 11);
    await tamiro.answer('Напомнить через 30 минут').click();
    // The service's clock stands at 11:30, and 30 minutes more make 12:00.
    const note = page.getByText('Напомню в 12:00 · Окулист');
    await expect(note).toBeVisible();

    const ask = await askAsAnna(service);
    // The change goes straight to the service, so the open page learns of it only by fetching
    // again.
    await ask(`${method} /events/${id}`, body);
    await page.clock.fastForward(POLL_MS);
    await expect(note).toBeHidden();
  });
}

test('the notice of a snoozed reminder shows the record’s new name', async ({ page, service }) => {
  const { anna } = await quietMonday(service);
  const [id] = await comeDue(service, [{ title: 'Окулист' }]);
  await page.clock.install();
  const tamiro = await openToday(page, anna, 11);
  await tamiro.answer('Напомнить через 30 минут').click();
  await page.getByText('Напомню в 12:00 · Окулист').waitFor();

  const ask = await askAsAnna(service);
  await ask(`PATCH /events/${id}`, { title: 'Лор' });
  await page.clock.fastForward(POLL_MS);
  await expect(page.getByText('Напомню в 12:00 · Лор')).toBeVisible();
});

test('a connection error disappears once the connection is back', async ({ page, service }) => {
  const { anna } = await quietMonday(service);
  await comeDue(service, [PARCEL]);
  await page.clock.install();
  const tamiro = await openToday(page, anna, 11);
  // The reminder has to be on the screen before the connection is cut, or there would be nothing
  // to answer.
  await tamiro.answer('Сделано').waitFor();
  await page.context().setOffline(true);
  await tamiro.answer('Сделано').click();
  const failure = page.getByText('Нет связи с сервером, проверь интернет');
  await expect(failure).toBeVisible();
  await page.context().setOffline(false);
  await page.clock.fastForward(POLL_MS);
  await expect(failure).toBeHidden();
  // The answer didn't get through, so the member must be able to give it again.
  await expect(tamiro.answer('Сделано')).toBeEnabled();
});

test('a shown reminder is reported once, and again only if the report failed', async ({
  page,
  service,
}) => {
  const { anna } = await quietMonday(service);
  await comeDue(service, [PARCEL]);
  const report = '/reminders/deliveries/shown';
  // Spoils the first report only: the expected statuses at the end are 500 and then 200.
  await service.spoil({ path: report, status: 500 });
  // Wait for the whole response before moving the clock, or the pending request would time out.
  const answered = async (path: string) => (await page.waitForResponse(`**${path}`)).finished();

  await page.clock.install();
  // The wait begins before the app opens, because the report may be sent as soon as the reminder
  // is shown.
  const refused = answered(report);
  await openToday(page, anna, 11);
  await refused;
  const taken = answered(report);
  await page.clock.fastForward(POLL_MS);
  await taken;

  // After the second refetch, a report sent after the first would have arrived.
  for (let look = 0; look < 2; look += 1) {
    const listed = answered('/reminders');
    await page.clock.fastForward(POLL_MS);
    await listed;
  }
  const reports = await service.requests(report);
  // The exact list proves both halves: the refused report was repeated, and the accepted one
  // wasn't.
  expect(reports.map(({ status }) => status)).toEqual([500, 200]);
});

test.describe('on a phone in another time zone', () => {
  test.use({ timezoneId: 'Asia/Vladivostok' });

  test('a reminder shows the phone’s local time', async ({ page, service }) => {
    const { anna } = await quietMonday(service);
    await comeDue(service, [{ title: 'Окулист' }]);
    const tamiro = await openToday(page, anna, 11.5);
    // Vladivostok is at UTC+10, seven hours ahead of the family's time. The event at 12:00 is
    // therefore shown as 19:00, and a snooze from 11:30 to 12:00 ends at 19:00 as well.
    await expect(tamiro.says('НАПОМИНАНИЕ · 19:00')).toBeVisible();
    await tamiro.answer('Напомнить через 30 минут').click();
    await expect(page.getByText('Напомню в 19:00 · Окулист')).toBeVisible();
  });
});
