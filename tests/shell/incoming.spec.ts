/*
 * Sends the events of a phone into the running app and checks which screen they lead to. A
 * scenario opens a page, waits until the app is there to hear the event, calls `happen`, and waits
 * for the resulting address or element before it goes on. A tap carries its target in `data.url`;
 * the snooze also names its button and its delivery.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { beReminded } from '../../service/testing/beReminded';
import { expect, test } from '../fixtures';
import { happen } from './happen';

/**
 * An event dispatched before the app listens is lost, so the scenarios wait for a tab first.
 */
const ready = (page: Page) => expect(page.getByRole('tab', { name: 'Сегодня' })).toBeVisible();

test('a tap on a notification opens its screen without mounting the tabs twice', async ({
  signedInPage: page,
}) => {
  await page.goto('/today');
  await ready(page);
  for (const [url, place] of [
    ['/lists', '/lists'],
    ['/', '/today'],
    ['/joined', '/joined'],
    ['/calendar', '/calendar'],
  ] as const) {
    await happen(page, 'notification-tap', { id: url, data: { url } });
    await expect(page).toHaveURL(place);
  }
  // Hidden elements count too, so a second set of tabs under another screen would make this 2.
  await expect(page.getByRole('tab', { name: 'Сегодня', includeHidden: true })).toHaveCount(1);
  await page.goBack();
  await expect(page).toHaveURL('/joined');
});

test('two notifications from Тамиро, tapped one after the other, open one chat', async ({
  signedInPage: page,
}) => {
  await page.goto('/today');
  await ready(page);
  for (const id of ['first', 'second']) {
    await happen(page, 'notification-tap', { id, data: { url: '/chat' } });
    await expect(page.getByTestId('chat-list').last()).toBeVisible();
  }
  // One step back must reach Today; a second chat on the stack would still show /chat.
  await page.getByRole('button', { name: 'Назад' }).click();
  await expect(page).toHaveURL('/today');
});

test('«Позже» snoozes the reminder, or reports a failure', async ({
  signedInPage: page,
  service,
}) => {
  const due = await beReminded(service.client, await service.client.signIn());
  const deliveryId = await due();
  expect(deliveryId).toBeTruthy();

  await page.goto('/calendar');
  await ready(page);
  const later = (id: string) => ({ id, button: 'later', data: { url: '/today', deliveryId } });
  // The spoiled answer meets the first tap; the second tap gets through.
  await service.spoil({ path: '/reminders/deliveries/*/action', status: 500 });
  // The wait starts before the tap, or the dialog could open unnoticed.
  const alert = page.waitForEvent('dialog');
  await happen(page, 'notification-tap', later('1'));
  const dialog = await alert;
  expect(dialog.message()).toContain('Не получилось отложить');
  await dialog.accept();

  await happen(page, 'notification-tap', later('2'));
  await expect(page).toHaveURL('/today');
  await expect.poll(due).toBeUndefined();
});

test('a text shared from another app waits for the sign-in, then opens the chat', async ({
  page,
}) => {
  await page.goto('/login');
  const email = page.getByLabel('Почта');
  await expect(email).toBeVisible();
  await happen(page, 'shared-content', { text: 'Купить хлеб' });
  await email.fill(DEMO_ACCOUNT.email);
  // The shared text must not move the page away from the sign-in.
  await expect(page).toHaveURL('/login');
  await page.getByRole('button', { name: 'Дальше' }).click();
  await page.getByLabel('Пароль', { exact: true }).fill(DEMO_ACCOUNT.password);
  await page.getByRole('button', { name: 'Войти' }).click();
  await expect(page).toHaveURL('/chat');
  await expect(page.getByText('Купить хлеб', { exact: true })).toBeVisible();
});
