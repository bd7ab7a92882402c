/*
 * Opens addresses with and without a session and checks where the app ends up. `visit` covers the
 * redirects, and the last two scenarios put a screen over the tabs with a notification and count
 * the sets of tabs that remain. The counts include hidden elements, as covered tabs are hidden but
 * still mounted.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { happen } from './happen';

const NOT_FOUND = 'Страница не найдена';
/**
 * Drops the host and the query, so /calendar?day=2026-04-03 compares as /calendar.
 */
const pathOf = (page: Page) => new URL(page.url()).pathname;

/** Opens the address, and expects a redirect to the target. With `null` it expects none. */
async function visit(page: Page, address: string, target: string | null) {
  await page.goto(address);
  if (target) {
    // The redirect can come after the load, so the address is polled.
    await expect.poll(() => pathOf(page)).toBe(target);
    return;
  }
  // A redirect would follow as soon as the screen has mounted.
  await expect(page.locator('#root')).toContainText(/\S/);
  // A redirect that must not happen gives no event to wait for, hence the fixed pause.
  await page.waitForTimeout(300);
  expect(pathOf(page)).toBe(address.split('?')[0]);
  await expect(page.getByText(NOT_FOUND)).toBeHidden();
}

// One route of each area. guardRoute.test.ts has the table of all.
test('without a session, all but the sign-in routes redirect to onboarding or to /join', async ({
  page,
}) => {
  await visit(page, '/', '/onboarding');
  await visit(page, '/calendar?day=2026-04-03', '/join');
  await visit(page, '/family-ready', '/join');
  await visit(page, '/login', null);
  await visit(page, '/reset', null);
});

test('with a session, the sign-in routes redirect to Today', async ({ signedInPage: page }) => {
  await visit(page, '/', '/today');
  await visit(page, '/login', '/today');
  await visit(page, '/lists', null);
  await visit(page, '/joined', null);
  await visit(page, '/verify', null);
});

test('an unknown route shows an error, and leads back to the only set of tabs', async ({
  signedInPage: page,
}) => {
  await page.goto('/lists');
  const tabs = page.getByRole('tab', { name: 'Сегодня', includeHidden: true });
  await expect(tabs).toHaveCount(1);
  await happen(page, 'notification-tap', { id: '1', data: { url: '/calender' } });
  await expect(page.getByText(NOT_FOUND)).toBeVisible();
  await page.getByRole('button', { name: 'На главную' }).click();
  await expect.poll(() => pathOf(page)).toBe('/today');
  await expect(tabs).toHaveCount(1);
});

test('the end of a session unmounts all of its screens', async ({
  signedInPage: page,
  service,
}) => {
  // Installed before the page opens, so that the app's timers run on the clock moved below.
  await page.clock.install();
  await page.goto('/today');
  const tabs = page.getByRole('tablist', { includeHidden: true });
  await expect(tabs).toHaveCount(1);
  await happen(page, 'notification-tap', { id: '1', data: { url: '/joined' } });
  await expect(page).toHaveURL('/joined');

  // The session ends while /joined covers the tabs; both have to go.
  await service.spoil({ path: '/auth/me', status: 401 });
  // The app refetches the signed-in member.
  await page.clock.fastForward(75_000);
  await expect(page).toHaveURL('/join');
  await expect(tabs).toHaveCount(0);
});
