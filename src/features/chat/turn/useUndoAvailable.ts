import { undoAvailable } from '@/contracts/rules/undoWindow';
import type { Instant } from '@/contracts/rules/zonedTime';

/**
 * Reads the clock on every render. It has to be a hook, because React Compiler would memoise a
 * plain call until the entry changes.
 */
export const useUndoAvailable = (createdAt: Instant, moments: readonly (Instant | null)[] = []) =>
  undoAvailable(createdAt, moments, new Date());
