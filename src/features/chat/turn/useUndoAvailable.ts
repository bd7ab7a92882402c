import { undoAvailable } from '@/contracts/rules/undoWindow';
import type { Instant } from '@/contracts/rules/zonedTime';

/**
 * Looks at the clock at every drawing. That takes a hook: the result of a plain call the compiler
 * would remember for as long as the entry stays the same.
 */
export const useUndoAvailable = (createdAt: Instant, moments: readonly (Instant | null)[] = []) =>
  undoAvailable(createdAt, moments, new Date());
