import { addMonthsWall } from '@/time/recordForm/repeats';
import {
  addWallDays,
  dayKey,
  dayRange,
  type InZone,
  type WallDate,
  wallFromDayKey,
  weekStart,
} from '@/time/wallDate';

export const AGENDA_SPAN_DAYS = 7;

/** Keys of the first day and of the day after the last. */
export type DaySpan = { first: string; end: string };

/** The month or the week around a day. */
export function pageSpan(day: WallDate, isMonth: boolean): DaySpan {
  const first = isMonth ? { ...day, day: 1 } : weekStart(day);
  const end = isMonth ? addMonthsWall(first, 1) : addWallDays(first, 7);
  return { first: dayKey(first), end: dayKey(end) };
}

/** Everything that the tab shows at once. A week's agenda goes on after the strip's last day. */
export function shownSpan(selected: WallDate, isMonth: boolean): DaySpan {
  const page = pageSpan(selected, isMonth);
  return isMonth ? page : { ...page, end: dayKey(addWallDays(selected, AGENDA_SPAN_DAYS)) };
}

export const instantsOf = ({ first, end }: DaySpan, zone: InZone) => ({
  from: dayRange(wallFromDayKey(first), zone).from,
  to: dayRange(wallFromDayKey(end), zone).from,
});

/** The period to fetch. It is enough for both views, so switching between them sends no request. */
export function queryWindow(selected: WallDate, zone: InZone) {
  const views = [shownSpan(selected, true), shownSpan(selected, false)];
  const [first = '', , , end = ''] = views.flatMap((view) => [view.first, view.end]).sort();
  return instantsOf({ first, end }, zone);
}
