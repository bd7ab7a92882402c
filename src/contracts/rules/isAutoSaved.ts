import type { CardPayload } from '../chat/cards';

/** Тамиро has saved all records of the card without asking. */
export const isAutoSaved = ({ records }: CardPayload): boolean =>
  records.length > 0 && records.every(({ autoConfirmed }) => autoConfirmed);
