import { expect, test } from '../house';

test.use({ reducedMotion: 'reduce' });

test('the tabs open from the keyboard as well', async ({ signedInPage: page }) => {
  await page.goto('/today');
  for (const [name, key, url] of [
    ['Календарь', 'Space', '/calendar'],
    ['Списки', 'Enter', '/lists'],
  ] as const) {
    await page.getByRole('tab', { name }).press(key);
    await expect(page).toHaveURL(url);
  }
});

test.describe('with motion', () => {
  test.use({ reducedMotion: 'no-preference' });

  test('only the mascot of the tab in front is drawn live', async ({ signedInPage: page }) => {
    await page.goto('/calendar');
    const live = page.locator('canvas');
    const liveInFront = page.getByRole('img', { name: 'Тамиро', exact: true }).locator('canvas');
    for (const [name, url, mascots] of [
      ['Сегодня', '/today', 1],
      ['Семья', '/family', 0],
      ['Сегодня', '/today', 1],
    ] as const) {
      await page.getByRole('tab', { name }).click();
      await expect(page).toHaveURL(url);
      await expect(liveInFront).toHaveCount(mascots);
      await expect(live).toHaveCount(mascots);
    }
  });
});
