/*
 * Counts the requests that the app sends when it starts, when it is reopened the next morning, and
 * on the way to the sign-in. `listenTo` records the requests of one page and returns a lookup by
 * path. It must be called before the navigation of interest, since earlier requests are not
 * recorded.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';

/** The requests of this page alone. The service's log may include late ones of the page before. */
function listenTo(page: Page) {
  const asked: URL[] = [];
  page.on('request', (request) => asked.push(new URL(request.url())));
  // Comparing the path alone ignores the query, which stays in the URL for `steps` to read.
  return (path: string) => asked.filter(({ pathname }) => pathname === path);
}

test('a start of the app is counted once', async ({ signedInPage: page }) => {
  const asked = listenTo(page);
  // The Today tab would request the consent itself.
  await page.goto('/lists');
  await expect(page.getByRole('tab', { name: 'Сегодня' })).toBeVisible();
  await expect.poll(() => asked('/auth/activity')).toHaveLength(1);
  await page.getByRole('tab', { name: 'Семья' }).click();
  await expect(page).toHaveURL('/family');
  // Switching tabs must not count as another start, so the totals are still one.
  expect(asked('/auth/activity')).toHaveLength(1);
  expect(asked('/families/members/self/consent')).toHaveLength(1);
  expect(asked('/usage/step')).toEqual([]);
});

test('an app opened the next morning sends each request only once', async ({
  signedInPage: page,
}) => {
  await page.clock.install();
  await page.goto('/today');
  const saved = () => page.evaluate(() => Object.values(localStorage).join());
  // The reload should start from saved reminders, so they have to be in the storage first.
  await expect.poll(saved).toContain('app-reminders');
  await page.clock.setSystemTime(Date.now() + 12 * 60 * 60_000);

  // Listening starts after the first visit, so only the requests of the reload are counted.
  const asked = listenTo(page);
  await page.reload();
  for (const path of ['/reminders', '/auth/activity']) {
    await expect.poll(() => asked(path)).toHaveLength(1);
  }
  // Checked again after the activity request, in case a second one for reminders came meanwhile.
  expect(asked('/reminders')).toHaveLength(1);
});

test('the steps up to the sign-in are reported to the service', async ({ page }) => {
  const asked = listenTo(page);
  const steps = () => asked('/usage/step').map(({ searchParams }) => searchParams.get('step'));
  await page.goto('/family');
  await expect.poll(steps).toEqual(['join']);
  await page.goto('/login');
  await page.getByLabel('Почта').fill(DEMO_ACCOUNT.email);
  await page.getByRole('button', { name: 'Дальше' }).click();
  await page.getByLabel('Пароль', { exact: true }).fill(DEMO_ACCOUNT.password);
  await page.getByRole('button', { name: 'Войти' }).click();
  await expect(page).toHaveURL('/today');
  // Steps accumulate across both page loads, because the listener belongs to the page and not to a
  // document.
  await expect.poll(steps).toEqual(['join', 'login', 'signed_in']);
});
