/*
 * Opens the app without a session, then sends one request from the page and finds it in the
 * service's log.
 */
import { expect, test } from './fixtures';

test('the app opens and reaches its service', async ({ page, service }) => {
  await page.goto('/');
  await expect(page.getByText('Тамиро')).toBeVisible();
  const status = await page.evaluate(() =>
    fetch('http://service.test/auth/me').then((r) => r.status),
  );
  expect(status).toBe(401);
  expect(await service.requests('/auth/me')).toHaveLength(1);
});
