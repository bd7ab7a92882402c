/*
 * Shared tools for the shopping list tests. Locators find elements on a page by their accessible
 * names, while listed and stock work on the service directly as Anna, without a browser. Tests use
 * the first to act and the second to prepare the list or to check what was really saved.
 */
import type { Page } from '@playwright/test';
import type { Purchase } from '../../src/contracts/lists';
import type { FamilyService } from '../familyService';
import { askAsAnna, FAMILY } from '../people';

export const PURCHASES = `${FAMILY}/purchases`;
export const ADDRESS = '/lists?tab=purchases';

/** The label may go on with the amount and the author. */
const begins = (words: string) => new RegExp(`^${RegExp.escape(words)}(,|$)`);

/** The shopping list's elements, by their accessible names. */
export const shopOn = (page: Page) => ({
  toggle: page.getByRole('switch', { name: 'Я в магазине' }),
  newOne: page.getByRole('button', { name: 'Новая покупка' }),
  field: page.getByRole('textbox', { name: 'Добавить покупку' }),
  sheet: page.getByRole('dialog', { name: 'Покупка' }),
  box: (title: string) => page.getByRole('checkbox', { name: begins(`Куплено: ${title}`) }),
  row: (title: string) => page.getByRole('button', { name: begins(`Покупка: ${title}`) }),
  largeRow: (title: string) =>
    page.getByRole('button', { name: begins(`Отметить купленным: ${title}`) }),
  // The whole label must match, so the amount belongs to it: «Молоко 2 л», not «Молоко».
  chip: (label: string) =>
    page.getByRole('button', { name: `Вернуть в список: ${label}`, exact: true }),
  button: (name: string) => page.getByRole('button', { name, exact: true }),
});

/** «Товар 1», «Товар 2», … */
export const goods = (count: number) => Array.from({ length: count }, (_, at) => `Товар ${at + 1}`);

/**
 * Reads the list as Anna sees it, so her own private purchases are included.
 */
export async function listed(service: FamilyService): Promise<Purchase[]> {
  const ask = await askAsAnna(service);
  return (await ask('GET /purchases')).purchases;
}

/** Replaces the demo family's shopping list. */
export async function stock(service: FamilyService, titles: string[]) {
  // Each request waits for the one before, so purchases are created in the order of the titles.
  // Every title is a separate POST to the batch address, which tests that count those requests
  // must allow for.
  const ask = await askAsAnna(service);
  for (const { id } of await listed(service)) await ask(`DELETE /purchases/${id}`);
  for (const title of titles) await ask('POST /purchases/batch', { items: [{ title }] });
  return listed(service);
}
