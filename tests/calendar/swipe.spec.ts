/*
 * Drags the calendar sideways with touch events and checks how far the cells follow the finger and
 * which day is selected after it lifts. Each test starts signed in and gets its calendar and
 * finger from open, which waits until the page can take a touch. Positions are read from cells in
 * the Monday column, whose left edge is EDGE at rest. They are polled where an animation may still
 * be running.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { signInAt } from '../people';
import { fingerOn } from './finger';
import { calendarOn, ordinaryMarch } from './tab';

test.use({ reducedMotion: 'no-preference' });

test.beforeEach(({ page, service }) => signInAt(page, service));

async function open(page: Page, address: string) {
  await page.goto(address);
  const tab = calendarOn(page);
  // Wait until the splash screen has closed, or it would receive the touch.
  await tab.selected.waitFor();
  await page.getByLabel('Тамиро просыпается').waitFor({ state: 'detached' });
  return { tab, finger: await fingerOn(page) };
}

/**
 * A cell without a box gives NaN, which equals no edge and isn't less than any number, so the
 * check fails instead of taking a missing cell for 0.
 */
const leftOf = async (cell: Locator) => Math.round((await cell.boundingBox())?.x ?? Number.NaN);
/** The left edge of a Monday, when nothing moves. */
const EDGE = 16;

test('a swipe drags the month with the next one behind it, and changes the month', async ({
  page,
}) => {
  const { tab, finger } = await open(page, '/calendar');
  const april = page.getByLabel(/^понедельник, 7 апреля/);
  // April is in the document before the drag but still out of view, so its presence is all that
  // can be awaited here.
  await april.waitFor({ state: 'attached' });
  await expect(tab.days, 'neighbours are not spoken').toHaveCount(31);

  await finger.down(300, 200);
  await finger.move(-200);
  // The finger is still down, so the month stays where it was dragged. The full 200 pixels would
  // take the cell from 16 to -184; the limit of -100 leaves some room.
  await expect.poll(() => leftOf(tab.day('3 марта'))).toBeLessThan(-100);
  await expect(april).toBeInViewport();
  await finger.lift();
  await expect(tab.selected).toHaveAccessibleName(/^вторник, 1 апреля/);
  await expect.poll(() => leftOf(april)).toBe(EDGE);

  // Alternates buttons and swipes, with a second swipe before the first has settled.
  await tab.press('Вперёд: месяц');
  // The button leads from April to May, and the two swipes go back through April to March, where
  // today is selected.
  await finger.swipe('previous');
  await finger.swipe('previous');
  await expect(tab.selected).toHaveAccessibleName(/^понедельник, 3 марта.*сегодня$/);
  await expect.poll(() => leftOf(tab.selected)).toBe(EDGE);
  await expect(page).toHaveURL('/calendar');
});

test('a swipe to the next week shows its records and keeps the weekday', async ({
  page,
  service,
}) => {
  await ordinaryMarch(service);
  const { tab, finger } = await open(page, '/calendar?day=2025-03-20');
  await tab.press('Свернуть месяц');
  await page.getByLabel('четверг, 27 марта, записей: 1').waitFor({ state: 'attached' });
  await finger.swipe('next');
  await expect(tab.selected).toHaveAccessibleName('четверг, 27 марта, записей: 1');
  await expect(tab.button(/^Утренник, 09:00/)).toBeVisible();
});

test('in the last month a swipe changes neither the month nor the tab', async ({ page }) => {
  const { tab, finger } = await open(page, '/calendar?day=2025-09-01');
  await finger.down(300, 200);
  await finger.move(-200);
  // The month can be dragged even with no next one: the cell leaves its 16 for a negative position
  // and returns once the finger lifts.
  await expect.poll(() => leftOf(tab.selected)).toBeLessThan(0);
  await finger.lift();
  await expect.poll(() => leftOf(tab.selected)).toBe(EDGE);
  await finger.swipe('previous');
  await expect(tab.selected).toHaveAccessibleName(/^пятница, 1 августа/);
  await expect(page).toHaveURL('/calendar');
});

test('two quick swipes stop at the last month', async ({ page }) => {
  const { tab, finger } = await open(page, '/calendar?day=2025-08-10');
  // The first swipe reaches September, and the second has nowhere to go.
  await finger.swipe('next');
  await finger.swipe('next');
  await expect(tab.selected).toHaveAccessibleName(/^понедельник, 1 сентября/);
  await expect.poll(() => leftOf(tab.selected)).toBe(EDGE);
});

test('from a date beyond the last month, a swipe back leads to the last month', async ({
  page,
}) => {
  const { tab, finger } = await open(page, '/calendar?day=2026-03-10');
  await finger.down(90, 200);
  await finger.move(200);
  // Dragging to the right uncovers the previous month from its right edge, so a Sunday comes into
  // view first.
  await expect(page.getByLabel(/^воскресенье, 7 сентября/).first()).toBeInViewport();
  await finger.lift();
  await expect(tab.selected).toHaveAccessibleName(/^понедельник, 1 сентября/);
  await expect.poll(() => leftOf(tab.selected)).toBe(EDGE);
});

test('a swipe that reverses its direction doesn’t change the month', async ({ page }) => {
  const { tab, finger } = await open(page, '/calendar');
  await finger.down(350, 200);
  await finger.move(-300);
  // The finger goes from 350 to 50 and back to 200. It ends 150 pixels left of its start, yet the
  // turn back cancels the swipe.
  await finger.move(150);
  await expect.poll(() => leftOf(tab.selected)).toBeLessThan(0);
  await finger.lift();
  await expect.poll(() => leftOf(tab.selected)).toBe(EDGE);
  await expect(tab.selected).toHaveAccessibleName(/^понедельник, 3 марта/);
});

test('a day can be tapped, and scrolling down doesn’t change the month', async ({
  page,
  service,
}) => {
  await ordinaryMarch(service);
  const { tab, finger } = await open(page, '/calendar');
  await tab.day('4 марта').tap();
  await tab.button(/^Стоматолог/).waitFor();
  await finger.down(300, 400);
  await finger.move(0, -120);
  // Once the touch has begun as a vertical scroll, the sideways part that follows must not count
  // as a swipe.
  await finger.move(-200);
  await finger.lift();
  await expect(tab.heading('Март')).not.toBeInViewport();
  await expect(tab.selected).toHaveAccessibleName(/^вторник, 4 марта/);
  expect(await leftOf(tab.day('3 марта'))).toBe(EDGE);
});

test.describe('with reduced motion', () => {
  test.use({ reducedMotion: 'reduce' });

  test('a swipe changes the month without an animation', async ({ page }) => {
    const { tab, finger } = await open(page, '/calendar');
    await finger.down(300, 200);
    await finger.move(-200);
    // Read once, with the finger still down: with reduced motion the month doesn't follow the
    // finger.
    expect(await leftOf(tab.selected)).toBe(EDGE);
    await finger.lift();
    await expect(tab.selected).toHaveAccessibleName(/^вторник, 1 апреля/);
    expect(await leftOf(tab.day('7 апреля'))).toBe(EDGE);
  });
});
