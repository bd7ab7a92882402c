/*
 * Checks that the Today tab can start from data persisted on the device, and that an open screen
 * moves on at midnight. A test first opens the app with the service running and waits until the
 * records are in the snapshot. It then holds back the responses or stops the service, and reloads,
 * so that what appears can come only from the device.
 */
import type { Page } from '@playwright/test';
import { TEST_SERVICE_URL } from '../../tools/commands/builtApp';
import { EVENTS } from '../capture/line';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { signInAs, signInAt } from '../people';
import { march, plan } from '../records';
import { ADDRESS, busyMonday, todayOn } from './day';
import { chore, kidDayOn } from './kidDay';

/**
 * The localStorage key under which the browser keeps the app's snapshot.
 */
const SNAPSHOT = 'tamiro.file:file:///cache/offline/snapshot.json';

/** Opens the Today tab, and waits until its data is persisted for an offline start. */
async function visit(page: Page) {
  await page.goto(ADDRESS);
  // The records arrive in separate responses, so finding one title doesn't prove that the others
  // have been saved. Reloading too early would lose part of the day.
  for (const part of ['Стоматолог', 'Оплатить кружок', 'Молоко']) await isSaved(page, part);
}

const isSaved = (page: Page, part: string) =>
  expect.poll(() => page.evaluate((key) => localStorage.getItem(key), SNAPSHOT)).toContain(part);

/** The positions of all elements, by their names. */
const layoutOf = (page: Page) =>
  page
    .getByTestId('blocks')
    .locator('[role=button], [role=heading]')
    .evaluateAll((things) =>
      things.map((thing) => {
        const { x, y, width, height } = thing.getBoundingClientRect();
        const name = thing.ariaLabel ?? thing.textContent;
        // Rounding keeps fractions of a pixel from counting as a shift. A button at 16.2, 80,
        // sized 200 by 48, becomes its name followed by `16,80,200,48`.
        return `${name} ${[x, y, width, height].map(Math.round)}`;
      }),
    );

test('the day renders from persisted data, and the response causes no layout shift', async ({
  page,
  service,
}) => {
  await signInAt(page, service, march(3, 12));
  await busyMonday(service);
  await visit(page);
  // Requests to the service wait for this promise, so the layout measured after the reload owes
  // nothing to a response.
  const answered = Promise.withResolvers<void>();
  await page.route(`${TEST_SERVICE_URL}/**`, (route) =>
    answered.promise.then(() => route.continue()),
  );
  await page.reload();
  // «ЗАВТРА» renders right after the first frame.
  await expect.poll(() => layoutOf(page)).toHaveLength(14);
  const before = await layoutOf(page);

  // The waits are set up before the requests are released, or a quick response could be missed.
  const answers = [EVENTS, '/tasks', '/purchases'].map((part) =>
    page.waitForResponse((answer) => answer.url().includes(part) && answer.status() === 200),
  );
  answered.resolve();
  await Promise.all(answers);
  await expect(page.getByRole('progressbar')).toBeHidden();
  expect(await layoutOf(page)).toEqual(before);
});

test('the next morning, yesterday’s persisted data shows the new day offline', async ({
  page,
  service,
}) => {
  await signInAt(page, service, march(3, 21));
  await busyMonday(service);
  await visit(page);
  await service.stop();
  // Moves the date to the next morning at 8:00, so the event at 09:00 is one hour away and
  // yesterday's «ЗАВТРА» has become today.
  await page.clock.setSystemTime(march(4, 8));
  await page.reload();
  const today = todayOn(page);
  await expect(
    today.button(
      'дальше · через 1 ч: Утренник, 09:00, Елизавета, Анна, Константин Александрович, Лёва',
    ),
  ).toBeVisible();
  await expect(today.button(/^Поезд, 22:00/)).toBeVisible();
  await expect(page.getByRole('button', { name: /^Нет связи/ })).toBeVisible();
  // Checked again now that the app has noticed the lost connection: the notice must not push out
  // the persisted day.
  await expect(today.button(/^Поезд, 22:00/)).toBeVisible();
  await expect(page.getByText('Не получилось загрузить')).toBeHidden();
});

test('offline, a child sees the persisted tasks, but not the stars', async ({ page, service }) => {
  await plan(service, [chore('Полить цветы', 3)]);
  await signInAs('Лёва', page, service);
  await page.goto(ADDRESS);
  // The stars are seen online first, so their absence later is due to the lost connection.
  await expect(kidDayOn(page).pill).toBeVisible();
  await isSaved(page, 'Полить цветы');
  await service.stop();
  await page.reload();
  await expect(page.getByRole('button', { name: /^Нет связи/ })).toBeVisible();
  // A list of one pattern also demands that there is exactly one row.
  await expect(kidDayOn(page).rows).toHaveText([/Полить цветы/]);
  await expect(kidDayOn(page).pill).toBeHidden();
});

test('at midnight an open screen changes to the new day', async ({ page, service }) => {
  await page.clock.install();
  await signInAt(page, service, march(3, 23));
  await busyMonday(service);
  await page.goto(ADDRESS);
  const today = todayOn(page);
  await expect(today.heading('3 марта')).toBeVisible();
  await expect(today.heading('ЗАВТРА, ВТОРНИК')).toBeVisible();
  await expect(today.tasks).toHaveAccessibleName('Дела сегодня: 0 из 2, просрочено 3');

  // The records of the new day don't load yet.
  await holdAnswers(page, `${EVENTS}*`, 'GET');
  // An hour after 23:00 it is midnight, so the event at 09:00 is nine hours away and the next day
  // is a Wednesday.
  await page.clock.fastForward('01:00:00');
  await expect(today.heading('4 марта')).toBeVisible();
  await expect(
    today.button(
      'дальше · через 9 ч: Утренник, 09:00, Елизавета, Анна, Константин Александрович, Лёва',
    ),
  ).toBeVisible();
  await expect(today.tasks).toHaveAccessibleName('Дела сегодня: 0 из 0, просрочено 3');
  await expect(today.heading('ЗАВТРА, СРЕДА')).toBeVisible();
});
