import type { Page } from '@playwright/test';

/**
 * Holds back the responses to requests for `path`, so that a scenario can check what shows
 * meanwhile. The returned function releases them.
 */
export async function holdAnswers(page: Page, path: string, method = 'POST') {
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route(`**${path}`, async (route) => {
    if (route.request().method() === method) await released;
    await route.continue();
  });
  return () => release();
}
