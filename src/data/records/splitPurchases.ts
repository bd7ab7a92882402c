/*
 * Splits purchases by whether `boughtAt` is set, keeping their order.
 */
import type { Purchase } from '@/contracts/lists';

export const splitPurchases = (purchases: readonly Purchase[]) => ({
  toBuy: purchases.filter(({ boughtAt }) => !boughtAt),
  bought: purchases.filter(({ boughtAt }) => boughtAt),
});
