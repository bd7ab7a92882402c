import { SPEECH } from './limits';

/** Letters grow with the phone's, but only so far: the bubble has no room for more. */
export const LARGEST_FONT_SCALE = 1.1;

const LINE_H = 20;
export const TAG_H = 14;
export const ANSWER_H = 34;
export const GAP = 10;

/** The words' part of the tallest bubble, with room to spare. */
export const WORDS_MAX_H = SPEECH.maxLines * LINE_H + GAP;

/** The tallest bubble: the header is as high as it needs. */
export const SPEECH_MAX_H = 22 + WORDS_MAX_H + GAP + ANSWER_H + GAP + TAG_H;

/** How far the tail stands out from the bubble's right edge. */
export const TAIL_W = 18;
export const TAIL_H = 26;
/** Nearer to the top or the bottom the bubble's edge is round. */
const TAIL_INSET = 18;
/** Where the tail is widest, seen from its own top. */
const TAIL_MIDDLE = 13;

/** The tail points at the face, but never leaves the straight side of the bubble. */
export function tailTop(faceY: number, bubble: { y: number; height: number } | null) {
  if (!bubble) return TAIL_INSET;
  const lowest = bubble.height - TAIL_H - TAIL_INSET;
  return Math.max(TAIL_INSET, Math.min(lowest, faceY - bubble.y - TAIL_MIDDLE));
}
