/*
 * Opens the sheet that gives a code for linking Telegram, from `/joined`, and checks how it reacts
 * when the member comes back to the app. The sheet shows a `/start` command; the first test passes
 * its code to `service` to make the link, then returns to the app. The second test compares the
 * codes of two openings and counts the requests.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { flashOf, returnToApp } from '../joining/phones';

const check = (page: Page) => page.getByRole('button', { name: 'Уже подключено? Проверить' });
const command = (page: Page) => page.getByLabel(/^Команда подключения/);
/**
 * The labelled text is the full command, `/start ` and then the code; the service needs the code
 * alone.
 */
const codeOf = async (page: Page) => (await command(page).innerText()).replace('/start ', '');

async function openSheet(page: Page) {
  await page.getByRole('button', { name: /Связать/ }).click();
  await expect(command(page)).toBeVisible();
}

test('returning to the app detects the linked Telegram account and closes the sheet', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/joined');
  await openSheet(page);

  // Start waiting before the return, or a quick response could be missed.
  const answer = page.waitForResponse('**/auth/me');
  await returnToApp(page);
  await answer;
  await expect(check(page)).toBeEnabled();
  await expect(page.getByRole('alert')).toBeHidden();
  await check(page).click();
  await expect(page.getByRole('alert', { name: 'Привязки пока нет' })).toBeVisible();

  await service.linkTelegram(await codeOf(page));
  const success = flashOf(page, 'Готово — Telegram подключён');
  await returnToApp(page);
  await success;
  await expect(page.getByText('Подключить Telegram')).toBeHidden();
  await expect(page.getByText('Связан', { exact: true })).toBeVisible();
});

test('each opening of the sheet requests a new code, also after a failed request', async ({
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
  // One failed request and two that gave a code make three; a repeated request within one opening
  // would break this count.
  expect(await service.requests(path)).toHaveLength(3);
});
