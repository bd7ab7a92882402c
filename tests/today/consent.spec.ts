/*
 * Drives the browser through a lapse of consent on the Today tab: once with the lapse in place
 * before the tab opens, and once with it happening while another tab is selected. Each lapse is
 * made directly on the service, so the page has to find it out by itself.
 */
import { expect, test } from '../fixtures';
import { ADDRESS, todayOn } from './day';

test('an expired consent can be renewed from the tab', async ({ signedInPage: page, service }) => {
  await service.lapseConsent('demo-anna');
  await page.goto(ADDRESS);
  const today = todayOn(page);
  const note = today.heading('ОБРАБОТКА СООБЩЕНИЙ ОСТАНОВЛЕНА');
  await expect(note).toBeVisible();
  await today.button('Подтвердить согласие').dblclick();
  await expect(page).toHaveURL('/settings/privacy?section=consent');
  await today.button('Дать согласие на обработку').click();
  await today.button('Дать согласие').click();
  await expect(today.button('Отозвать согласие')).toBeVisible();

  // One step back must reach the Today tab, so the double click above may add only one history
  // entry.
  await page.goBack();
  await expect(today.tasks).toBeVisible();
  await expect(note).toBeHidden();
});

test('a consent that has expired meanwhile is noticed on return to the tab', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto(ADDRESS);
  const today = todayOn(page);
  await expect(today.tasks).toBeVisible();
  await page.getByRole('tab', { name: 'Списки' }).click();
  await service.lapseConsent('demo-anna');
  await page.getByRole('tab', { name: 'Сегодня' }).click();
  await expect(today.button('Подтвердить согласие')).toBeVisible();
});
