import type { Page, Route } from '@playwright/test';
import { TEST_SERVICE_URL } from '../../tools/commands/builtApp';
import { expect, test } from '../fixtures';
import { stopTime } from '../stopTime';
import { happen } from './happen';

const SAVED = 'tamiro.file:file:///cache/offline/snapshot.json';

const splash = (page: Page) => page.getByLabel('Тамиро просыпается');

/** Whether Тамиро leaves the middle of the screen before he disappears. */
const flies = (page: Page) =>
  splash(page).evaluate(async (he) => {
    while (he.isConnected) {
      const { top, height } = he.getBoundingClientRect();
      if (Math.abs(top + height / 2 - innerHeight / 2) > 1) return true;
      await new Promise(requestAnimationFrame);
    }
    return false;
  });

test('the splash screen’s Тамиро flies to his place on Today', async ({ signedInPage: page }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  // The splash screen shows for a few seconds only, so don't wait for the page to load.
  await page.goto('/', { waitUntil: 'commit' });
  expect(await flies(page)).toBe(true);
  await expect(splash(page)).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Тамиро', exact: true })).toBeVisible();
  await page.getByRole('tab', { name: 'Календарь' }).click();
  await expect(page).toHaveURL('/calendar');
});

test('the splash screen’s Тамиро doesn’t fly if a notification has opened another tab', async ({
  signedInPage: page,
}) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  // The splash screen waits for the animation, which leaves time for the tap.
  const animation = Promise.withResolvers<void>();
  await page.route('**/*.riv', async (route) => {
    await animation.promise;
    await route.continue();
  });
  await page.goto('/', { waitUntil: 'commit' });
  const hasFlown = flies(page);
  await expect(page).toHaveURL('/today');
  await happen(page, 'notification-tap', { id: '1', data: { url: '/family' } });
  await expect(page).toHaveURL('/family');
  animation.resolve();
  expect(await hasFlown).toBe(false);
});

test('invalid persisted data doesn’t keep the app from opening', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/');
  await expect.poll(() => page.evaluate((key) => localStorage.getItem(key), SAVED)).toBeTruthy();
  await page.goto('/metadata.json');
  await page.evaluate((key) => {
    const saved = JSON.parse(localStorage.getItem(key) ?? '');
    saved.me.family.pendingDeletion = { cancelAt: 'никогда' };
    localStorage.setItem(key, JSON.stringify(saved));
  }, SAVED);
  // A response of the service would replace the broken data first.
  await service.spoil({ path: '/auth/me', connection: 'stall' });
  await page.goto('/');
  await page.getByRole('tab', { name: 'Календарь' }).click({ timeout: 8000 });
  await expect(page).toHaveURL('/calendar');
});

test('without a connection the app opens with its persisted data', async ({
  signedInPage: page,
  service,
}) => {
  await page.clock.install();
  await page.goto('/');
  await expect.poll(() => page.evaluate((key) => localStorage.getItem(key), SAVED)).toBeTruthy();
  await service.stop();
  // Without persisted data, the app would wait for the connection.
  await stopTime(page);
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Сегодня' })).toBeVisible();
  await page.clock.resume();

  const banner = page.getByRole('button', { name: /^Нет связи · данные на \d\d:\d\d/ });
  await expect(banner).toBeVisible();
  // The app also retries by itself. With the clock stopped, only the tap refetches the member.
  await stopTime(page);
  // This request fails after any pending retry, so none is left.
  await page.evaluate((url) => fetch(url).catch(() => {}), TEST_SERVICE_URL);
  const asked = page.waitForRequest('**/auth/me');
  await banner.click();
  await asked;

  // The first successful request closes the banner.
  await service.start();
  const isAwayLater = () => page.clock.fastForward(60_000).then(() => banner.isHidden());
  await expect.poll(isAwayLater).toBe(true);
});

for (const { what, answer } of [
  { what: 'fails to load', answer: (route: Route) => route.abort() },
  { what: 'never loads', answer: () => {} },
]) {
  test(`the app starts even if a font ${what}`, async ({ signedInPage: page }) => {
    await page.route('**/Onest_500Medium*', answer);
    // The `load` event would wait for the font.
    await page.goto('/', { waitUntil: 'commit' });
    await expect(page.getByRole('tab', { name: 'Сегодня' })).toBeVisible();
  });
}

test('a member signed out by a new password is told why', async ({
  signedInPage: page,
  service,
}) => {
  const message = 'Пароль сменили — войди заново';
  await service.spoil({ path: '/auth/me', status: 401, message, times: null });
  await page.goto('/today');
  await expect(page.getByRole('alert').filter({ hasText: message })).toBeVisible();
  await expect(page).toHaveURL('/join');
  await expect(page.getByText(message)).toBeHidden();
});

test('a wide window keeps the app in its column', async ({ signedInPage: page }) => {
  await page.setViewportSize({ width: 1200, height: 800 });
  await page.goto('/');
  const bar = await page.getByRole('tablist').boundingBox();
  expect(bar).toMatchObject({ x: 376, width: 448 });
});
