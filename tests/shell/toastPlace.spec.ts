/*
 * Measures the gap under an open toast while the screens below it change: calendar, record, form.
 * `room` gives the gap in whole pixels, and the held DELETE keeps the toast open throughout.
 */
import type { Locator } from '@playwright/test';
import { expect, test } from '../capture/line';
import { holdAnswers } from '../holdAnswers';

const SCREEN = 844;
const GAP = 12;

test('a toast stays open on the next screen, above its buttons or at the bottom', async ({
  page,
  line,
}) => {
  const toast = page.getByRole('alert');
  /** The space between the toast and the element below it. */
  const room = async (below?: Locator) => {
    // Without a toast the result is the lower edge itself, such as 844, so a poll for 12 goes on.
    const { y = 0, height = 0 } = (await toast.boundingBox()) ?? {};
    const next = below ? (await below.boundingBox())?.y : SCREEN;
    return Math.round((next ?? 0) - y - height);
  };

  await page.goto('/calendar');
  await line.open('сегодня в 18 врач');
  await line.press('Добавить');
  // The toast stays open until the undo has its response.
  await holdAnswers(page, '/events/*', 'DELETE');
  await line.press('Отменить');
  await expect.poll(() => room(line.button('Спроси Тамиро'))).toBe(GAP);

  await page.getByRole('button', { name: /^Врач/ }).click();
  await expect.poll(() => room()).toBe(GAP);
  await line.press('Изменить');
  const save = line.button('Сохранить');
  // Here 12 to 35 pixels will do.
  await expect.poll(() => room(save)).toBeGreaterThanOrEqual(GAP);
  expect(await room(save)).toBeLessThan(3 * GAP);
});
