/*
 * Finds the first title over the length limit, or gives null.
 */
import { MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';

export const overlongPurchase = (titles: readonly string[]) =>
  titles.find((title) => title.length > MAX_EVENT_FIELD_LENGTH) ?? null;
