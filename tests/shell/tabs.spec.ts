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
