import type { Page } from '@playwright/test';

/**
 * From here on, time passes only where a scenario lets it, however busy the machine is. The
 * page's clock has to be installed before it is opened.
 */
export async function stopTime(page: Page) {
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000));
}
