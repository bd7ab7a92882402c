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

  test('a mascot whose tab is covered is not drawn', async ({ signedInPage: page }) => {
    await page.clock.install();
    await page.addInitScript(countDrawing);
    const drawnInHalfAMinute = async () => {
      const before = await page.evaluate(() => globalThis.drawn);
      await page.clock.runFor(30_000);
      return (await page.evaluate(() => globalThis.drawn)) - before;
    };

    await page.goto('/today');
    // The splash has one of its own.
    await expect(page.locator('canvas')).toHaveCount(1);
    expect(await drawnInHalfAMinute()).toBeGreaterThan(0);
    await page.getByRole('tab', { name: 'Семья' }).click();
    await expect(page).toHaveURL('/family');
    await expect.poll(drawnInHalfAMinute).toBe(0);
  });
});

declare global {
  var drawn: number;
}

/** Runs in the page. */
function countDrawing() {
  globalThis.drawn = 0;
  const { clearRect } = CanvasRenderingContext2D.prototype;
  CanvasRenderingContext2D.prototype.clearRect = function (...place) {
    globalThis.drawn++;
    clearRect.apply(this, place);
  };
}
