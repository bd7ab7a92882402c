import { expect, test } from '../house';
import { happen } from './happen';

const SAVED = 'tamiro.file:file:///cache/offline/snapshot.json';

test('Тамиро wakes up over Today and lands in it', async ({ signedInPage: page }) => {
  await page.goto('/');
  await expect(page.getByLabel('Тамиро просыпается')).toBeVisible();
  await expect(page.getByLabel('Тамиро просыпается')).toHaveCount(0);
  await expect(page.getByRole('img', { name: 'Тамиро' })).toHaveCount(1);
  await page.getByRole('tab', { name: 'Календарь' }).click();
  await expect(page).toHaveURL('/calendar');
});

test('he flies to Today only, wherever a notification leads', async ({ signedInPage: page }) => {
  await page.goto('/');
  await expect(page.getByLabel('Тамиро просыпается').locator('canvas')).toBeVisible();
  await expect(page).toHaveURL('/today');
  await happen(page, 'notification-tap', { id: '1', data: { url: '/family' } });

  const heights = await page.evaluate(async () => {
    const seen = new Set<number>();
    for (;;) {
      const he = document.querySelector('[aria-label="Тамиро просыпается"]');
      if (!he) return [...seen];
      const { top, height } = he.getBoundingClientRect();
      seen.add(Math.round(top + height / 2));
      await new Promise(requestAnimationFrame);
    }
  });
  expect(heights).toEqual([422]);
  await expect(page).toHaveURL('/family');
});

test.describe('with reduced motion', () => {
  test.use({ reducedMotion: 'reduce' });

  test('without a connection the app opens with what it saved', async ({
    signedInPage: page,
    service,
  }) => {
    await page.goto('/');
    await expect.poll(() => page.evaluate((key) => localStorage.getItem(key), SAVED)).toBeTruthy();
    await service.stop();
    await page.reload();
    // Long before the app gives up on an answer.
    await expect(page.getByRole('tab', { name: 'Сегодня' })).toBeVisible({ timeout: 1500 });

    const banner = page.getByRole('button', { name: /^Нет связи · данные на \d\d:\d\d/ });
    await expect(banner).toBeVisible();
    await service.start();
    await banner.click();
    await expect(banner).toBeHidden();
  });

  test('a font that fails to load keeps nobody out', async ({ signedInPage: page }) => {
    await page.route('**/Onest_500Medium*', (route) => route.abort());
    await page.goto('/');
    await expect(page.getByRole('tab', { name: 'Сегодня' })).toBeVisible();
  });

  test('whoever is signed out by a new password learns why', async ({
    signedInPage: page,
    service,
  }) => {
    const message = 'Пароль сменили — войди заново';
    await service.spoil({ path: '/auth/me', status: 401, message, times: null });
    await page.goto('/today');
    await expect(page).toHaveURL(/\/join$/);
    await expect(page.getByRole('alert').filter({ hasText: message })).toBeVisible();
    await expect(page.getByText(message)).toBeHidden();
  });

  test('a wide window keeps the app in its column', async ({ signedInPage: page }) => {
    await page.setViewportSize({ width: 1200, height: 800 });
    await page.goto('/');
    const bar = await page.getByRole('tablist').boundingBox();
    expect(bar).toMatchObject({ x: 376, width: 448 });
  });
});
