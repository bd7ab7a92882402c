/*
 * Checks in the profile section that a colour held by another member can't be taken, while a free
 * one replaces the current choice.
 */
import { expect, test } from '@playwright/test';

test('another member’s colour is labelled with their name and can’t be chosen', async ({
  page,
}) => {
  await page.goto('/?section=profile');
  const own = page.getByRole('radio', { name: 'Цвет 1', exact: true });
  const taken = page.getByRole('radio', { name: 'Цвет занят: Глеб' });
  await expect(own).toHaveAttribute('aria-checked', 'true');
  // `force` skips the wait for an enabled control, so the click is sent even if the colour is
  // disabled.
  await taken.click({ force: true });
  await expect(own).toHaveAttribute('aria-checked', 'true');

  await page.getByRole('radio', { name: 'Цвет 3' }).click();
  await expect(page.getByRole('radio', { name: 'Цвет 3' })).toHaveAttribute('aria-checked', 'true');
  await expect(own).toHaveAttribute('aria-checked', 'false');
});
