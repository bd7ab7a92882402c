import { SPEECH } from './limits';

/** The bubble has no room for a larger font. */
export const LARGEST_FONT_SCALE = 1.1;

const LINE_H = 20;
export const TAG_H = 14;
export const ANSWER_H = 34;
export const GAP = 10;

/** Maximum height of the text, with some room to spare. */
export const WORDS_MAX_H = SPEECH.maxLines * LINE_H + GAP;

/** Height of the tallest bubble, for which the header has room. */
export const SPEECH_MAX_H = 22 + WORDS_MAX_H + GAP + ANSWER_H + GAP + TAG_H;

/** How far the tail sticks out of the bubble's right edge. */
export const TAIL_W = 18;
export const TAIL_H = 26;
/** Closer to the top or the bottom, the bubble's edge is round. */
const TAIL_INSET = 18;
/** Distance from the tail's top to its widest point. */
const TAIL_MIDDLE = 13;

/** The tail points at his face, but stays on the straight part of the bubble's edge. */
export function tailTop(faceY: number, bubble: { y: number; height: number } | null) {
  if (!bubble) return TAIL_INSET;
  const lowest = bubble.height - TAIL_H - TAIL_INSET;
  return Math.max(TAIL_INSET, Math.min(lowest, faceY - bubble.y - TAIL_MIDDLE));
}
