/*
 * Tests ticking purchases off, mostly under bad conditions: no connection, late or reordered
 * answers, failures and double taps. A tick shows at once, before the service answers, so the
 * tests hold or fail its PATCH and check that the row, the counter and the message end up right.
 * Where the time between two taps matters, the page's clock is installed before the page opens and
 * stopped before the first tap.
 */
import type { Page, Route } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { returnToApp } from '../joining/phones';
import { sectionTab } from '../named';
import { stopTime } from '../stopTime';
import { ADDRESS, goods, listed, PURCHASES, shopOn, stock } from './shop';

/**
 * Takes all PATCH requests and keeps those whose path begins with the list's address, so changes
 * to any purchase are included.
 */
const changesOf = async (service: FamilyService) =>
  (await service.requests('', 'PATCH'))
    .filter(({ path }) => path.startsWith(PURCHASES))
    .map(({ body }) => body);

/**
 * Waits until the stored copy of the data contains the text. While there is no copy yet the result
 * is undefined, and the wait goes on.
 */
const isSaved = (page: Page, text: string) =>
  page.waitForFunction(
    (wanted) => localStorage['tamiro.file:file:///cache/offline/snapshot.json']?.includes(wanted),
    text,
  );

test('shopping mode survives a change of tab, and the list survives an offline reload', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  await page.goto(ADDRESS);
  await shop.toggle.click();
  await sectionTab(page, 'Задачи').click();
  await page.getByRole('tab', { name: 'Семья' }).click();
  await page.getByRole('tab', { name: 'Списки' }).click();
  await sectionTab(page, 'Покупки').click();
  await expect(shop.toggle).toBeChecked();

  // A press of 900 ms opens the editor instead of ticking the purchase.
  await shop.largeRow('Хлеб').click({ delay: 900 });
  await expect(page.getByLabel('Что купить')).toHaveValue('Хлеб');
  await shop.button('Сохранить').click();
  await expect(shop.sheet).toBeHidden();
  // Neither the long press nor saving an unchanged sheet may send anything.
  expect(await changesOf(service)).toEqual([]);

  await shop.largeRow('Молоко').click();
  await expect(shop.chip('Молоко 2 л')).toBeVisible();
  // The text ends with the opening quote of a value, so a null in boughtAt doesn't match. The tick
  // must be stored before the service stops, or the reload would have nothing to show.
  await isSaved(page, '"title":"Молоко","details":"2 л","boughtAt":"');
  await service.stop();
  await page.reload();
  await sectionTab(page, 'Покупки').click();
  await expect(shop.chip('Молоко 2 л')).toBeVisible();
  // The list comes back after a reload, but shopping mode doesn't.
  await expect(shop.toggle).not.toBeChecked();

  await shop.box('Хлеб').click();
  const note = page.getByRole('alert', { name: 'Нет связи с сервером' });
  await expect(note).toBeVisible();
  // A tick that can't be sent is taken back, and the message says why.
  await expect(shop.box('Хлеб')).not.toBeChecked();
  await note.click();
  await expect(note).toBeHidden();

  await shop.box('Хлеб').click();
  await expect(note).toBeVisible();
  await service.start();
  // The second message isn't clicked away: it must go by itself once the service is back and the
  // app is opened again.
  await returnToApp(page);
  await expect(note).toBeHidden();
});

test('ten quick ticks stay right when responses arrive in reverse and one fails', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  const ten = goods(10);
  // The eleventh purchase is never ticked, so it shows whether the failure affects a row that
  // nobody touched.
  await stock(service, goods(11));
  await page.setViewportSize({ width: 390, height: 1200 });
  const waiting: Route[] = [];
  // Keeps each request unanswered in the order of the ticks, for the loop below to let go.
  await page.route(`**${PURCHASES}/*`, (route) => void waiting.push(route));
  await page.goto(ADDRESS);
  await shop.toggle.click();
  for (const title of ten) {
    await shop.largeRow(title).click();
    await expect(shop.box(title)).toBeChecked();
  }

  // All ten ticks are counted before a single answer: 11 - 10 = 1.
  await expect(sectionTab(page, 'Покупки')).toHaveText('Покупки · 1');

  await expect.poll(() => waiting.length).toBe(10);
  for (const [place, route] of [...waiting.entries()].reverse()) {
    // Place 3 is the fourth tick, «Товар 4». The fault is set just before its request goes on, so
    // it hits no other.
    if (place === 3) await service.spoil({ path: `${PURCHASES}/*`, status: 500, message: 'Сбой' });
    await route.continue();
    // Waits for this answer before the next request goes on, which makes the reverse order
    // certain.
    await route.request().response();
  }

  // Playwright may scroll to a row that it clicks, and ticked rows leave only at the top.
  await page.mouse.wheel(0, -1000);
  await expect(page.getByRole('alert', { name: 'Сбой' })).toBeVisible();
  // Nine ticked rows have left, and the failed one and the untouched one remain.
  await expect(page.getByRole('checkbox')).toHaveCount(2);
  await expect(shop.box('Товар 4')).not.toBeChecked();
  await expect(shop.box('Товар 11')).not.toBeChecked();
  await expect(page.getByText('КУПЛЕНО · 9')).toBeVisible();
  await expect(sectionTab(page, 'Покупки')).toHaveText('Покупки · 2');
  const left = (await listed(service)).filter(({ boughtAt }) => !boughtAt);
  expect(left.map(({ title }) => title)).toEqual(['Товар 4', 'Товар 11']);
});

test('«Очистить» waits for the last ticks, and then clears these, too', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  await stock(service, ['Хлеб', 'Молоко', 'Сыр']);
  const release = await holdAnswers(page, `${PURCHASES}/*`, 'PATCH');
  await page.goto(ADDRESS);
  await shop.box('Хлеб').click();
  await shop.box('Молоко').click();
  await shop.button('Очистить купленное').click();
  await shop.button('Точно очистить купленное').click();
  // Only PATCH is held, so a deletion could get through. The button is still here because clearing
  // waits for the two ticks.
  await expect(shop.button('Очистить купленное')).toBeVisible();
  release();
  await expect(shop.button('Очистить купленное')).toBeHidden();
  // Both ticks were pending when clearing was confirmed, and both purchases must be gone.
  await expect.poll(async () => (await listed(service)).map(({ title }) => title)).toEqual(['Сыр']);
});

test('a pending tick survives a change of section, and its failure is shown on any tab', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  const waiting: Route[] = [];
  await page.route(`**${PURCHASES}/*`, (route) => void waiting.push(route));
  await service.spoil({ path: `${PURCHASES}/*`, status: 500, message: 'Сбой', times: null });
  await page.goto(ADDRESS);
  await shop.box('Молоко').click();
  await sectionTab(page, 'Заметки').click();
  await sectionTab(page, 'Покупки').click();
  // The section was left and opened again with no answer yet, and the tick is still shown.
  await expect(shop.box('Молоко')).toBeChecked();
  await waiting[0]?.continue();
  await expect(page.getByText('Отметка «Молоко» не сохранилась. Сбой')).toBeVisible();
  await expect(shop.box('Молоко')).not.toBeChecked();

  await shop.box('Хлеб').click();
  await page.getByRole('tab', { name: 'Семья' }).click();
  await expect(page).toHaveURL('/family');
  // The failure arrives while another tab is open, so the message can't depend on the shopping
  // list being on the screen.
  await waiting[1]?.continue();
  await expect(page.getByText('Отметка «Хлеб» не сохранилась. Сбой')).toBeVisible();
});

test('a double tap ticks only one purchase, even if the service responds between the taps', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  await page.clock.install();
  await page.goto(ADDRESS);
  await shop.toggle.click();
  // Puts the pointer on the row while time still runs, since the taps below don't move it.
  await shop.largeRow('Молоко').hover();
  await stopTime(page);
  // Presses at the same point whatever is there by then, like a finger. A click on a locator would
  // follow the row.
  const tap = async () => {
    await page.mouse.down();
    await page.mouse.up();
  };

  // This pattern matches the list's address and not the tick's own, so the second tap comes after
  // the list was loaded again.
  const answered = page.waitForResponse(`**${PURCHASES}`);
  await tap();
  await answered;
  await page.clock.runFor(300);
  await tap();
  await page.clock.resume();

  await expect(shop.chip('Молоко 2 л')).toBeVisible();
  // The second tap, 300 ms after that, must not tick the purchase that might have moved under the
  // finger.
  await expect(shop.box('Хлеб')).not.toBeChecked();
  await expect.poll(() => changesOf(service)).toEqual([{ bought: true }]);
});

test('a second tap on a purchase that is still there, a moment later, unticks it', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  await page.clock.install();
  await page.goto(ADDRESS);
  await shop.box('Хлеб').hover();
  await stopTime(page);
  const isBought = async () =>
    Boolean((await listed(service)).find(({ title }) => title === 'Хлеб')?.boughtAt);

  await shop.box('Хлеб').click();
  await expect(shop.box('Хлеб')).toBeChecked();
  await expect(shop.button('Очистить купленное')).toBeVisible();
  // The first tick is saved before the second tap, so unticking has to send a change of its own.
  await expect.poll(isBought).toBe(true);
  // After 900 ms the tap is a new decision, unlike the one after 300 ms in the test above.
  await page.clock.runFor(900);
  await shop.box('Хлеб').click();
  await expect(shop.box('Хлеб')).not.toBeChecked();
  await expect.poll(isBought).toBe(false);
  await page.clock.resume();
  // Checked again with the clock running, as delayed work must not bring the tick back.
  await expect(shop.box('Хлеб')).not.toBeChecked();
});

test('a failure shown after quick taps isn’t cleared by the next tick', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  await service.spoil({ path: `${PURCHASES}/*`, status: 500, message: 'Сбой' });
  await page.clock.install();
  await page.goto(ADDRESS);
  await shop.toggle.click();
  await shop.largeRow('Молоко').hover();
  await stopTime(page);

  // The list is loaded again after the refusal, so by the next tick the failure is already known
  // to the page.
  const refused = page.waitForResponse(`**${PURCHASES}`);
  // Sends the event straight to the element, without the checks before a normal click, as the
  // page's time stands still.
  await shop.largeRow('Молоко').dispatchEvent('click');
  await refused;
  await shop.largeRow('Хлеб').dispatchEvent('click');
  await page.clock.resume();

  await expect(shop.chip('Хлеб')).toBeVisible();
  // The successful tick in between must leave the earlier message in place.
  await expect(page.getByRole('alert', { name: 'Сбой' })).toBeVisible();
});

test('a tick that fails right before the connection is back isn’t lost without a message', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  await page.goto(ADDRESS);
  await expect(shop.box('Хлеб')).toBeVisible();
  await service.stop();
  await shop.box('Хлеб').click();
  await expect(page.getByText('Нет связи ·')).toBeVisible();
  await service.start();
  // This tick succeeds and shows that the connection is back. That must not wipe out the message
  // about «Хлеб», whose tick was lost.
  await shop.box('Молоко').click();
  await expect(shop.chip('Молоко 2 л')).toBeVisible();
  await expect(page.getByRole('alert', { name: 'Нет связи с сервером' })).toBeVisible();
  await expect(shop.box('Хлеб')).not.toBeChecked();
});
