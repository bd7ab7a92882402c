import type { Page } from '@playwright/test';
import { expect, test } from '../house';

const OLEG = { email: 'oleg@example.com', password: 'три белых коня' };

const press = (tab: Page, name: string) => tab.getByRole('button', { name, exact: true }).click();

for (const { name, isAsleep } of [
  { name: 'an open tab', isAsleep: false },
  { name: 'a tab that missed the news', isAsleep: true },
]) {
  test(`${name} follows who signs in next door, and says nothing in their name`, async ({
    signedInPage: first,
    context,
    service,
  }) => {
    const family = { familyName: 'Соседи', displayName: 'Олег', consentGranted: true };
    const body = { ...OLEG, ...family, requestKey: 'the-neighbours-register' };
    await service.client.send('POST /auth/register', { body });

    const second = await context.newPage();
    // Its refusal would give the change away.
    await second.route('**/chat/updates?*', () => {});
    if (isAsleep) {
      await second.addInitScript(() =>
        addEventListener('storage', (event) => event.stopImmediatePropagation()),
      );
    }
    for (const tab of [first, second]) {
      await tab.goto('/data');
      await expect(tab.getByTestId('notes')).toContainText('домофон');
    }

    await press(first, 'Выйти');
    await expect(first.getByTestId('session')).toHaveText('anonymous');
    await first.getByLabel('Почта').fill(OLEG.email);
    await first.getByLabel('Пароль').fill(OLEG.password);
    await press(first, 'Войти');
    await expect(first.getByTestId('session')).toHaveText('Олег');

    if (isAsleep) {
      await second.getByRole('textbox', { name: 'Сообщение' }).fill('Секрет Анны');
      await press(second, 'Отправить');
    }
    await expect(second.getByTestId('session')).toHaveText('Олег');
    expect(await service.requests('/chat/messages', 'POST')).toEqual([]);
    expect(await service.requests('/auth/logout')).toHaveLength(1);

    await first.reload();
    await expect(first.getByTestId('session')).toHaveText('Олег');
  });
}
