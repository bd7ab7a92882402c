/*
 * Checks how a modal sheet opens, closes and moves, by acting on the gallery page as a user would.
 * `open` hands over a sheet that already accepts presses, and `topOf` reduces its position to one
 * number, the top of its heading. `drag` uses that number to find where to grab and to report
 * where the sheet was while still held. Two tests need a moment in the middle of an animation, so
 * they install a controlled clock before loading the page and stop it once the page is ready.
 */
import { expect, type Page, test } from '@playwright/test';
import { stopTime } from '../stopTime';

const sheet = (page: Page, title: string) => page.getByRole('dialog', { name: title });

/**
 * `title` must be the heading of the sheet that `button` opens. The trial click at the end runs
 * Playwright's checks for a click, including whether something covers the button, but presses
 * nothing, so the sheet is still open afterwards.
 */
async function open(page: Page, button: string, title: string) {
  await page.goto('/?section=sheets');
  await page.getByRole('button', { name: button }).click();
  await expect(sheet(page, title)).toBeVisible();
  // A sheet ignores presses until its animation is over.
  await sheet(page, title).getByRole('button', { name: 'Закрыть' }).last().click({ trial: true });
}

async function topOf(page: Page, title: string) {
  const box = await sheet(page, title).getByRole('heading', { name: title }).boundingBox();
  // Rounding lets positions be compared with `toBe` despite fractions of a pixel. A heading
  // without a box gives NaN, which fails the greater-than and less-than checks, where 0 could pass
  // some of them.
  return Math.round(box?.y ?? Number.NaN);
}

/** Drags the sheet by its header, slowly enough not to throw it. */
async function drag(page: Page, title: string, distance: number) {
  // Twelve pixels below the top of the heading is still inside the header.
  const y = (await topOf(page, title)) + 12;
  await page.mouse.move(120, y);
  await page.mouse.down();
  await page.mouse.move(120, y + distance, { steps: 12 });
  // The mouse rests before the release, so its speed has dropped and only the distance decides
  // what the sheet does.
  await page.waitForTimeout(250);
  // Measured before the release, because afterwards the sheet is already springing back or
  // closing.
  const held = await topOf(page, title);
  await page.mouse.up();
  return held;
}

test.describe('a sheet closes', () => {
  test('by its button', async ({ page }) => {
    await open(page, 'Короткий лист', 'Напомнить');
    await sheet(page, 'Напомнить').getByRole('button', { name: 'Закрыть' }).last().click();
    await expect(sheet(page, 'Напомнить')).toHaveCount(0);
  });

  test('by the backdrop', async ({ page }) => {
    await open(page, 'Короткий лист', 'Напомнить');
    // This point is near the top of the screen, above the short sheet. A taller sheet could cover
    // it and take the press itself.
    await page.mouse.click(200, 60);
    await expect(sheet(page, 'Напомнить')).toHaveCount(0);
  });

  test('by the back button', async ({ page }) => {
    await open(page, 'Короткий лист', 'Напомнить');
    await page.keyboard.press('Escape');
    await expect(sheet(page, 'Напомнить')).toHaveCount(0);
  });

  test('by a drag far enough down', async ({ page }) => {
    await open(page, 'Короткий лист', 'Напомнить');
    // This closes the sheet at 130 px, while a later test expects the same sheet to spring back
    // after 90, so the closing distance lies between the two.
    await drag(page, 'Напомнить', 130);
    await expect(sheet(page, 'Напомнить')).toHaveCount(0);
  });
});

test('the second tap of a double tap presses nothing in a sheet that opens or closes', async ({
  page,
}) => {
  // The clock has to be installed before the page loads, so that the page's timers run on it from
  // the start.
  await page.clock.install();
  await page.goto('/?section=settings');
  const sheets = page.getByRole('dialog');
  await expect(page.getByText('Итог: ничего')).toBeVisible();
  await stopTime(page);
  const tapTwice = async (name: string) => {
    const button = page.getByRole('button', { name }).last();
    await button.scrollIntoViewIfNeeded();
    // The place is measured once, before the first tap. Both taps then hit the same point of the
    // screen, whatever has moved under it in between, as a real double tap does.
    const box = await button.boundingBox();
    if (!box) throw new Error(`«${name}» is not there`);
    const middle = [box.x + box.width / 2, box.y + box.height / 2] as const;
    await page.touchscreen.tap(...middle);
    // After 75 ms the closing sheet has moved «Удалить» to where «Отмена» was.
    await page.clock.runFor(75);
    await page.touchscreen.tap(...middle);
    // Lets the animation finish, so that the counts below see the final state.
    await page.clock.runFor(400);
  };

  await tapTwice('Удалить аккаунт');
  await expect(sheets).toHaveCount(1);
  await tapTwice('Отмена');
  await expect(sheets).toHaveCount(0);
  // The second tap landed where «Удалить» had moved, so an unchanged result shows that the closing
  // sheet ignored it.
  await expect(page.getByText('Итог: ничего')).toBeVisible();
});

test('after a short drag down or up the sheet springs back', async ({ page }) => {
  await open(page, 'Короткий лист', 'Напомнить');
  const rest = await topOf(page, 'Напомнить');

  // The first pixels only distinguish a drag from a tap. After them the card follows exactly.
  const pulled = await drag(page, 'Напомнить', 90);
  // Up to 20 of the 90 px may go into recognising the drag. If 10 are used up, for example, the
  // difference is 80.
  expect(pulled - rest).toBeGreaterThanOrEqual(70);
  expect(pulled - rest).toBeLessThanOrEqual(90);
  // The way back is animated, so the position is polled until it equals the one before the drag.
  await expect.poll(() => topOf(page, 'Напомнить')).toBe(rest);

  const lifted = await drag(page, 'Напомнить', -100);
  // Upwards the sheet resists: a pull of 100 px may lift it by 10 to 19 px only. The subtraction
  // is reversed because y grows downwards.
  expect(rest - lifted).toBeGreaterThanOrEqual(10);
  expect(rest - lifted).toBeLessThan(20);
  await expect.poll(() => topOf(page, 'Напомнить')).toBe(rest);
});

test('a sheet that its parent keeps open returns after a drag', async ({ page }) => {
  await open(page, 'Упрямый лист', 'Не сохранено');
  const rest = await topOf(page, 'Не сохранено');
  await drag(page, 'Не сохранено', 140);
  // The drag is long enough to ask for closing, and the counter proves that the parent was asked
  // exactly once. The sheet must then return by itself, since nothing removes it.
  await expect(page.getByText('Просьб закрыть: 1')).toBeVisible();
  await expect.poll(() => topOf(page, 'Не сохранено')).toBe(rest);

  await page.keyboard.press('Escape');
  await expect(sheet(page, 'Не сохранено')).toHaveCount(0);
});

test('a tall sheet stays on the screen and scrolls inside', async ({ page }) => {
  const title = 'Во сколько присылать утреннюю сводку';
  await open(page, 'Длинный лист', title);
  expect(await topOf(page, title)).toBeGreaterThan(0);

  const last = page.getByRole('button', { name: '23:00' });
  await expect(last).not.toBeInViewport();
  const rest = await topOf(page, title);
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 3000);
  await expect(last).toBeInViewport();
  // The heading has not moved, so the wheel scrolled the list and not the sheet as a whole.
  expect(await topOf(page, title)).toBe(rest);

  await last.click();
  await expect(sheet(page, title)).toHaveCount(0);
});

test('the keyboard focus stays inside the sheet, then returns to the button that opened it', async ({
  page,
}) => {
  await page.goto('/?section=sheets');
  const opener = page.getByRole('button', { name: 'Короткий лист' });
  // The button is focused and pressed by key, so that it certainly holds the focus before the
  // sheet opens.
  await opener.focus();
  await page.keyboard.press('Enter');
  await expect(sheet(page, 'Напомнить')).toBeVisible();

  for (let step = 0; step < 12; step++) {
    await page.keyboard.press('Tab');
    // Checked after each Tab, because focus that escaped could pass over the button and be
    // elsewhere by the end of the loop.
    await expect(opener).not.toBeFocused();
  }
  await page.keyboard.press('Escape');
  await expect(opener).toBeFocused();
});

test('while a sheet is closing, typed text goes to the page, which keeps the focus', async ({
  page,
}) => {
  await page.clock.install();
  await page.goto('/?section=sheets');
  // The match is exact because a short placeholder such as «Что» could also be part of a longer
  // one.
  const field = (name: string) => page.getByPlaceholder(name, { exact: true });
  await field('Что').fill('врач');
  await page.keyboard.press('Enter');
  await expect(sheet(page, 'Место')).toBeVisible();
  await expect(field('Где')).toBeFocused();

  // With the clock stopped, the sheet stays in its closing phase while the text is typed.
  await stopTime(page);
  await page.keyboard.press('Escape');
  await page.keyboard.type(' at 10');
  // The typed text follows «врач», so the field had the focus back at once and not only after the
  // animation.
  await expect(field('Что')).toHaveValue('врач at 10');

  // The focus moves on while the sheet is still closing. When the sheet is finally removed, it
  // must not pull the focus back to «Что».
  await page.keyboard.press('Tab');
  await page.clock.runFor(400);
  await expect(sheet(page, 'Место')).toHaveCount(0);
  await expect(field('С кем')).toBeFocused();
});
