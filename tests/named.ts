import type { Locator, Page } from '@playwright/test';

/** A button or a radio button with this name. */
export function pressable(within: Page | Locator, name: string | RegExp) {
  const named = { name, exact: true };
  return within.getByRole('button', named).or(within.getByRole('radio', named));
}

/** Matches «четверг, 6 марта», whatever follows. */
export const dayNamed = (day: number | string) => new RegExp(`^[а-я]+, ${day}(?!\\d)`);

/** A tab of «Списки», with its count or without. */
export const sectionTab = (page: Page, label: 'Задачи' | 'Покупки' | 'Заметки') =>
  page.getByRole('tab', { name: label });
