import { spacing } from '@/design/tokens';
import { BAR_HEIGHT, COLUMN_MAX, TAB_PILL_PADDING } from '@/ui/barMetrics';

// Worklets, except for `barSizes`: they run in every frame of a drag.

const SLOTS = 4;
export const DROP_HEIGHT = BAR_HEIGHT - 2 * TAB_PILL_PADDING;

/** A drag beyond either end of the bar counts only up to this distance. */
const DRAG_OVERSHOOT = 14;
const GIVE = 0.35;

/** The widths of the bar, of a slot and of the highlight. */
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

/** The left edge of the highlight under this slot, from the left edge of the bar. */
export function dropLeftFor(slot: number, sizes: BarSizes): number {
  'worklet';
  return slotCenter(slot, sizes) - sizes.dropW / 2;
}

/** The slot under the middle of the highlight. Exactly between two it is the right one. */
export function nearestSlot(dropX: number, sizes: BarSizes): number {
  'worklet';
  return clamp(Math.round((dropX - dropLeftFor(0, sizes)) / sizes.slotW), 0, SLOTS - 1);
}

/** 1 if the highlight is exactly under the slot, 0 from a slot's width away. */
export function progressOf(slot: number, dropX: number, sizes: BarSizes): number {
  'worklet';
  return clamp(1 - Math.abs(dropX - dropLeftFor(slot, sizes)) / sizes.slotW, 0, 1);
}

/** The highlight's left edge during a drag. Beyond the ends it moves less than the finger. */
export function held(wished: number, farthest: number): number {
  'worklet';
  const inside = clamp(wished, 0, farthest);
  return inside + GIVE * clamp(wished - inside, -DRAG_OVERSHOOT, DRAG_OVERSHOOT);
}
