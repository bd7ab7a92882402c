/*
 * Checks that a task row and a switch report their state through accessibility attributes, and
 * that presses by mouse and keyboard reach the right part of them.
 */
import { expect, test } from '@playwright/test';

test.beforeEach(({ page }) => page.goto('/?section=tasks'));

test('the checkbox ticks the task, and the rest of the row opens it', async ({ page }) => {
  const title = 'Забрать Льва с тренировки';
  const box = page.getByRole('checkbox', { name: title });
  // The accessible name says what a press will do, so it changes with the state. The locator keeps
  // matching because both versions contain the title.
  await expect(box).toHaveAccessibleName(`Отметить выполненной: ${title}`);

  await box.click();
  await expect(box).toHaveAttribute('aria-checked', 'true');
  await expect(box).toHaveAccessibleName(`Вернуть в открытые: ${title}`);
  // The click left the focus on the checkbox, so the keys go to it. Space and Enter each toggle it
  // once.
  await page.keyboard.press('Space');
  await expect(box).toHaveAttribute('aria-checked', 'false');
  await page.keyboard.press('Enter');
  await expect(box).toHaveAttribute('aria-checked', 'true');
  // Three toggles have not opened the task even once.
  await expect(page.getByText('Открыта: 0')).toBeVisible();

  await page.getByText(title).click();
  await expect(page.getByText('Открыта: 1')).toBeVisible();
  await expect(box).toHaveAttribute('aria-checked', 'true');
});

test('a switch shows the value of its prop, not the last press', async ({ page }) => {
  const stars = page.getByRole('switch', { name: 'Звёзды за задачу' });
  await stars.click();
  await expect(stars).toHaveAttribute('aria-checked', 'true');
  await page.keyboard.press('Space');
  await expect(stars).toHaveAttribute('aria-checked', 'false');

  const stubborn = page.getByRole('switch', { name: 'Стоит на своём' });
  await stubborn.click();
  // The prop of this switch doesn't follow the press, so it has to be on afterwards.
  await expect(stubborn).toHaveAttribute('aria-checked', 'true');
});
