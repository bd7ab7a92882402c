import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { plan } from '../records';
import { stopTime } from '../stopTime';
import { openAs } from './chores';
import { ADDRESS, goods, shopOn, stock } from './shop';

const LISTS = {
  tasks: async (page: Page, service: FamilyService) => {
    await plan(
      service,
      goods(24).map((title) => ({ title })),
    );
    await openAs('Анна', page, service);
  },
  purchases: async (page: Page, service: FamilyService) => {
    await stock(service, goods(24));
    await page.goto(ADDRESS);
  },
  'purchases in the shop': async (page: Page, service: FamilyService) => {
    await LISTS.purchases(page, service);
    await shopOn(page).toggle.click();
  },
};

for (const [name, open] of Object.entries(LISTS)) {
  test(`${name}: ticked rows above don’t move what is being read, and leave at the top`, async ({
    signedInPage: page,
    service,
  }) => {
    const box = (title: string) => page.getByRole('checkbox', { name: new RegExp(`: ${title}$`) });
    const ticked = goods(4);
    await open(page, service);
    await box('Товар 4').hover();
    await stopTime(page);
    for (const title of ticked) await box(title).click();
    await page.mouse.wheel(0, 400);
    await expect(box('Товар 1')).not.toBeInViewport();

    const places = new Set<number | undefined>();
    for (let ms = 0; ms < 5000; ms += 100) {
      places.add((await box('Товар 9').boundingBox())?.y);
      await page.clock.runFor(100);
    }
    expect([...places]).toEqual([expect.any(Number)]);

    await page.mouse.wheel(0, -400);
    await expect(box('Товар 1')).toBeInViewport();
    await expect(box('Товар 1')).toBeChecked();
    await page.clock.resume();
    for (const title of ticked) await expect(box(title)).toHaveCount(0);
  });
}
