import { spacing } from '@/design/tokens';

// From the bottom of the screen upwards: a gap, the pill with the tabs, a gap, the dock. Anything
// that floats above the bar is positioned by `tabBarTop`.

export const BAR_HEIGHT = 64;
export const DOCK_HEIGHT = 52;
export const DOCK_GAP = 8;
/** The app never grows wider than this column. */
export const COLUMN_MAX = 480;
export const TAB_PILL_PADDING = 6;
/** Bottom padding of content that scrolls under the bar. */
export const FLOATING_BAR_CLEARANCE = 184;
/** Dragging the tab highlight and swiping between tabs works on this platform. */
export const dragSafe = true;
export const nativeTabBar = false;

const TABS = 4;

/** The bar overlaps the system's navigation strip a little, but never touches the screen's edge. */
export const barBottomInset = (safeBottom: number) => Math.max(safeBottom - 10, 12);

export const tabPillTop = (safeBottom: number) => barBottomInset(safeBottom) + BAR_HEIGHT;

export const tabBarTop = (safeBottom: number) => tabPillTop(safeBottom) + DOCK_GAP + DOCK_HEIGHT;

/** Where a new record flies to: the middle of a tab, in window coordinates. */
export function tabSlotCenter(
  index: number,
  windowWidth: number,
  windowHeight: number,
  safeBottom: number,
): { x: number; y: number } {
  const column = Math.min(windowWidth, COLUMN_MAX);
  const slot = (column - 2 * spacing.md - 2 * TAB_PILL_PADDING) / TABS;
  return {
    x: (windowWidth - column) / 2 + spacing.md + TAB_PILL_PADDING + slot * (index + 0.5),
    y: windowHeight - tabPillTop(safeBottom) + BAR_HEIGHT / 2,
  };
}
