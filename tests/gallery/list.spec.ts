import { expect, type Page, test } from '@playwright/test';

const drawnRows = (page: Page) =>
  page.evaluate(() =>
    performance
      .getEntriesByType('mark')
      .map(({ name }) => name)
      .filter((name) => /, \d+$/.test(name)),
  );

test('of a thousand rows a few are drawn, each once, and one tick redraws one', async ({
  page,
}) => {
  await page.goto('/list');
  const box = page.getByRole('checkbox', { name: 'Купить корм коту, 5' });
  await box.click();
  await expect(box).toHaveAttribute('aria-checked', 'true');

  const drawn = await drawnRows(page);
  expect(drawn.length).toBeLessThan(60);
  const again = drawn.filter((title, index) => drawn.indexOf(title) !== index);
  expect(again).toEqual(['Купить корм коту, 5']);
});
