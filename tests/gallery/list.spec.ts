/*
 * Counts row renders through the performance marks they leave, to prove that a long list draws few
 * rows and that ticking one redraws no other.
 */
import { expect, type Page, test } from '@playwright/test';

const drawnRows = (page: Page) =>
  page.evaluate(() =>
    performance
      .getEntriesByType('mark')
      .map(({ name }) => name)
      .filter((name) => /, \d+$/.test(name)),
  );

test('of 1000 rows only the visible ones render, and a tick re-renders just its row', async ({
  page,
}) => {
  await page.goto('/list');
  const box = page.getByRole('checkbox', { name: 'Купить корм коту, 5' });
  await box.click();
  await expect(box).toHaveAttribute('aria-checked', 'true');

  const drawn = await drawnRows(page);
  expect(drawn.length).toBeLessThan(60);
  // Keeps the repeats: in [A, B, A] the last A has index 2 but is first found at 0. A third render
  // would add a second entry and fail the test.
  const again = drawn.filter((title, index) => drawn.indexOf(title) !== index);
  expect(again).toEqual(['Купить корм коту, 5']);
});
