/*
 * Walks a newcomer from the join link through the welcome screen to «Сегодня». The first test
 * returns to the app twice, before and after Telegram is linked at the service, and the link has
 * to show without a press on the check button. The second taps the welcome's button as early as it
 * can.
 */
import { expect, test } from '../fixtures';
import { flashOf, returnToApp } from './phones';

test('a newcomer picks a free colour and links Telegram, which shows by itself', async ({
  page,
  service,
}) => {
  await page.goto('/join?code=LEVA22');
  await page.getByRole('button', { name: 'Войти' }).click();
  await expect(page).toHaveURL('/joined');

  await expect(page.getByRole('radio', { name: 'Цвет занят: Анна' })).toBeDisabled();
  await page.getByRole('radio', { name: 'Цвет 9' }).click();
  await expect(page.getByRole('radio', { name: 'Цвет 9' })).toBeChecked();

  await page.getByRole('button', { name: 'Тамиро в Telegram: Связать' }).click();
  const command = page.getByLabel(/^Команда подключения/);
  const code = (await command.textContent())?.replace('/start', '').trim() ?? '';
  // Made before the return that triggers it, as `success` is below, or a quick answer could be
  // missed.
  const answer = page.waitForResponse('**/auth/me');
  await returnToApp(page);
  await answer;
  await expect(page.getByRole('button', { name: 'Уже подключено? Проверить' })).toBeEnabled();
  await service.linkTelegram(code);
  const success = flashOf(page, 'Готово — Telegram подключён');
  await returnToApp(page);
  await success;
  await expect(page.getByText('Подключить Telegram')).toBeHidden();
  await expect(page.getByRole('button', { name: 'Тамиро в Telegram: Связан' })).toBeDisabled();

  await page.getByRole('button', { name: 'Посмотреть «Сегодня»' }).click();
  await expect(page).toHaveURL('/today');
});

test('a tap made while joining doesn’t skip the welcome', async ({ page }) => {
  await page.goto('/join?code=LEVA22');
  // Not by a tap: a second one within 0.8 s is ignored on any screen.
  await page.getByRole('button', { name: 'Войти' }).press('Enter');
  await expect(page).toHaveURL('/joined');
  const today = page.getByRole('button', { name: 'Посмотреть «Сегодня»' });
  await today.click({ force: true });
  // Needs the button to be there still: had the forced tap, which skips Playwright's checks, led
  // on to /today, this click would time out.
  await today.click();
  await expect(page).toHaveURL('/today');
});
