/*
 * Checks that ticked rows never pull the text from under the reader's eyes: they leave when they
 * are out of the way or nobody is looking. The tests tick rows at the top, scroll on, and compare
 * the vertical position of a row further down before and after. Two tables, one of lists and one
 * of events, each produce a test per entry. The page's clock is stopped or moved by hand, so
 * delays are exact.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { askAsAnna } from '../people';
import { plan } from '../records';
import { stopTime } from '../stopTime';
import { openAs } from './chores';
import { ADDRESS, goods, listed, PURCHASES, shopOn, stock } from './shop';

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
    // The title must end the label, so «Товар 1» doesn't match «Товар 10». What stands before the
    // colon is left open, because tasks and purchases share this helper.
    const box = (title: string) => page.getByRole('checkbox', { name: new RegExp(`: ${title}$`) });
    const ticked = goods(4);
    await open(page, service);
    await box('Товар 4').hover();
    await stopTime(page);
    for (const title of ticked) await box(title).click();
    await page.mouse.wheel(0, 400);
    await expect(box('Товар 1')).not.toBeInViewport();

    const places = new Set<number | undefined>();
    // Looks 50 times in 5 seconds of page time. A row that never moved leaves one number in the
    // set, and a missing row would leave undefined.
    for (let ms = 0; ms < 5000; ms += 100) {
      places.add((await box('Товар 9').boundingBox())?.y);
      await page.clock.runFor(100);
    }
    expect([...places]).toEqual([expect.any(Number)]);

    await page.mouse.wheel(0, -200);
    await expect(box('Товар 1')).toBeInViewport();
    // The ticked rows were still there above the screen all that time. They go only now, at the
    // top, once the clock runs.
    await expect(box('Товар 1')).toBeChecked();
    await page.clock.resume();
    for (const title of ticked) await expect(box(title)).toHaveCount(0);
  });
}

const CHANGES = {
  'somebody else clears the list': async (page: Page, service: FamilyService) => {
    const ask = await askAsAnna(service);
    for (const { id, boughtAt } of await listed(service)) {
      if (boughtAt) await ask(`DELETE /purchases/${id}`);
    }
    // Moves the page's clock on by a minute, as the deletions were made behind the page's back.
    await page.clock.fastForward(60_000);
  },
  'nobody looks, if only for a second': async (page: Page) => {
    await stopTime(page);
    await page.getByRole('tab', { name: 'Сегодня' }).click();
    await page.clock.runFor(1000);
  },
};

for (const [name, change] of Object.entries(CHANGES)) {
  test(`ticked rows leave when ${name}, and what was being read stays in its place`, async ({
    signedInPage: page,
    service,
  }) => {
    const { box } = shopOn(page);
    const place = async () => (await box('Товар 12').boundingBox())?.y;
    // The clock must be installed before the page opens, so that the page's timers are under its
    // control from the start.
    await page.clock.install();
    await LISTS.purchases(page, service);
    for (const title of goods(4)) await box(title).click();
    await page.mouse.wheel(0, 400);
    await expect(box('Товар 1')).not.toBeInViewport();
    // Measured while the four ticked rows still take up space above, so their removal has to be
    // made up for in the scroll position.
    const before = await place();

    await change(page, service);
    await expect(page.getByLabel(/^Куплено: Товар [1-4]$/)).toHaveCount(0);
    await page.clock.resume();
    await page.getByRole('tab', { name: 'Списки' }).click();
    await expect.poll(place).toBe(before);
  });
}

test('rows keep still for somebody who comes back at once', async ({
  signedInPage: page,
  service,
}) => {
  const { box } = shopOn(page);
  await page.clock.install();
  await LISTS.purchases(page, service);
  const letGo = await holdAnswers(page, `${PURCHASES}/*`, 'PATCH');
  await box('Товар 1').click();
  await stopTime(page);
  await page.getByRole('tab', { name: 'Сегодня' }).click();
  // She is away for 300 ms, less than the second after which the rows leave in the test above.
  await page.clock.runFor(300);
  await page.getByRole('tab', { name: 'Списки' }).click();
  // The wait starts before the release, or a fast answer could be missed.
  const answered = page.waitForResponse(`**${PURCHASES}/*`);
  letGo();
  await answered;
  // The answer came after her return, and a further second passes. The row must not leave in front
  // of her.
  await page.clock.runFor(1000);
  await expect(box('Товар 1')).toBeChecked();
  await page.clock.resume();
  await expect(box('Товар 1')).toHaveCount(0);
});
