/** Phones press a focused control by the space bar themselves. */
export const pressBySpace = (_press: () => void) => ({});
