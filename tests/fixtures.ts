import { test as base, type Page } from '@playwright/test';
import { behindTestService } from '../tools/commands/builtApp';
import { type FamilyService, openFamilyService } from './familyService';
import { keepCompiled } from './keepCompiled';
import { signIn } from './people';

type Shared = { workerService: FamilyService };
type Own = {
  service: FamilyService;
  /** A page on which Анна is signed in. */
  signedInPage: Page;
};

/** For scenarios of the app. Each browser has its own family service, reset for every scenario. */
export const test = base.extend<Own, Shared>({
  workerService: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the names from the pattern.
    async ({}, use, { workerIndex }) => {
      const service = await openFamilyService(process.env.APP_URL ?? '', String(workerIndex));
      await use(service);
      await service.close();
    },
    { scope: 'worker' },
  ],

  // The built app sends its requests to http://service.test, which only this browser resolves.
  launchOptions: [
    async ({ workerService, launchOptions }, use) => {
      const rule = behindTestService(workerService.port);
      await use({ ...launchOptions, args: [...(launchOptions.args ?? []), rule] });
    },
    { scope: 'worker' },
  ],

  service: [
    // The context first: it closes the pages of the last scenario, which would send more requests.
    async ({ workerService, context: _emptied }, use) => {
      await workerService.reset();
      await use(workerService);
    },
    { auto: true },
  ],

  // Pages of a second phone would go on polling, and slow the next scenario down.
  context: async ({ browser, context }, use) => {
    keepCompiled(context);
    await use(context);
    await context.clearPermissions();
    for (const other of browser.contexts()) if (other !== context) await other.close();
  },

  signedInPage: async ({ page, service }, use) => {
    await signIn(page, service);
    await use(page);
  },
});

export { expect } from '@playwright/test';
