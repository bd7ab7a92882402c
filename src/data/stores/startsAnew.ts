/**
 * Whether a form was emptied while typing: the next words are another record then, and no
 * correction of the last one. Typing over a selection leaves only the first new letter.
 */
export const startsAnew = (text: string) => text.trim().length < 2;
