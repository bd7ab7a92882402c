/*
 * Checks that the tabs answer to keys, a swipe and an early tap, and that mascots stop drawing
 * when they are out of sight. The last scenario runs with motion on a clock it controls, and
 * compares the drawing count before and after half a minute of page time.
 */
import { fingerOn } from '../calendar/finger';
import { countDrawing } from '../drawing';
import { expect, test } from '../fixtures';

test('the tabs can be opened with the keyboard', async ({ signedInPage: page }) => {
  await page.goto('/today');
  for (const [name, key, url] of [
    ['Календарь', 'Space', '/calendar'],
    ['Списки', 'Enter', '/lists'],
  ] as const) {
    await page.getByRole('tab', { name }).press(key);
    await expect(page).toHaveURL(url);
  }
});

test('a finger’s swipe across the lists opens the next tab', async ({ signedInPage: page }) => {
  await page.goto('/lists');
  await expect(page.getByText('Новая задача')).toBeVisible();
  const finger = await fingerOn(page);
  await finger.down(300, 650);
  await finger.move(-200);
  await finger.lift();
  await expect(page).toHaveURL('/family');
});

test('back from the screen that a notification has opened, the first tap on a tab counts', async ({
  signedInPage: page,
}) => {
  await page.goto('/chat');
  await page.getByRole('button', { name: 'Назад' }).click();
  // Without `force`, the click would wait until the tab accepts it.
  await page.getByRole('tab', { name: 'Списки' }).click({ force: true });
  // If the tap were lost, the page would stay on the tab that «Назад» led to.
  await expect(page).toHaveURL('/lists');
});

test.describe('with motion', () => {
  test.use({ reducedMotion: 'no-preference' });

  test('a mascot on a covered screen or a hidden tab isn’t drawn', async ({
    signedInPage: page,
  }) => {
    await page.clock.install();
    // Set up before `goto`, so that the count covers the page from its start.
    const drawn = await countDrawing(page);
    const drawnInHalfAMinute = async () => {
      const before = await drawn();
      // `runFor` fires every timer on the way, while `fastForward` would fire each due one at most
      // once and hide most of the drawing.
      await page.clock.runFor(30_000);
      return (await drawn()) - before;
    };

    await page.goto('/today');
    // The splash screen has a canvas of its own, and must have closed.
    await expect(page.locator('canvas')).toHaveCount(1);
    // Proves that the count works; without it, the zeros below could mean nothing.
    expect(await drawnInHalfAMinute()).toBeGreaterThan(0);
    await page.getByRole('button', { name: 'Я и настройки' }).click();
    await expect(page).toHaveURL('/settings');
    // Polled, because the screen being covered may still draw for a moment; each try runs another
    // 30 seconds.
    await expect.poll(drawnInHalfAMinute).toBe(0);
    await page.goBack();
    await expect.poll(drawnInHalfAMinute).toBeGreaterThan(0);
    await page.getByRole('tab', { name: 'Семья' }).click();
    await expect(page).toHaveURL('/family');
    await expect.poll(drawnInHalfAMinute).toBe(0);
  });
});
