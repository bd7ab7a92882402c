import { expect, type Page, test } from '@playwright/test';
import { stopTime } from '../stopTime';

const splash = (page: Page) => page.getByLabel('Тамиро просыпается');
const today = (page: Page) => page.getByTestId('place');

test('Тамиро wakes up, waves, and flies to his place on Today', async ({ page }) => {
  await page.clock.install();
  await page.goto('/wake');
  await expect(splash(page).locator('canvas')).toBeVisible();
  await stopTime(page);
  await expect(today(page)).toHaveCSS('opacity', '0');

  // The splash screen covers the page, and receives its presses.
  const isCovered = () =>
    page.evaluate(() => {
      const top = document.elementFromPoint(60, 110);
      return !top?.textContent?.startsWith('Доброе утро');
    });
  expect(await isCovered()).toBe(true);

  // At the end of his flight he is exactly where the mascot of the page will appear. The clock
  // moves in small steps, so as not to miss that moment.
  const target = await today(page).boundingBox();
  let he = await splash(page).boundingBox();
  while (he && he.width > 131) {
    await page.clock.runFor(16);
    he = await splash(page).boundingBox();
  }
  expect(Math.abs((he?.x ?? 0) - (target?.x ?? 0))).toBeLessThan(3);
  expect(Math.abs((he?.y ?? 0) - (target?.y ?? 0))).toBeLessThan(3);

  await page.clock.resume();
  await expect(splash(page)).toHaveCount(0);
  await expect(today(page)).toHaveCSS('opacity', '1');
  await expect(page.getByText('поздоровался')).toBeVisible();
  expect(await isCovered()).toBe(false);
});

test('without a place on Today to fly to, he fades out', async ({ page }) => {
  await page.goto('/wake?spot=none');
  await expect(splash(page).locator('canvas')).toBeVisible();
  await expect(splash(page)).toHaveCount(0);
});

test('when the animation fails to load, the mascot on Today greets instead', async ({ page }) => {
  await page.route('**/*.riv', (route) => route.abort());
  await page.goto('/wake');
  await expect(page.getByText('здоровается Сегодня')).toBeVisible();
  await expect(splash(page)).toHaveCount(0);
});
