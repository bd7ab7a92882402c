import { addMonthsWall } from '@/time/recordForm/repeats';
import {
  addWallDays,
  CALENDAR_NAV_AHEAD_MONTHS,
  CALENDAR_NAV_BACK_MONTHS,
  clampMonth,
  dayKey,
  type Month,
  type WallDate,
} from '@/time/wallDate';

export type Direction = -1 | 1;

function monthAfter({ year, month }: Month, months: number): Month {
  const first = addMonthsWall({ year, month, day: 1 }, months);
  return { year: first.year, month: first.month };
}

const isSameMonth = (a: Month, b: Month) => a.year === b.year && a.month === b.month;

/** The first and the last month that can be opened. */
export const monthBounds = (today: WallDate) => ({
  back: monthAfter(today, -CALENDAR_NAV_BACK_MONTHS),
  ahead: monthAfter(today, CALENDAR_NAV_AHEAD_MONTHS),
});

/**
 * The day that a step selects. If the step is refused, this is the selected day itself. A link can
 * select a day beyond the bounds: from there a month's step leads to the nearest bound.
 */
export function stepSelection(
  selected: WallDate,
  today: WallDate,
  isMonth: boolean,
  direction: Direction,
): WallDate {
  const { back, ahead } = monthBounds(today);
  if (!isMonth) {
    const day = addWallDays(selected, 7 * direction);
    return isSameMonth(clampMonth(day, back, ahead), day) ? day : selected;
  }
  const month = clampMonth(monthAfter(selected, direction), back, ahead);
  if (isSameMonth(month, selected)) return selected;
  return isSameMonth(month, today) ? today : { ...month, day: 1 };
}

export const canStep: (...step: Parameters<typeof stepSelection>) => boolean = (
  selected,
  ...rest
) => dayKey(stepSelection(selected, ...rest)) !== dayKey(selected);
