import { test as base, type Page } from '@playwright/test';
import { behindTestService } from '../tools/commands/builtApp';
import { type FamilyService, openFamilyService } from './familyService';
import { keepCompiled } from './keepCompiled';
import { signIn } from './people';

type Shared = { workerService: FamilyService };
type Own = {
  service: FamilyService;
  /** The page of Анна, who has signed in before. */
  signedInPage: Page;
};

/** Scenarios of the app: each browser has a family service of its own, fresh for every scenario. */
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

  // The built app asks for http://service.test; only this browser knows where that is.
  launchOptions: [
    async ({ workerService, launchOptions }, use) => {
      const rule = behindTestService(workerService.port);
      await use({ ...launchOptions, args: [...(launchOptions.args ?? []), rule] });
    },
    { scope: 'worker' },
  ],

  service: [
    // The window first: what the scenario before has left in it would still ask for things.
    async ({ workerService, context: _emptied }, use) => {
      await workerService.reset();
      await use(workerService);
    },
    { auto: true },
  ],

  // A second phone that was left on would go on polling, and slow the next scenario down.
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
