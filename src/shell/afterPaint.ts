/** A phone doesn't tell when a frame is on its glass. */
export const afterPaint = (then: () => void) => then();
