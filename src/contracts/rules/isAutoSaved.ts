import type { CardPayload } from '../chat/cards';

/** Тамиро has filed all of it without asking. */
export const isAutoSaved = ({ records }: CardPayload): boolean =>
  records.length > 0 && records.every(({ autoConfirmed }) => autoConfirmed);
