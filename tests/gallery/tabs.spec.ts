/*
 * Checks the two ways to change tabs by dragging, along the tab bar and across the page, besides a
 * plain press. `drag` moves the mouse but never releases it, so a test can look at the highlight
 * in mid-drag, cancel the drag, or end it with `letGoSlowly`. Results are read from the address of
 * the page and from the position of the highlight.
 */
import { expect, type Page, test } from '@playwright/test';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const middleOf = async (page: Page, name: string) => {
  const box = await tab(page, name).boundingBox();
  if (!box) throw new Error(`No tab ${name}`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
};

/** The horizontal centre of the highlight. */
const highlightAt = async (page: Page) => {
  // Relies on the highlight being the first direct child of the tab list. Another element placed
  // before it would be measured instead.
  const box = await page.getByRole('tablist').locator('> :first-child').boundingBox();
  return box ? box.x + box.width / 2 : Number.NaN;
};

/** Drags in steps, one per frame, so that the drag has a speed. */
async function drag(page: Page, from: { x: number; y: number }, way: [x: number, y: number][]) {
  // The points of `way` are offsets from `from`, not from each other. With [0, -30] and then
  // [-200, -30], the mouse goes up 3 px per step, then left 20 px per step at the same height.
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  let [x, y] = [0, 0];
  for (const [toX, toY] of way) {
    // The start of the leg is kept apart, because `x` and `y` change with each step below.
    const [startX, startY] = [x, y];
    for (let step = 1; step <= 10; step += 1) {
      x = startX + ((toX - startX) * step) / 10;
      y = startY + ((toY - startY) * step) / 10;
      await page.mouse.move(from.x + x, from.y + y);
      await page.waitForTimeout(16);
    }
  }
}

/** Pauses before the release, so that only the distance counts and not the speed. */
async function letGoSlowly(page: Page) {
  await page.waitForTimeout(150);
  await page.mouse.up();
}

const PAGE_MIDDLE = { x: 200, y: 420 };

async function open(page: Page, name: string) {
  await page.goto(`/${name}`);
  await expect(page.getByText('Строка 3', { exact: true })).toBeVisible();
}

test('a pressed tab opens its screen', async ({ page }) => {
  await open(page, 'today');
  await tab(page, 'Списки').click();
  await expect(page).toHaveURL(/\/lists$/);
  await expect(tab(page, 'Списки')).toHaveAttribute('aria-selected', 'true');
  await expect(tab(page, 'Сегодня')).toHaveAttribute('aria-selected', 'false');
});

test('dragging the highlight to another tab opens it on release', async ({ page }) => {
  await open(page, 'today');
  const [from, to] = [await middleOf(page, 'Сегодня'), await middleOf(page, 'Списки')];
  // Stops 30 px short of the target, so that the next move has a known length.
  await drag(page, from, [[to.x - from.x - 30, 0]]);
  const before = await highlightAt(page);
  await page.mouse.move(to.x, to.y);
  // The last 30 px of the mouse must move the highlight by 30 px too, to within half a pixel: it
  // follows the finger one to one.
  await expect.poll(() => highlightAt(page)).toBeCloseTo(before + 30, 0);
  // The highlight is already over «Списки», but the address changes only on release.
  await expect(page).toHaveURL(/\/today$/);
  await letGoSlowly(page);
  await page.waitForTimeout(200);
  await expect(page).toHaveURL(/\/lists$/);
});

test('a drag that the system cancels opens nothing', async ({ page }) => {
  await open(page, 'today');
  const [from, to] = [await middleOf(page, 'Сегодня'), await middleOf(page, 'Списки')];
  await drag(page, from, [[to.x - from.x, 0]]);
  await tab(page, 'Списки').dispatchEvent('pointercancel', { pointerId: 1 });
  // The highlight had reached the other tab, so its return to the start shows that the cancel was
  // not taken for a release.
  await expect.poll(() => highlightAt(page)).toBeCloseTo(from.x, 0);
  await expect(page).toHaveURL(/\/today$/);
});

test.describe('a swipe across the page', () => {
  // Each row gives the title, the first tab, the path of the mouse and the tab expected at the
  // end. Since the release is slow, distance alone decides: 80 px changes the tab and 60 does not.
  // In the scroll case the mouse goes 200 px sideways, but its first 30 px were vertical, and that
  // rules out a swipe.
  const swipes: [how: string, from: string, way: [number, number][], to: string][] = [
    ['to the left opens the next tab', 'today', [[-80, 0]], 'calendar'],
    ['to the right opens the one before', 'lists', [[80, 0]], 'calendar'],
    ['beyond the first tab does nothing', 'today', [[120, 0]], 'today'],
    ['beyond the last tab does nothing', 'family', [[-120, 0]], 'family'],
    ['that is short and slow does nothing', 'today', [[-60, 0]], 'today'],
    [
      'that began as a scroll does nothing',
      'today',
      [
        [0, -30],
        [-200, -30],
      ],
      'today',
    ],
  ];
  for (const [how, from, way, to] of swipes) {
    test(how, async ({ page }) => {
      await open(page, from);
      await drag(page, PAGE_MIDDLE, way);
      await letGoSlowly(page);
      // Where nothing should happen, the address check would pass at once. The wait gives an
      // unwanted change time to show.
      await page.waitForTimeout(200);
      await expect(page).toHaveURL(new RegExp(`/${to}$`));
    });
  }

  test('does nothing while another screen covers the tabs', async ({ page }) => {
    await open(page, 'today');
    await page.getByRole('button', { name: 'Открыть строку' }).click();
    await drag(page, PAGE_MIDDLE, [[-120, 0]]);
    await letGoSlowly(page);
    // Pressed by coordinates, because a click through the locator would wait for the covered tab
    // to become reachable.
    const { x, y } = await middleOf(page, 'Списки');
    await page.mouse.click(x, y);
    await page.waitForTimeout(200);
    await expect(page).toHaveURL(/\/today$/);
  });
});
