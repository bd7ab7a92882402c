/*
 * Types a text, ends the session on the service and signs in again to find the text in place. It
 * runs once for each entry of `PLACES`. The page takes no part in the logout, so a visibility
 * event has to make the app ask.
 */
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';
import { happen } from './happen';

test.use({ reducedMotion: 'reduce' });

const PLACES = [
  ['the chat', '/chat', 'Сообщение для Тамиро'],
  ['a new note', '/compose?mode=note', 'Текст заметки'],
] as const;

for (const [where, url, name] of PLACES) {
  test(`unsaved text in ${where} is kept for its author when the session expires`, async ({
    signedInPage: page,
    service,
  }) => {
    const field = page.getByRole('textbox', { name });
    await page.goto('/today');
    await page.getByRole('tablist').waitFor();
    await happen(page, 'notification-tap', { id: '1', data: { url } });
    await field.fill('Купить хлеб');

    const token = await page.evaluate(() => localStorage.getItem('tamiro.session-token') ?? '');
    // Ends the session behind the page's back: the token in its storage stays, but no longer
    // counts.
    await service.client.send('POST /auth/logout-all', { token });
    // Back in the foreground, the app refetches the signed-in member.
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await expect(page.getByText('Сессия истекла, войди заново')).toBeVisible();
    await expect(page).toHaveURL('/join');

    await page.getByRole('button', { name: 'Войти' }).click();
    await page.getByRole('textbox', { name: 'Почта' }).fill(DEMO_ACCOUNT.email);
    await page.keyboard.press('Enter');
    await page.getByRole('textbox', { name: 'Пароль' }).fill(DEMO_ACCOUNT.password);
    await page.keyboard.press('Enter');
    await page.getByRole('tablist').waitFor();
    await happen(page, 'notification-tap', { id: '2', data: { url } });
    // The locator looks the field up anew, so this is the one mounted after the sign-in.
    await expect(field).toHaveValue('Купить хлеб');
  });
}
