/**
 * Replaces error reporting with spies that send nothing anywhere.
 */
export const initErrorTracking = vi.fn();
export const reportError = vi.fn();
