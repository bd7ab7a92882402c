import { capitalize } from '../capitalize';

// A comma between two digits belongs to its number: «молоко 3,2%».
const BETWEEN_ITEMS = /;|(?<!\d),|,(?!\d)|\sи(?=\s)/;
const CLOSING_MARKS = /(?<![.!])[.!]+$/;

/** «молоко, хлеб и яйца.» → Молоко, Хлеб, Яйца */
export const purchaseItems = (text: string): string[] =>
  text
    .split(BETWEEN_ITEMS)
    .map((item) => capitalize(item.trim().replace(CLOSING_MARKS, '').trimEnd()))
    .filter(Boolean);
