/*
 * Checks the settings hub as a place to navigate from: its rows, its way back, double taps and the
 * redirect for visitors who are not signed in.
 */
import { expect, test } from '../fixtures';
import { settingsOn } from './settings';

const PLACES = [
  ['Профиль: Анна', '/profile'],
  ['Оформление', '/appearance'],
  ['Уведомления', '/settings/notifications'],
  ['Тамиро пишет первым', '/settings/proactive'],
  ['Мессенджеры', '/settings/messengers'],
  ['Приватность и данные', '/settings/privacy'],
  ['Вход и устройства', '/settings/account'],
  ['Помощь и документы', '/settings/help'],
] as const;

test('every row opens its screen, and «Назад» leads to Today', async ({ signedInPage: page }) => {
  const hub = settingsOn(page);
  await page.goto('/settings');
  for (const [row, address] of PLACES) {
    // Some people double-tap everything.
    await hub.button(row).dblclick();
    await expect(page).toHaveURL(address);
    // One step back must reach the hub. If the double tap had opened the screen twice, this would
    // land on the same screen again.
    await page.goBack();
    await expect(hub.title('Я и настройки')).toBeVisible();
  }
  await hub.back();
  await expect(page).toHaveURL('/today');
});

test('a double tap goes back once', async ({ signedInPage: page }) => {
  const hub = settingsOn(page);
  await page.goto('/today');
  await hub.button('Я и настройки').click();
  await hub.button('Уведомления').click();
  // Screens opened earlier can stay in the page while hidden, so the name alone could match more
  // than one button.
  const back = hub.button('Назад').filter({ visible: true });
  const box = await back.boundingBox();
  // Clicks a fixed point, since a locator's click would wait for the button again and could hit
  // the next screen's one.
  const tap = () => page.mouse.click((box?.x ?? 0) + 22, (box?.y ?? 0) + 22);
  await tap();
  await tap();
  // This row is on the hub. Had both taps counted, the page would be back on Today.
  await hub.button('Мессенджеры').click();
  await expect(page).toHaveURL('/settings/messengers');
});

for (const address of ['/settings', '/settings/messengers?connect=1']) {
  test(`${address} redirects signed-out visitors to the start`, async ({ page }) => {
    await page.goto(address);
    await expect(page).toHaveURL('/join');
  });
}
