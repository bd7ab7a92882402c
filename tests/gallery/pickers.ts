import { expect, type Locator, type Page } from '@playwright/test';
import { pressable } from '../named';

/** The clock starts on Wednesday, 5 March 2025, at 10:00 in Moscow, and runs on. */
export async function openSection(page: Page, section: string) {
  await page.clock.install({ time: '2025-03-05T10:00:00+03:00' });
  await page.goto(`/?section=${section}`);
}

export const button = pressable;

/** Opens a sheet, and waits until its animation is over and its buttons can be pressed. */
export async function openSheet(opener: Locator, title: string) {
  await opener.click();
  const sheet = opener.page().getByRole('dialog', { name: title, exact: true });
  await button(sheet, 'Закрыть').last().click({ trial: true });
  return sheet;
}

export const expectSelected = (choice: Locator) =>
  expect(
    choice.and(choice.page().locator('[aria-pressed=true], [aria-checked=true]')),
  ).toBeVisible();
