/*
 * Checks that the links on the help screen lead to the expected documents and contacts, and that
 * «Назад» works after a deep link.
 */
import { expect, test } from '../fixtures';

test('every document and contact opens outside the app', async ({ signedInPage: page }) => {
  // Runs before the page's own scripts. The stub opens nothing and puts the address in the title,
  // where the test can read it, even for mailto:, which loads no page.
  await page.addInitScript(() => {
    window.open = (url) => {
      document.title = String(url);
      return null;
    };
  });
  await page.goto('/settings/help');
  for (const [name, address] of [
    ['Политика обработки персональных данных', 'https://tamiro.example/privacy'],
    ['Текст согласия на обработку персональных данных', 'https://tamiro.example/consent'],
    ['Пользовательское соглашение', 'https://tamiro.example/terms'],
    ['Написать в поддержку по электронной почте', 'mailto:help@tamiro.example'],
    ['Открыть чат сообщества в Telegram', 'https://t.me/tamiro_family'],
  ] as const) {
    await page.getByRole('link', { name, exact: true }).click();
    await expect(page).toHaveTitle(address);
  }
  await expect(page.getByText('Написать нам: help@tamiro.example')).toBeVisible();
  await expect(page.getByText(/^Версия \d/)).toBeVisible();
  // After a deep link there is no screen to go back to, so «Назад» opens the settings.
  await page.getByRole('button', { name: 'Назад' }).click();
  await expect(page).toHaveURL('/settings');
});
