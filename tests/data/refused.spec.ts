import { expect, test } from '../house';

const TOKEN = 'tamiro.session-token';

type Refused = {
  where: string;
  /** The request that the service answers with 401. */
  request: string;
  /** What makes the page send it; otherwise it is sent by itself when the page opens. */
  press?: string[];
  /** Whether the app then tells the service that it signs out. */
  tellsService?: boolean;
  says?: string;
};

const LEFT: Refused[] = [
  {
    where: 'a list',
    request: 'GET /calendar/families/*/notes',
    tellsService: true,
  },
  {
    where: 'a change',
    request: 'POST /calendar/families/*/notes',
    press: ['Добавить заметку'],
    tellsService: true,
  },
  {
    where: 'taking back a record',
    request: 'DELETE /calendar/families/*/events/*',
    press: ['Записать к окулисту', 'Отменить'],
    says: 'Не получилось отменить — запись осталась',
  },
  { where: 'listening to the chat', request: 'GET /chat/updates' },
  { where: 'a refresh of the session', request: 'GET /auth/me', press: ['Обновить сессию'] },
  { where: 'the start of the app', request: 'GET /auth/me' },
  { where: 'signing out', request: 'POST /auth/logout', press: ['Выйти'], tellsService: true },
  { where: 'signing out everywhere', request: 'POST /auth/logout-all', press: ['Выйти везде'] },
  {
    where: 'leaving the family',
    request: 'DELETE /families/members/self',
    press: ['Уйти из семьи'],
  },
];

for (const { where, request, press = [], tellsService = false, says } of LEFT) {
  test(`a dead session met by ${where} is left`, async ({ signedInPage: page, service }) => {
    const [method, path = ''] = request.split(' ');
    const refuse = () => service.spoil({ path, method, status: 401, message: 'Сессия истекла' });

    if (press.length === 0) await refuse();
    await page.goto('/data');
    if (press.length > 0) {
      await expect(page.getByTestId('notes')).toContainText('домофон');
      await refuse();
      for (const name of press) await page.getByRole('button', { name, exact: true }).click();
    }

    await expect(page.getByTestId('session')).toHaveText('anonymous');
    if (says) await expect(page.getByRole('alert')).toHaveText(says);
    expect(await page.evaluate((key) => localStorage.getItem(key), TOKEN)).toBeNull();
    expect(await service.requests('/auth/logout')).toHaveLength(tellsService ? 1 : 0);
  });
}

test('a member whose token has gone learns that the session is over', async ({
  signedInPage: page,
}) => {
  await page.goto('/data');
  await expect(page.getByTestId('session')).toHaveText('Анна');
  await page.evaluate((key) => localStorage.removeItem(key), TOKEN);
  await page.getByRole('button', { name: 'Обновить сессию' }).click();
  await expect(page.getByTestId('session')).toHaveText('anonymous');
  await expect(page.getByText('Сессия истекла, войди заново')).toBeVisible();
});

test('a refused archive says so and leaves the session alone', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/data');
  await service.spoil({ path: '/families/members/self/export/archive', status: 401 });
  await page.getByRole('button', { name: 'Скачать архив' }).click();
  await expect(page.getByText('Сессия закончилась, войди снова')).toBeVisible();
  await expect(page.getByTestId('session')).toHaveText('Анна');
});
