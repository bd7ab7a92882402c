import type { Locator, Page } from '@playwright/test';

/** What is pressed by this name: a button, or one of several answers. */
export function pressable(within: Page | Locator, name: string | RegExp) {
  const named = { name, exact: true };
  return within.getByRole('button', named).or(within.getByRole('radio', named));
}

/** «четверг, 6 марта», whatever else is said of it. */
export const dayNamed = (day: number | string) => new RegExp(`^[а-я]+, ${day}(?!\\d)`);

/** A tab of «Списки», with its count or without. */
export const sectionTab = (page: Page, label: 'Задачи' | 'Покупки' | 'Заметки') =>
  page.getByRole('tab', { name: label });
