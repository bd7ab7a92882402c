/*
 * Gives browser tests one set of locators for the memory screen and its dialog, and lets them list
 * and clear the stored items through the service API. Locators are looked up at the moment of use,
 * so they can be created before the sheet opens.
 */
import type { Page } from '@playwright/test';
import type { Conversation } from '../../service/testing/conversation';
import type { MemoryItem } from '../../src/contracts/memory';

/** The screen «Что Тамиро знает» and its sheet. */
export function memoryOn(page: Page) {
  const sheet = page.getByRole('dialog');
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  // If several buttons in the sheet share a name, the last in the DOM is taken, because a click on
  // an ambiguous locator throws.
  const inSheet = (name: string) => sheet.getByRole('button', { name, exact: true }).last();

  return {
    sheet,
    button,
    inSheet,
    add: button('Запомнить новое'),
    text: sheet.getByRole('textbox', { name: 'Что запомнить' }),
    /** Found by any part of its accessible name. */
    row: (words: string) => page.getByRole('button', { name: words }),
    filter: (name: string) => page.getByRole('radio', { name, exact: true }),
    choice: (name: string) => sheet.getByRole('radio', { name, exact: true }),
    onlyMine: sheet.getByRole('switch', { name: 'Только я', exact: true }),
    forget: async () => {
      await inSheet('Удалить сведение').click();
      await inSheet('Точно удалить сведение').click();
    },
  };
}

export const remembered = async (api: Conversation): Promise<MemoryItem[]> =>
  (await api.call('GET /memory')).items;

export async function forgetAll(api: Conversation) {
  // The list is read once, then deleted item by item; an empty one sends no DELETE.
  for (const { id } of await remembered(api)) await api.call(`DELETE /memory/${id}`);
}
