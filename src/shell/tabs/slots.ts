import { spacing } from '@/design/tokens';
import { BAR_HEIGHT, COLUMN_MAX, TAB_PILL_PADDING } from '@/ui/barMetrics';

// All but `barSizes` also run on the UI thread, in every frame of a drag.

const SLOTS = 4;
export const DROP_HEIGHT = BAR_HEIGHT - 2 * TAB_PILL_PADDING;

/** The most that counts of a drag past either end. */
const DRAG_OVERSHOOT = 14;
const GIVE = 0.35;

/** The pill, its slots and the highlight under one of them, for a window this wide. */
export function barSizes(windowWidth: number) {
  const pillW = Math.min(windowWidth, COLUMN_MAX) - 2 * spacing.md;
  const slotW = (pillW - 2 * TAB_PILL_PADDING) / SLOTS;
  return { pillW, slotW, dropW: slotW - 4 };
}

export type BarSizes = ReturnType<typeof barSizes>;

export function clamp(value: number, low: number, high: number): number {
  'worklet';
  return Math.max(low, Math.min(high, value));
}

export function slotCenter(slot: number, { slotW }: BarSizes): number {
  'worklet';
  return TAB_PILL_PADDING + slotW * slot + slotW / 2;
}

/** Where the highlight's left edge rests, seen from the pill's. */
export function dropLeftFor(slot: number, sizes: BarSizes): number {
  'worklet';
  return slotCenter(slot, sizes) - sizes.dropW / 2;
}

/** The slot under the middle of the highlight; half-way between two it is the right one. */
export function nearestSlot(dropX: number, sizes: BarSizes): number {
  'worklet';
  return clamp(Math.round((dropX - dropLeftFor(0, sizes)) / sizes.slotW), 0, SLOTS - 1);
}

/** How much of the highlight a slot has: all of it when it rests there, none from a slot away. */
export function progressOf(slot: number, dropX: number, sizes: BarSizes): number {
  'worklet';
  return clamp(1 - Math.abs(dropX - dropLeftFor(slot, sizes)) / sizes.slotW, 0, 1);
}

/** Follows the finger within the pill and gives way only a little beyond its ends. */
export function held(wished: number, farthest: number): number {
  'worklet';
  const inside = clamp(wished, 0, farthest);
  return inside + GIVE * clamp(wished - inside, -DRAG_OVERSHOOT, DRAG_OVERSHOOT);
}
