import type { Page } from '@playwright/test';

/**
 * Keeps the answers to what is asked at `path` from the page, until it is told to let them go: what
 * shows only meanwhile can be looked at without hurry.
 */
export async function holdAnswers(page: Page, path: string, method = 'POST') {
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route(`**${path}`, async (route) => {
    if (route.request().method() === method) await released;
    await route.continue();
  });
  return () => release();
}
