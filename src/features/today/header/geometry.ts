import { COLUMN_MAX } from '@/ui/barMetrics';
import { SPEECH_MAX_H, TAIL_W } from '../speech/bubbleSize';

// The bubble is on the left, with Тамиро next to it on the upper edge of the card below. In his
// square frame he takes up 0.3 to 0.7 of the width and 0.88 of the height. His face is at 0.45.

export const SIDE = 20;
/** The bubble's area is between the date above it and the card that overlaps the header. */
export const SPEECH_TOP = 82;
export const SPEECH_BOTTOM = 42;
export const SKY_HEADER_H = SPEECH_TOP + SPEECH_MAX_H + 12 + SPEECH_BOTTOM;
/** How far the card below overlaps the header. */
export const FOCUS_OVERLAP = 34;

const BUBBLE_MAX_W = 210;
const EDGE = 34;
const SINKS = 4;

export function headerGeometry(windowWidth: number) {
  const width = Math.min(windowWidth, COLUMN_MAX);
  const size = width >= 390 ? 260 : 215;
  /** The width of his figure, the bubble's tail and the gaps around them. */
  const reserve = EDGE + 0.4 * size + TAIL_W + 14 - SIDE;
  const room = width - 2 * SIDE - reserve;
  // Once the bubble has its full width, he moves away from the edge to stay next to it.
  const spare = Math.max(0, room - BUBBLE_MAX_W);
  const top = SKY_HEADER_H - FOCUS_OVERLAP - 0.88 * size + SINKS;

  return {
    mascot: { size, top, right: EDGE - 0.3 * size + spare },
    /** Within his square frame. It ends where the card begins. */
    hitBox: {
      left: 0.3 * size,
      top: 0.11 * size,
      width: 0.4 * size,
      height: 0.77 * size - SINKS,
    },
    bubble: { width: Math.min(BUBBLE_MAX_W, room), right: SIDE + reserve + spare },
    /** Measured from the top of the bubble's area. */
    faceY: top + 0.45 * size - SPEECH_TOP,
  };
}
