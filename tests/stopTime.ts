import type { Page } from '@playwright/test';

/**
 * Stops the page's clock, so that a scenario doesn't depend on the machine's speed. From then on
 * only the scenario moves it. The clock must be installed before the page opens.
 */
export async function stopTime(page: Page) {
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000));
}
