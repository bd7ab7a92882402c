/*
 * Checks that browser tabs agree on who is signed in. Tabs of one context share localStorage,
 * which holds the session token. The first test signs out and in through one tab and watches the
 * other follow. The next two replace the token without the tab being told, then press a button
 * that would act for the previous member.
 */
import type { Page } from '@playwright/test';
import { DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';

const TOKEN = 'tamiro.session-token';

const button = (tab: Page, name: string) => tab.getByRole('button', { name, exact: true });

test('a sign-out or sign-in in one browser tab updates the other tab', async ({
  signedInPage: first,
  context,
}) => {
  const second = await context.newPage();
  // A 401 on this poll would reveal the change before the test looks for it.
  await second.route('**/chat/updates?*', () => {});
  for (const tab of [first, second]) {
    await tab.goto('/data');
    await expect(tab.getByTestId('session')).toHaveText('Анна');
  }

  await button(first, 'Выйти').click();
  await expect(second.getByTestId('session')).toHaveText('anonymous');
  await first.getByLabel('Почта').fill(DEMO_SECOND_ACCOUNT.email);
  await first.getByLabel('Пароль').fill(DEMO_SECOND_ACCOUNT.password);
  await button(first, 'Войти').click();
  await expect(second.getByTestId('session')).toContainText('Константин');
});

for (const { press, path } of [
  { press: 'Отправить', path: '/chat/messages' },
  { press: 'Выйти', path: '/auth/logout' },
]) {
  test(`«${press}» in a tab that missed a new sign-in doesn’t sign the new member out`, async ({
    signedInPage: tab,
    service,
  }) => {
    // Signs in through the service's client, so nothing on the page knows of the new token yet.
    const token = await service.client.signIn(DEMO_SECOND_ACCOUNT);
    await tab.goto('/data');
    await tab.getByRole('textbox', { name: 'Сообщение' }).fill('Подарок Косте');
    // A tab gets no storage event for its own writes, so it misses this sign-in.
    await button(tab, press).evaluate(
      (target: HTMLElement, { key, value }) => {
        // The write and the click run in one synchronous callback, so the app gets no turn between
        // them to notice the new token.
        localStorage.setItem(key, value);
        target.click();
      },
      { key: TOKEN, value: token },
    );

    await expect(tab.getByTestId('session')).toContainText('Константин');
    // Neither the message nor the sign-out may be sent: it was meant for Anna's session, but would
    // now act in the new member's name.
    expect(await service.requests(path, 'POST')).toEqual([]);
    expect(await tab.evaluate((key) => localStorage.getItem(key), TOKEN)).toBe(token);
  });
}
