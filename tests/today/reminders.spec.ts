import { expect, test } from '../house';
import { march } from '../lists/chores';
import { askAsAnna } from '../lists/deeds';
import { ADDRESS, todayOn } from './day';
import { remindAtNoon } from './due';

test.use({ reducedMotion: 'reduce' });

const ACTION = '/reminders/deliveries/*/action';
const POLL_MS = 15_000;

const PARCEL = { recordType: 'TASK', title: 'Забрать посылку' } as const;

test('a task is done from its reminder, once', async ({ page, service }) => {
  await remindAtNoon(page, service, [PARCEL]);
  await page.goto(ADDRESS);
  const today = todayOn(page);
  await today.button('Сделано').dblclick();
  await expect(today.button('Дела сегодня: 1 из 1')).toBeVisible();
  await expect(today.button('Сделано')).toBeHidden();
  expect((await service.requests(ACTION)).map(({ body }) => body)).toEqual([{ action: 'done' }]);
});

test('a refusal is said, and forgotten once the answer has arrived', async ({ page, service }) => {
  await remindAtNoon(page, service, [PARCEL]);
  await service.spoil({ path: ACTION, status: 500, message: 'Сервер прилёг отдохнуть' });
  await page.goto(ADDRESS);
  const today = todayOn(page);
  const refusal = page.getByText('Сервер прилёг отдохнуть');
  await today.button('Сделано').click();
  await expect(refusal).toBeVisible();
  await today.button('Сделано').click();
  await expect(today.button('Сделано')).toBeHidden();
  await expect(refusal).toBeHidden();
});

for (const [change, route, body] of [
  ['moved', 'PATCH', { startsAt: march(3, 15) }],
  ['deleted', 'DELETE', undefined],
] as const) {
  test(`a promise to remind is taken back when the record is ${change}`, async ({
    page,
    service,
  }) => {
    const [id] = await remindAtNoon(page, service, [{ title: 'Стоматолог' }]);
    await page.goto(ADDRESS);
    const note = page.getByText('Напомню в 12:30 · Стоматолог');
    await todayOn(page).button('Напомнить через 30 минут').click();
    await expect(note).toBeVisible();

    const ask = await askAsAnna(service);
    await ask(`${route} /events/${id}`, body);
    // Time passes by itself here: a jump would look like a lost connection, after which everything
    // is asked for anew.
    await expect(note).toBeHidden({ timeout: 2 * POLL_MS });
  });
}

test('the service hears what was shown once, and again only if it did not', async ({
  page,
  service,
}) => {
  const shown = async () =>
    (await service.requests('/reminders/deliveries/shown')).map(({ status }) => status);
  await remindAtNoon(page, service, [PARCEL]);
  await service.spoil({ path: '/reminders/deliveries/shown', status: 500 });
  await page.goto(ADDRESS);
  await expect.poll(shown).toEqual([500]);
  await page.clock.fastForward(POLL_MS);
  await expect.poll(shown).toEqual([500, 200]);

  // By the second look, a report that followed the first has arrived.
  for (let look = 0; look < 2; look += 1) {
    const before = (await service.requests('/reminders')).length;
    await page.clock.fastForward(POLL_MS);
    await expect
      .poll(async () => (await service.requests('/reminders')).length)
      .toBeGreaterThan(before);
  }
  expect(await shown()).toEqual([500, 200]);
});
