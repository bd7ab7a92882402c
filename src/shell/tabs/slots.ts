import { spacing } from '@/design/tokens';
import { BAR_HEIGHT, COLUMN_MAX, TAB_PILL_PADDING } from '@/ui/barMetrics';

// The functions that take a slot's width also run on the UI thread, in every frame of a drag.

const SLOTS = 4;
const DROP_MARGIN = 2;
export const DROP_HEIGHT = BAR_HEIGHT - 2 * TAB_PILL_PADDING;

const OVERSHOOT = 14;
const GIVE = 0.35;

/** The pill, its slots and the highlight under one of them, for a window this wide. */
export function barSizes(windowWidth: number) {
  const pillW = Math.min(windowWidth, COLUMN_MAX) - 2 * spacing.md;
  const slotW = (pillW - 2 * TAB_PILL_PADDING) / SLOTS;
  return { pillW, slotW, dropW: slotW - 2 * DROP_MARGIN };
}

export type BarSizes = ReturnType<typeof barSizes>;

export function clamp(value: number, low: number, high: number): number {
  'worklet';
  return Math.max(low, Math.min(high, value));
}

/** Where the highlight's left edge rests, seen from the pill's. */
export function dropLeftFor(slot: number, slotW: number): number {
  'worklet';
  return TAB_PILL_PADDING + slotW * slot + DROP_MARGIN;
}

/** The slot under the middle of the highlight; half-way between two it is the right one. */
export function nearestSlot(dropLeft: number, slotW: number): number {
  'worklet';
  return clamp(Math.round((dropLeft - dropLeftFor(0, slotW)) / slotW), 0, SLOTS - 1);
}

/** How much of the highlight a slot has: all of it when it rests there, none from a slot away. */
export function shareOf(slot: number, dropLeft: number, slotW: number): number {
  'worklet';
  return clamp(1 - Math.abs(dropLeft - dropLeftFor(slot, slotW)) / slotW, 0, 1);
}

/** Follows the finger within the pill and gives way only a little beyond its ends. */
export function held(wished: number, farthest: number): number {
  'worklet';
  const inside = clamp(wished, 0, farthest);
  return inside + GIVE * clamp(wished - inside, -OVERSHOOT, OVERSHOOT);
}
