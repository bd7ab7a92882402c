import { MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';

/** The comma of «2,5 кг» is none. */
const SEPARATOR = /[;\n]|,(?!\d)|(?<!\d),/;

/** «Молоко, хлеб; молоко» → «Молоко» and «хлеб» */
export function splitPurchaseInput(text: string): string[] {
  const titles = new Map<string, string>();
  for (const piece of text.split(SEPARATOR)) {
    const title = piece.trim();
    const same = title.toLowerCase();
    if (title && !titles.has(same)) titles.set(same, title);
  }
  return [...titles.values()];
}

export const overlongPurchase = (titles: readonly string[]) =>
  titles.find((title) => title.length > MAX_EVENT_FIELD_LENGTH) ?? null;
