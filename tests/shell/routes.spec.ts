import { existsSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { expect, test } from '../house';
import { happen } from './happen';

test.use({ reducedMotion: 'reduce' });

type Area = 'members' | 'entry' | 'open';

/** The file of a route, an address that opens it, and who may stay there. */
const ROUTES: [file: string, address: string, area: Area][] = [
  ['(tabs)/today/index', '/today', 'members'],
  ['(tabs)/calendar/index', '/calendar?day=2026-04-03', 'members'],
  ['(tabs)/lists/index', '/lists?tab=notes', 'members'],
  ['(tabs)/family/index', '/family', 'members'],
  ['today/[eventId]', '/today/some-event', 'members'],
  ['member/[memberId]', '/member/demo-leva', 'members'],
  ['memory', '/memory', 'members'],
  ['chat', '/chat', 'members'],
  ['compose', '/compose?mode=note', 'members'],
  ['appearance', '/appearance', 'members'],
  ['profile', '/profile', 'members'],
  ['family-settings', '/family-settings', 'members'],
  ['settings/index', '/settings', 'members'],
  ['settings/account', '/settings/account', 'members'],
  ['settings/help', '/settings/help', 'members'],
  ['settings/messengers', '/settings/messengers', 'members'],
  ['settings/notifications', '/settings/notifications', 'members'],
  ['settings/privacy', '/settings/privacy', 'members'],
  ['settings/proactive', '/settings/proactive', 'members'],
  ['joined', '/joined', 'members'],
  ['family-ready', '/family-ready', 'members'],
  ['onboarding', '/onboarding', 'entry'],
  ['join', '/join', 'entry'],
  ['invite', '/invite', 'entry'],
  ['create-family', '/create-family', 'entry'],
  ['login', '/login', 'entry'],
  ['forgot-password', '/forgot-password', 'entry'],
  ['child-wait', '/child-wait', 'entry'],
  ['delete-account', '/delete-account', 'open'],
  ['enter', '/enter', 'open'],
  ['reset', '/reset', 'open'],
  ['verify', '/verify', 'open'],
];

const NOT_FOUND = 'Страница не найдена';
const pathOf = (page: Page) => new URL(page.url()).pathname;

/** Opens the address and expects to be led to the target, or with `null` to stay. */
async function visit(page: Page, address: string, target: string | null) {
  await page.goto(address);
  if (target) {
    await expect.poll(() => pathOf(page)).toBe(target);
    return;
  }
  // Whoever must leave does so as soon as the screens are drawn.
  await expect(page.locator('#root')).toContainText(/\S/);
  await page.waitForTimeout(300);
  expect(pathOf(page)).toBe(address.split('?')[0]);
  await expect(page.getByText(NOT_FOUND)).toBeHidden();
}

for (const [file, address, area] of ROUTES) {
  if (!existsSync(`src/routes/${file}.tsx`)) {
    test(`${address} is still to come`, async ({ page }) => {
      await page.goto(address);
      await expect(page.getByText(NOT_FOUND)).toBeVisible();
    });
    continue;
  }

  test(`${address} for a stranger`, ({ page }) =>
    visit(page, address, area === 'members' ? '/join' : null));

  test(`${address} for a member`, ({ signedInPage }) =>
    visit(signedInPage, address, area === 'entry' ? '/today' : null));
}

test('the app opens on Today for a member and at the front door for a stranger', async ({
  page,
  signedInPage,
}) => {
  await signedInPage.goto('/');
  await expect.poll(() => pathOf(page)).toBe('/today');
  await page.evaluate(() => localStorage.clear());
  await page.goto('/');
  await expect.poll(() => pathOf(page)).toBe('/join');
});

test('an address with a slip leads back home', async ({ signedInPage: page }) => {
  await page.goto('/lists');
  const tabs = page.getByRole('tablist', { includeHidden: true });
  await expect(tabs).toHaveCount(1);
  await happen(page, 'notification-tap', { id: '1', data: { url: '/calender' } });
  await page.getByRole('button', { name: 'На главную' }).click();
  await expect.poll(() => pathOf(page)).toBe('/today');
  await expect(tabs).toHaveCount(1);
});

test('a session that ends leaves none of its screens behind', async ({
  signedInPage: page,
  service,
}) => {
  await page.clock.install();
  await page.goto('/today');
  const tabs = page.getByRole('tablist', { includeHidden: true });
  await expect(tabs).toHaveCount(1);
  await happen(page, 'notification-tap', { id: '1', data: { url: '/joined' } });
  await expect(page).toHaveURL('/joined');

  await service.spoil({ path: '/reminders', status: 401, times: null });
  // The reminders are asked for again.
  await page.clock.fastForward(16_000);
  await expect(page).toHaveURL('/join');
  await expect(tabs).toHaveCount(0);
});
