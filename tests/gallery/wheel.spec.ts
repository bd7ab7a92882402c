/*
 * Checks the time wheels: scrolling, flinging, keys, taps and dragging by touch, and which time
 * «Готово» takes. `roll` scrolls with the mouse wheel, while `drag` sends touch events with
 * timestamps of its own to control the speed. `expectCentred` waits for a wheel to come to rest,
 * and `catchGliding` does the opposite: it stops the clock first, so that a test can act before
 * the wheel has settled. After that, a test must resume the clock before it expects further
 * animation.
 */
import { expect, type Locator, type Page, test } from '@playwright/test';
import { dayNamed } from '../named';
import { stopTime } from '../stopTime';
import { button, expectSelected, openSection, openSheet } from './pickers';

/**
 * The height of one row in pixels, which turns rows into distances: three rows are 144 px and take
 * the hours from 07 to 10.
 */
const ROW = 48;

const column = (within: Page | Locator, name: 'Часы' | 'Минуты') =>
  within.getByRole('group', { name });

async function middleOf(view: Locator) {
  const box = await view.boundingBox();
  if (!box) throw new Error('It is not on the page');
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** The row is selected, and the wheel has stopped with it in the middle. */
async function expectCentred(wheel: Locator, name: string) {
  await expectSelected(button(wheel, name));
  // A row can be selected while the wheel is still gliding, so the selection alone doesn't prove a
  // stop. The middles of the row and the wheel must also come within half a pixel of each other.
  const offCentre = async () => (await middleOf(button(wheel, name))).y - (await middleOf(wheel)).y;
  await expect.poll(offCentre).toBeCloseTo(0, 0);
}

/** Drags upwards with touch events, in ten steps of `stepMs`. The finger stays down. */
async function drag(wheel: Locator, distance: number, stepMs: number) {
  const { x, y } = await middleOf(wheel);
  // Playwright opens such a session only in Chromium, so these tests depend on that browser.
  const browser = await wheel.page().context().newCDPSession(wheel.page());
  const start = Date.now();
  // The events have explicit timestamps, so that the speed doesn't depend on the machine.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', step: number, pauseMs = 0) =>
    browser.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x, y: y - (distance * step) / 10 }],
      timestamp: (start + step * stepMs + pauseMs) / 1000,
    });
  // With a distance of 96 and steps of 8 ms, step 5 puts the finger 48 px higher, stamped 40 ms
  // after the start. A negative distance drags downwards, to earlier values.
  await touch('touchStart', 0);
  for (let step = 1; step <= 10; step++) await touch('touchMove', step);
  // The caller decides when to lift. `afterMs` only moves the timestamp of the lift, without any
  // real waiting: 0 keeps the speed of the drag and makes a fling, and a long pause makes none.
  return { lift: (afterMs = 0) => touch('touchEnd', 10, afterMs) };
}

async function roll(wheel: Locator, distance: number) {
  const { x, y } = await middleOf(wheel);
  // Wheel events go to whatever is under the pointer, so the mouse has to be over the column
  // first.
  await wheel.page().mouse.move(x, y);
  await wheel.page().mouse.wheel(0, distance);
}

/** Moves the wheel with the clock stopped, so that it is still gliding. */
async function catchGliding(wheel: Locator, rows: number, name: string) {
  // Stopping the clock after the scroll would leave the wheel time to settle.
  await stopTime(wheel.page());
  await roll(wheel, rows * ROW);
  await expectSelected(button(wheel, name));
}

test('the wheel follows scrolling, keys and taps, and offers an odd minute while it is set', async ({
  page,
}) => {
  await openSection(page, 'pickers');
  const sheet = await openSheet(button(page, 'Выбрать время'), 'Время');
  const [hours, minutes] = [column(sheet, 'Часы'), column(sheet, 'Минуты')];
  await expectCentred(hours, 'Часы 07');
  await expectCentred(minutes, 'Минуты 23');

  // From 07 this leads to 9.3 rows, and the wheel settles on the nearest one, 09.
  await roll(hours, 2.3 * ROW);
  await expectCentred(hours, 'Часы 09');
  await hours.focus();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowDown');
  await expectCentred(hours, 'Часы 11');
  await button(hours, 'Часы 12').tap();
  await expectCentred(hours, 'Часы 12');
  // Twelve rows in steps of five minutes, and 23 as an extra one while it is the value.
  await expect(minutes.getByRole('button')).toHaveCount(13);

  await page.keyboard.press('Tab');
  // The next row after 23 is 25. Once the wheel has left 23, that row disappears and twelve
  // remain.
  await page.keyboard.press('ArrowDown');
  await expect(minutes.getByRole('button')).toHaveCount(12);
  await expectCentred(minutes, 'Минуты 25');
  await button(sheet, 'Готово').click();
  await expect(page.getByTestId('time')).toHaveText('12:25');
});

test('the wheel keeps turning after a fling, and closing the sheet discards the time', async ({
  page,
}) => {
  await openSection(page, 'pickers');
  const sheet = await openSheet(button(page, 'Выбрать время'), 'Время');
  const hours = column(sheet, 'Часы');
  await (await drag(hours, 2 * ROW, 8)).lift();
  const centred = hours.locator('[aria-selected=true]');
  // The finger alone moves the wheel by two rows, from 07 to 09. An hour above 10 can only come
  // from turning on after the lift.
  await expect.poll(async () => Number(await centred.textContent())).toBeGreaterThan(10);

  await page.keyboard.press('Escape');
  await openSheet(button(page, 'Выбрать время'), 'Время');
  await expectCentred(hours, 'Часы 07');
});

test('«Готово» takes the time in the middle while the wheel is still turning', async ({ page }) => {
  await openSection(page, 'pickers');
  const sheet = await openSheet(button(page, 'Выбрать время'), 'Время');
  await catchGliding(column(sheet, 'Часы'), 3, 'Часы 10');
  await button(sheet, 'Готово').click();
  await expect(page.getByTestId('time')).toHaveText('10:23');

  // The first sheet can't finish closing, nor the next one open, while the clock stands still.
  await page.clock.resume();
  const when = await openSheet(button(page, 'Выбрать срок'), 'Когда');
  await when.getByRole('tab', { name: 'Время: Не указано' }).click();
  await expectCentred(column(when, 'Часы'), 'Часы 09');
  await catchGliding(column(when, 'Часы'), 2, 'Часы 11');
  await button(when, 'Готово').click();
  await expect(page.getByTestId('when')).toHaveText('2025-03-05, 11:00');
});

test('«Готово» refuses a time past the limit, even while the wheel is still turning', async ({
  page,
}) => {
  await openSection(page, 'reminders');
  const picker = await openSheet(button(page, 'Нескоро, в 9:30'), 'Напоминание');
  const sheet = await openSheet(button(picker, 'Напомнить в определённое время'), 'Напомнить в');
  await catchGliding(column(sheet, 'Часы'), 2, 'Часы 10');
  await button(sheet, 'Готово').click();
  await page.clock.resume();
  // The limit is 9:30 and the wheel shows 10. The first press is answered with the reason, and
  // only then is the button disabled.
  await expect(sheet.getByText('Начало в 9:30 — напомню не позже')).toBeVisible();
  await expect(button(sheet, 'Готово')).toBeDisabled();
});

// The wheel competes with a different gesture in each place, the scrolling of the page or the drag
// of the sheet, so both are tried.
for (const place of ['a page', 'a sheet']) {
  test(`dragging the wheel turns it and leaves ${place} where it is`, async ({ page }) => {
    await openSection(page, 'recordForm');
    const form =
      place === 'a page' ? page : await openSheet(button(page, 'Открыть задачу'), 'Задача');
    await button(form, dayNamed(7)).click();
    await button(form, 'Своё…').click();
    const hours = column(form, 'Часы');
    // The touch must land inside the screen, and `rest` has to be measured after this scroll, not
    // before it.
    await hours.scrollIntoViewIfNeeded();
    await expectCentred(hours, 'Часы 12');
    const rest = await middleOf(hours);

    const finger = await drag(hours, -2.5 * ROW, 50);
    // The form already shows the new time while the finger is still down.
    await expect(button(form, '10:00')).toBeVisible();
    // Half a second of rest before the lift, so that no fling carries the wheel further.
    await finger.lift(500);
    await expectCentred(hours, 'Часы 10');
    // The column itself is exactly where it was, so neither the page nor the sheet moved with the
    // finger.
    expect(await middleOf(hours)).toEqual(rest);

    await button(form, '10:00').click();
    await expect(hours).toHaveCount(0);
    await expectSelected(button(form, '10:00'));
  });
}
