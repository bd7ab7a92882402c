/*
 * Gives tests about tasks a set of locators, and the steps that open and close a task's sheet.
 * openAs signs in, goes to ADDRESS and returns that set. Locators look their element up at each
 * use, so the set outlives changes of the page.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { pressable } from '../named';
import { signInAs, type Who } from '../people';

export const ADDRESS = '/lists?tab=tasks';

/** The tasks and a task's sheet: elements by their accessible names. */
export function choresOn(page: Page) {
  const sheet = page.getByRole('dialog', { name: 'Задача' });
  const button = (name: string | RegExp) => pressable(sheet, name);
  const box = (name: string) => page.getByRole('checkbox', { name, exact: true });
  const row = (title: string) =>
    page.getByRole('button').filter({ has: page.getByText(title, { exact: true }) });

  return {
    sheet,
    button,
    row,
    box: (title: string) => box(`Отметить выполненной: ${title}`),
    doneBox: (title: string) => box(`Вернуть в открытые: ${title}`),
    completed: page.getByRole('button', { name: 'Выполненные дела' }),
    title: sheet.getByRole('textbox', { name: 'Название задачи' }),
    note: sheet.getByRole('textbox', { name: 'Заметка' }),
    open: async (title: string) => {
      await row(title).click();
      await sheet.waitFor();
    },
    close: async () => {
      await button('Закрыть').last().click();
      // Waits until the sheet has left the page, so that a following open() can't take the closing
      // one for its own.
      await sheet.waitFor({ state: 'detached' });
    },
  };
}

export async function openAs(who: Who, page: Page, service: FamilyService) {
  await signInAs(who, page, service);
  await page.goto(ADDRESS);
  return choresOn(page);
}
