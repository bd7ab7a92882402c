/** Calls back at once: phones don't report when a frame is visible. */
export const afterPaint = (then: () => void) => then();
