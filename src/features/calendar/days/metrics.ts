/**
 * Gap between day cells, and their heights in both views.
 */
export const CELL_GAP = 3;
export const WEEK_CELL_HEIGHT = 52;
export const MONTH_CELL_HEIGHT = 70;
