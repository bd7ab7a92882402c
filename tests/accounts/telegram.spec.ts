import type { Page } from '@playwright/test';
import { expect, test } from '../house';

test.use({ reducedMotion: 'reduce' });

const check = (page: Page) => page.getByRole('button', { name: 'Уже подключился? Проверить' });
const command = (page: Page) => page.getByLabel(/^Команда подключения/);
const codeOf = async (page: Page) => (await command(page).innerText()).replace('/start ', '');

async function openSheet(page: Page) {
  await page.getByRole('button', { name: /Связать/ }).click();
  await expect(command(page)).toBeVisible();
}

/** The member looks into another app and comes back. */
async function leaveAndReturn(page: Page) {
  for (const state of ['hidden', 'visible']) {
    await page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  }
}

test('the sheet finds out by itself that Telegram is linked, and closes', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/joined');
  await openSheet(page);

  await leaveAndReturn(page);
  await expect(check(page)).toHaveText('Уже подключился? Проверить');
  await expect(page.getByRole('alert')).toBeHidden();
  await check(page).click();
  await expect(page.getByRole('alert', { name: 'Привязки пока нет' })).toBeVisible();

  await service.linkTelegram(await codeOf(page));
  await leaveAndReturn(page);
  await expect(page.getByText('Готово — Telegram подключён')).toBeVisible();
  await expect(page.getByText('Готово — Telegram подключён')).toBeHidden();
  await expect(page.getByText('Связан', { exact: true })).toBeVisible();
});

test('each opening gets a code of its own; a failure is told and tried anew', async ({
  signedInPage: page,
  service,
}) => {
  const path = '/families/members/self/telegram-code';
  await page.goto('/joined');
  await service.spoil({ path, status: 503, message: 'Бот отдыхает, попробуй позже' });
  await page.getByRole('button', { name: /Связать/ }).click();
  await expect(page.getByText('Бот отдыхает, попробуй позже')).toBeVisible();
  await expect(check(page)).toBeDisabled();

  const close = () => page.getByRole('button', { name: 'Закрыть' }).last().click();
  await close();
  await openSheet(page);
  const first = await codeOf(page);
  await close();
  await expect(command(page)).toBeHidden();
  await openSheet(page);
  expect(await codeOf(page)).not.toBe(first);
  expect(await service.requests(path)).toHaveLength(3);
});
