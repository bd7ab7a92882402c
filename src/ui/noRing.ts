/**
 * Removes the browser's focus ring. A text field shows its focus by the cursor, and a ring round
 * the whole screen tells nothing.
 */
export const noRing = { outlineStyle: 'solid', outlineWidth: 0 } as const;
