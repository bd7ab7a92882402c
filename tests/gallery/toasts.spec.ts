/*
 * Checks how long toasts stay, what replaces them and how their undo behaves. The clock is
 * installed before the page loads and stopped before each test, so the page's time advances only
 * by the amounts passed to `runFor`, and limits can be tested from both sides.
 */
import { expect, type Page, test } from '@playwright/test';
import { stopTime } from '../stopTime';

/**
 * Without the exact match, «Записать» would also find «Записать навсегда», and Playwright refuses
 * to click when a locator matches two elements.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const toast = (page: Page, text: string) => page.getByRole('alert').filter({ hasText: text });

test.use({ reducedMotion: 'reduce' });
test.beforeEach(async ({ page }) => {
  await page.clock.install();
  await page.goto('/?section=toasts');
  await stopTime(page);
});

test('a new toast replaces the old one and stays for three seconds', async ({ page }) => {
  await press(page, 'Записать');
  // Just short of three seconds, so the first toast is still there to be replaced.
  await page.clock.runFor(2900);
  await press(page, 'Сохранить');
  await expect(toast(page, 'Записано')).toBeHidden();
  // A timer left over from the first toast would fire 100 ms into this run and hide the second
  // one. At its end the new toast is 2900 ms old, and 200 ms later it is past its limit.
  await page.clock.runFor(2900);
  await expect(toast(page, 'Сохранено')).toBeVisible();
  await page.clock.runFor(200);
  await expect(toast(page, 'Сохранено')).toBeHidden();
});

test('a toast stays until its undo has finished, and the undo can be pressed once', async ({
  page,
}) => {
  await press(page, 'Записать');
  await press(page, 'Отменить');
  await expect(page.getByRole('button', { name: 'Отменить' })).toBeDisabled();
  // An ordinary toast would have gone after 3000 ms. This one is still there at 3900 because its
  // undo is running, and has gone by 4100.
  await page.clock.runFor(3900);
  await expect(toast(page, 'Записано')).toBeVisible();
  await page.clock.runFor(200);
  await expect(toast(page, 'Записано')).toBeHidden();
  await expect(page.getByText('Отменено: 1')).toBeVisible();
});

test('a failed undo is reported, and the report stays long enough to be read', async ({ page }) => {
  await press(page, 'Записать навсегда');
  await press(page, 'Отменить');
  await page.clock.runFor(2000);
  await expect(toast(page, 'Не получилось отменить — запись осталась')).toBeVisible();
});

test('after a forced sign-out, only its reason is shown', async ({ page }) => {
  await press(page, 'Сменить пароль');
  await page.clock.runFor(2000);
  await expect(toast(page, 'Пароль сменили — войди заново')).toBeVisible();
  // In the first test this button shows «Сохранено». Here the reason for the sign-out must remain
  // the only alert, and a second one would make the next check fail.
  await press(page, 'Сохранить');
  await expect(page.getByRole('alert')).toHaveText('Пароль сменили — войди заново');
  await page.clock.runFor(2000);
  await expect(page.getByRole('alert')).toHaveCount(0);
});
