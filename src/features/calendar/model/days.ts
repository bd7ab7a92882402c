import type { CalendarEntry } from '@/contracts/calendar';
import { isRecordOf } from '@/contracts/rules/isRecordOf';
import {
  addWallDays,
  dayKey,
  monthMatrix,
  sortedByStart,
  type WallDate,
  weekStart,
} from '@/time/wallDate';
import { AGENDA_SPAN_DAYS } from './spans';

/** Filter value for the whole family, in place of a member's id. */
export const EVERYBODY = 'all';

/** Records by the key of each day on which they are shown. */
export type Buckets = ReadonlyMap<string, readonly CalendarEntry[]>;

export type AgendaDay = { wall: WallDate; key: string; entries: readonly CalendarEntry[] };

export type DayCell = AgendaDay & {
  isToday: boolean;
  isPast: boolean;
  isSelected: boolean;
  isWeekend: boolean;
};

/** Always the same array, so that free days don't re-render. */
const NO_ENTRIES: readonly CalendarEntry[] = [];

export const visibleEntries = (records: readonly CalendarEntry[], who: string) =>
  sortedByStart(
    records.filter(
      (record) =>
        record.status === 'CONFIRMED' &&
        record.startsAt !== null &&
        (who === EVERYBODY || isRecordOf(who, record)),
    ),
  );

/** Monday to Sunday. */
export const weekCells = (selected: WallDate, today: WallDate, buckets: Buckets): DayCell[] =>
  daysFrom(weekStart(selected), 7).map(cellMaker(selected, today, buckets));

/** Whole weeks, with null for the days of other months. */
export function monthCells(selected: WallDate, today: WallDate, buckets: Buckets) {
  const cellOf = cellMaker(selected, today, buckets);
  return monthMatrix(selected)
    .flat()
    .map((cell, place) => cell && cellOf(cell.wall, place));
}

export const agendaDays = (selected: WallDate, isMonth: boolean, buckets: Buckets): AgendaDay[] =>
  daysFrom(selected, isMonth ? 1 : AGENDA_SPAN_DAYS).map((wall) => dayOf(wall, buckets));

const daysFrom = (first: WallDate, length: number) =>
  Array.from({ length }, (_, days) => addWallDays(first, days));

function dayOf(wall: WallDate, buckets: Buckets): AgendaDay {
  const key = dayKey(wall);
  return { wall, key, entries: buckets.get(key) ?? NO_ENTRIES };
}

function cellMaker(selected: WallDate, today: WallDate, buckets: Buckets) {
  const selectedKey = dayKey(selected);
  const todayKey = dayKey(today);
  return (wall: WallDate, place: number): DayCell => {
    const day = dayOf(wall, buckets);
    return {
      ...day,
      isToday: day.key === todayKey,
      isPast: day.key < todayKey,
      isSelected: day.key === selectedKey,
      isWeekend: place % 7 >= 5,
    };
  };
}
