/*
 * Checks which refused requests end a session. Two tables list requests with the buttons that send
 * them, and meetRefusal plays each entry through on the /data page. A single 401 makes the app ask
 * GET /auth/me again, and the member stays signed in if that succeeds; if it is refused too, the
 * session ends and the token is removed. The separate tests cover a proxy's answer, a token that
 * has vanished and a refused download.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';

const TOKEN = 'tamiro.session-token';
const SAVED = 'tamiro.file:file:///cache/offline/snapshot.json';
const OVER = 'Сессия истекла, войди заново';

type Refused = {
  /**
   * Completes the test's title, so it has to be unique within its table: Playwright rejects two
   * tests with the same title in a file.
   */
  where: string;
  /** The request that the service answers with 401. */
  request: string;
  /** The buttons that send it. Without them, the page sends it when it opens. */
  press?: string[];
  /**
   * The alert's expected text. Without it, the alert isn't checked.
   */
  says?: string;
};

/**
 * The first button creates the record that the second one takes back. Its id isn't known in
 * advance, hence the last asterisk in the path.
 */
const UNDO: Refused = {
  where: 'taking back a record',
  request: 'DELETE /calendar/families/*/events/*',
  press: ['Записать к окулисту', 'Отменить'],
  says: 'Не получилось отменить — запись осталась',
};
const CHANGE: Refused = {
  where: 'a change',
  request: 'POST /calendar/families/*/notes',
  press: ['Добавить заметку'],
};

const ONLY_ONCE: Refused[] = [
  { where: 'a list', request: 'GET /calendar/families/*/notes' },
  { where: 'listening to the chat', request: 'GET /chat/updates' },
  CHANGE,
  UNDO,
];

/**
 * The spread comes first in the entries that reuse a constant, so OVER replaces the message that
 * UNDO has for a single 401. The entries without a text are those where the member leaves on
 * purpose.
 */
const LEFT: Refused[] = [
  { ...CHANGE, says: OVER },
  { ...UNDO, says: OVER },
  {
    where: 'a refresh of the session',
    request: 'GET /auth/me',
    press: ['Обновить сессию'],
    says: OVER,
  },
  { where: 'the start of the app', request: 'GET /auth/me', says: OVER },
  { where: 'signing out', request: 'POST /auth/logout', press: ['Выйти'] },
  { where: 'signing out everywhere', request: 'POST /auth/logout-all', press: ['Выйти везде'] },
  {
    where: 'leaving the family',
    request: 'DELETE /families/members/self',
    press: ['Уйти из семьи'],
  },
];

/**
 * Sets up the refusal at the right moment. A request sent on opening must be refused before the
 * page loads. One sent by a button is refused after the notes have appeared, so that the requests
 * made on opening can't use the refusal up.
 */
async function meetRefusal(
  page: Page,
  { press = [], says }: Refused,
  refuse: () => Promise<unknown>,
) {
  if (press.length === 0) await refuse();
  await page.goto('/data');
  if (press.length > 0) {
    await expect(page.getByTestId('notes')).toContainText('домофон');
    await refuse();
    // The exact match matters: «Выйти» is also the beginning of «Выйти везде».
    for (const name of press) await page.getByRole('button', { name, exact: true }).click();
  }
  if (says) await expect(page.getByRole('alert')).toHaveText(says);
}

for (const refused of ONLY_ONCE) {
  test(`a single 401 for ${refused.where} signs nobody out`, async ({
    signedInPage: page,
    service,
  }) => {
    // For example, "POST /auth/logout" becomes the method POST and the path /auth/logout. The
    // default is there for the type, as every entry has both parts.
    const [method, path = ''] = refused.request.split(' ');
    await meetRefusal(page, refused, () => service.spoil({ path, method, status: 401 }));
    // One request at the start, and a refetch after the 401.
    await expect.poll(async () => (await service.requests('/auth/me')).length).toBe(2);
    await expect(page.getByTestId('session')).toHaveText('Анна');
  });
}

for (const refused of LEFT) {
  test(`an expired session detected by ${refused.where} signs the member out`, async ({
    signedInPage: page,
    service,
  }) => {
    const [method, path = ''] = refused.request.split(' ');
    await meetRefusal(page, refused, async () => {
      await service.spoil({ path, method, status: 401 });
      // The app checks the session after a 401, and this refuses the check as well. If the request
      // is /auth/me itself, it has already been refused above.
      if (path !== '/auth/me') await service.spoil({ path: '/auth/me', status: 401 });
    });
    await expect(page.getByTestId('session')).toHaveText('anonymous');
    // The token has to go from storage too, or the next start would use it again.
    expect(await page.evaluate((key) => localStorage.getItem(key), TOKEN)).toBeNull();
  });
}

test('a proxy’s 403 page counts as offline, and signs nobody out', async ({
  signedInPage: page,
}) => {
  await page.goto('/data');
  await expect(page.getByTestId('notes')).toContainText('домофон');
  // The notes must be in the saved snapshot before the reload, because the page shows them from
  // there when it counts as offline.
  await expect
    .poll(() => page.evaluate((key) => localStorage.getItem(key), SAVED))
    .toContain('домофон');
  // A web page in place of the service's JSON. The 403 says nothing about the session, so it must
  // not end it.
  const turnAway = { status: 403, contentType: 'text/html', body: '<h1>Are you human?</h1>' };
  await page.route('**/auth/me', (route) => route.fulfill(turnAway));
  await page.reload();
  await expect(page.getByTestId('reach')).toHaveText('offline', { timeout: 10_000 });
  await expect(page.getByTestId('session')).toHaveText('Анна');
  await expect(page.getByTestId('notes')).toContainText('домофон');
});

test('a missing token signs the member out with a message', async ({ signedInPage: page }) => {
  await page.goto('/data');
  await expect(page.getByTestId('session')).toHaveText('Анна');
  // A tab gets no storage event for its own change, so the missing token is noticed at the next
  // refresh.
  await page.evaluate((key) => localStorage.removeItem(key), TOKEN);
  await page.getByRole('button', { name: 'Обновить сессию' }).click();
  await expect(page.getByTestId('session')).toHaveText('anonymous');
  await expect(page.getByRole('alert')).toHaveText(OVER);
});

test('a 401 for the archive download shows an error and signs nobody out', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/data');
  await service.spoil({ path: '/families/members/self/export/archive', status: 401 });
  await page.getByRole('button', { name: 'Скачать архив' }).click();
  await expect(page.getByText('Сессия закончилась, войди снова')).toBeVisible();
  await expect(page.getByTestId('session')).toHaveText('Анна');
});
