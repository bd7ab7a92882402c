/**
 * Browsers ring whatever has the focus. A text field shows it by its cursor, and round the whole
 * screen a ring tells nothing.
 */
export const noRing = { outlineStyle: 'solid', outlineWidth: 0 } as const;
