/*
 * Checks that a rendering error stays within its tab, screen, chat entry or overlay.
 * `breakWhatSays` rewrites the app's scripts as they load, so that a component with the given
 * words throws, and `mend` turns that off before a retry. The scripts must be intercepted before
 * the page is opened.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';

// The app may still be loading a script when a scenario ends.
test.afterEach(({ page }) => page.unrouteAll({ behavior: 'ignoreErrors' }));

const SAYS_SO = 'Не получилось показать';

/** The component with these words throws while rendering, until the page has `isMended`. */
async function breakWhatSays(page: Page, words: string) {
  const written = words.replace(
    /[^ -~]/g,
    (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );
  await page.route('**/*.js', async (route) => {
    const response = await route.fetch();
    let body = await response.text();
    for (const text of [`"${written}"`, `'${written}'`]) {
      // `failToDraw` isn't defined, so evaluating the expression throws. Only a literal that
      // consists of exactly these words is replaced, and the parentheses keep the code around it
      // valid.
      body = body.replaceAll(text, `(globalThis.isMended?${text}:failToDraw())`);
    }
    await route.fulfill({ response, body });
  });
}

/**
 * The flag lives in the current document, so a new page load would break the component again.
 */
const mend = (page: Page) => page.evaluate(() => Object.assign(globalThis, { isMended: true }));

test('a tab that fails to render shows an error with a retry, and the other tabs work', async ({
  signedInPage: page,
}) => {
  await breakWhatSays(page, 'Новая задача');
  await page.goto('/lists');
  const again = page.getByRole('button', { name: 'Повторить' });
  await expect(page.getByText(SAYS_SO)).toBeVisible();
  await page.getByRole('tab', { name: 'Календарь' }).click();
  await expect(page.getByRole('radio', { name: 'Вся семья' })).toBeVisible();
  // The error belongs to its own tab and must be gone from view here, but still be there on
  // return.
  await expect(again).toBeHidden();
  await page.getByRole('tab', { name: 'Списки' }).click();
  await mend(page);
  await again.click();
  await expect(page.getByRole('button', { name: 'Новая задача' })).toBeVisible();
});

test('a screen that fails to render shows an error, and «Назад» leads to the tabs', async ({
  signedInPage: page,
}) => {
  await breakWhatSays(page, 'Повторять без ответа');
  await page.goto('/settings/notifications');
  await expect(page.getByText(SAYS_SO)).toBeVisible();
  // The screen was opened directly, with no earlier one in the app to return to, so «Назад» has to
  // lead to the tabs.
  await page.getByRole('button', { name: 'Назад' }).click();
  await expect(page).toHaveURL('/today');
  await expect(page.getByRole('tab', { name: 'Сегодня' })).toBeVisible();
});

test('a chat entry that fails to render shows an error in its place only', async ({
  signedInPage: page,
  service,
}) => {
  await breakWhatSays(page, 'Проверь, всё ли верно:');
  const record = { recordIndex: 0, recordType: 'EVENT', title: 'Поход', startsAt: null } as const;
  const records = [{ ...record, hasExplicitTime: false, location: null, participants: [] }];
  await service.giveChat({
    clear: true,
    entries: [
      { text: 'В субботу в поход' },
      { type: 'card', payload: { timezone: 'Europe/Moscow', reminderOffsetsMin: [], records } },
    ],
  });
  await page.goto('/chat');
  await expect(page.getByText('показать его не получилось')).toBeVisible();
  await expect(page.getByText('В субботу в поход')).toBeVisible();
  // Mending changes nothing on the screen by itself: the entry is rendered again only by the
  // retry.
  await mend(page);
  await page.getByRole('button', { name: 'Повторить' }).click();
  await expect(page.getByText('Поход', { exact: true })).toBeVisible();
});

test('an overlay that fails to render shows an error and can be closed', async ({
  signedInPage: page,
}) => {
  // These words are in the overlay, so the list behind it renders normally and can open it.
  await breakWhatSays(page, 'Голос');
  await page.goto('/lists?tab=tasks');
  await page.getByRole('button', { name: 'Новая задача' }).click();
  await expect(page.getByText(SAYS_SO)).toBeVisible();
  await page.getByRole('button', { name: 'Закрыть' }).click();
  await expect(page.getByText(SAYS_SO)).toBeHidden();
  await expect(page.getByRole('button', { name: 'Новая задача' })).toBeVisible();
});
