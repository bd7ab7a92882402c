/**
 * For a button that the Tab key skips. On a phone it must stay focusable, or a screen reader could
 * find the button and not press it.
 */
export const offTab: { tabIndex?: -1 } = {};
