/*
 * Checks that clock times follow the phone's time zone, both on the page and in what is sent to
 * the service. The first test changes the zone under an open page, through a browser session of
 * its own. The second keeps the phone in New York while the stored zone is Moscow.
 */
import { returnToApp } from '../joining/phones';
import { MONDAY, signInAt } from '../people';
import { EVENTS, expect, lineOn, test } from './line';

const SELF = '/families/members/self';

test('an app that stays open during a flight uses the new time zone after landing', async ({
  browser,
  service,
}) => {
  // A time zone set for the context couldn't be changed while the page is open.
  const context = await browser.newContext({ timezoneId: undefined as never });
  const page = await context.newPage();
  const phone = await context.newCDPSession(page);
  const land = (timezoneId: string) => phone.send('Emulation.setTimezoneOverride', { timezoneId });
  const time = (text: string) => page.getByText(text, { exact: true });
  const line = lineOn(page);

  await land('Europe/Moscow');
  await signInAt(page, service);
  await page.goto('/today');
  await line.open('сегодня в 17:30 бассейн');
  await line.press('Добавить');
  await line.field.waitFor({ state: 'detached' });
  await expect(time('17:30')).toBeVisible();

  await land('Asia/Dubai');
  // Five hours pass on the page's clock. Both the zone and the clock are changed before the app
  // comes back, so that it finds the new values on its return.
  await page.clock.setSystemTime(Date.parse(MONDAY) + 5 * 3600_000);
  await returnToApp(page);
  // 17:30 in Moscow is 14:30 UTC, and so 18:30 in Dubai.
  await expect(time('18:30')).toBeVisible();
  await expect
    .poll(async () => (await service.requests(SELF, 'PATCH')).map(({ body }) => body))
    .toEqual([{ timezone: 'Asia/Dubai', timezoneSource: 'device' }]);

  await line.open('сегодня в 16 экскурсия');
  await expect(line.ticket).toContainText('16:00');
  await line.press('Добавить');
  await line.field.waitFor({ state: 'detached' });
  await expect(page.getByRole('alert')).toContainText('16:00');
  await expect(time('16:00')).toBeVisible();
  // The swimming was the first POST, so the trip is the second. 16:00 in Dubai, at UTC+4, is 12:00
  // UTC; Moscow time would have given 13:00.
  const [, trip] = await service.requests(EVENTS, 'POST');
  expect(trip?.body).toMatchObject({ startsAt: '2025-03-03T12:00:00.000Z' });
});

test.describe('with a time zone that was set manually', () => {
  test.use({ timezoneId: 'America/New_York' });

  test('times are in the phone’s time zone, and an all-day record keeps its date', async ({
    page,
    line,
    service,
  }) => {
    const token = await service.client.signIn();
    // Stored before the page opens, so the app starts with two zones that differ: Moscow in the
    // profile, New York on the phone.
    const body = { timezone: 'Europe/Moscow', timezoneSource: 'manual' };
    await service.client.send(`PATCH ${SELF}`, { token, body });
    await page.goto('/calendar?day=2025-03-06');
    for (const phrase of ['6 марта в 14 экскурсия', '6 марта экзамен весь день']) {
      await line.open(phrase);
      await line.press('Добавить');
      await line.field.waitFor({ state: 'detached' });
    }
    await expect(page.getByRole('button', { name: /Экскурсия/ })).toContainText('14:00');
    await expect(page.getByRole('button', { name: /Экзамен/ })).toContainText(/весь день/i);
  });
});
