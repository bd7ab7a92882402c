import { MAX_PRIZE_PRICE } from '@/contracts/constants';
import type { Prize } from '@/contracts/rewards';

/** A prize that isn't saved yet. */
export type PrizeTemplate = Omit<Prize, 'id'>;

/** What the sheet opens with. */
export type PrizeSource = Prize | PrizeTemplate;

export const BLANK_PRIZE: PrizeTemplate = { title: '', price: 10, repeatable: true };

export const isSaved = (source: PrizeSource): source is Prize => 'id' in source;

/** The price is what was typed: digits, perhaps none. */
export type PrizeForm = { title: string; price: string; repeatable: boolean };

export const formOf = ({ title, price, repeatable }: PrizeSource): PrizeForm => ({
  title,
  price: String(price),
  repeatable,
});

export const isValidPrice = (digits: string) =>
  Number(digits) >= 1 && Number(digits) <= MAX_PRIZE_PRICE;

/** The prize to save; null while the form is invalid. */
export function prizeOfForm({ title, price, repeatable }: PrizeForm): PrizeTemplate | null {
  if (title.trim() === '' || !isValidPrice(price)) return null;
  return { title: title.trim(), price: Number(price), repeatable };
}
