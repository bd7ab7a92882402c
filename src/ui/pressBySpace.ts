/** On phones, the space bar presses the focused control anyway. */
export const pressBySpace = (_press: () => void) => ({});
