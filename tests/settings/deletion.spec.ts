/*
 * Checks the public page about deleting an account, and the old addresses that must still work.
 * The page is opened directly, as from a link outside the app, both signed out and signed in. Each
 * way through it has to end at the account screen, and «Назад» has to lead somewhere sensible even
 * without earlier screens.
 */
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';
import { sectionTab } from '../named';
import { happen } from '../shell/happen';
import { settingsOn } from './settings';

const ADDRESS = '/delete-account';

test('signed out, the page leads through the sign-in to the deletion', async ({ page }) => {
  await page.goto(ADDRESS);
  await page.getByRole('link', { name: 'Войти и удалить' }).click();
  await page.getByRole('textbox', { name: 'Почта' }).fill(DEMO_ACCOUNT.email);
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: 'Пароль' }).fill(DEMO_ACCOUNT.password);
  await page.keyboard.press('Enter');
  // The sign-in remembers where it was headed, and opens the account screen instead of Today.
  await expect(page).toHaveURL('/settings/account');
});

test('signed in, the page leads directly to the deletion, and back', async ({
  signedInPage: page,
}) => {
  await page.goto(ADDRESS);
  const { back, title, text } = settingsOn(page);
  // The mention of the bot is plain text: tapping it must not leave the page.
  await text('В Telegram-боте Тамиро').click();
  await expect(page).toHaveURL(ADDRESS);
  await page.getByRole('link', { name: 'Перейти к удалению' }).click();
  await expect(page).toHaveURL('/settings/account');
  await back();
  await expect(title('Удаление аккаунта')).toBeVisible();
});

test('the path that the page describes exists in the app', async ({ signedInPage: page }) => {
  await page.goto(ADDRESS);
  // The dots in the pattern stand for any character, so non-breaking spaces match, too. The steps
  // below then follow the described path by its buttons.
  await expect(
    page.getByText(/^«Сегодня».+буквой.+«Вход.и.устройства».+«Удалить.аккаунт»$/),
  ).toBeVisible();
  await settingsOn(page).back();
  await page.getByRole('button', { name: 'Я и настройки' }).click();
  await page.getByRole('button', { name: 'Вход и устройства' }).click();
  await expect(page.getByRole('button', { name: 'Удалить аккаунт' })).toBeVisible();
});

test('after a deep link, «Назад» opens Today', async ({ signedInPage: page }) => {
  await page.goto(ADDRESS);
  await settingsOn(page).back();
  await expect(page).toHaveURL('/today');
});

test('old links to the lists open the same section', async ({ signedInPage: page }) => {
  // The old query chooses the section, and is then dropped from the address.
  await page.goto('/deeds?tab=purchases');
  await expect(sectionTab(page, 'Покупки')).toHaveAttribute('aria-selected', 'true');
  await expect(page).toHaveURL('/lists');
  await page.goto('/deeds');
  await expect(page).toHaveURL('/lists');
  // A notification sent earlier may still carry an old address, so a tap on it has to be
  // redirected like a link.
  await happen(page, 'notification-tap', { id: '1', data: { url: '/deeds?tab=notes' } });
  await expect(sectionTab(page, 'Заметки')).toHaveAttribute('aria-selected', 'true');
  // Hidden tabs are counted, too, so a second copy of the tab bar left behind by the redirects
  // would be found.
  await expect(page.getByRole('tab', { name: 'Сегодня', includeHidden: true })).toHaveCount(1);
});
