/**
 * For a button that the keyboard passes over. On a phone it must stay one that can be focused, or a
 * screen reader could find it and not press it.
 */
export const offTab: { tabIndex?: -1 } = {};
