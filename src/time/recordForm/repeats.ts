/*
 * Translates between the repeat choices of a form, lists of weekdays and the payload for a new
 * series. `repeatDays` turns a choice into weekdays, and `repeatKind` finds the choice again by
 * trying each one, which also decides the label. For the payload, `seriesPayload` moves the start
 * to the first matching weekday before the end is worked out, so the end is measured from a day
 * that belongs to the series. Null weekdays mean no repeat throughout.
 */
import type { CreateRepeat } from '@/contracts/calendar';
import { WEEKDAYS_SHORT } from '@/contracts/rules/formats';
import { normalizeWeekdays } from '@/contracts/rules/repeats';
import { daysInMonth, mondayFirst } from '@/contracts/rules/zonedTime';
import { isSameList } from '../isSameList';
import { addWallDays, dayKey, type WallDate, wallWeekday } from '../wallDate';

/** 0 is Sunday. */
type Weekdays = readonly number[];

export const REPEAT_CHOICES = ['none', 'weekly', 'weekdays', 'daily'] as const;
/**
 * `custom` stays out of `REPEAT_CHOICES` because it is the fallback when no offered choice
 * matches.
 */
export type RepeatChoice = (typeof REPEAT_CHOICES)[number] | 'custom';

export const REPEAT_ENDS_MONTHS = [1, 3, 6] as const;
export const DEFAULT_REPEAT_MONTHS = 3;

const LABELS = {
  none: 'Не повторять',
  weekly: 'Каждую неделю',
  weekdays: 'По будням',
  daily: 'Каждый день',
};

export function repeatDays(
  choice: RepeatChoice,
  custom: Weekdays | null,
  day: WallDate,
): number[] | null {
  switch (choice) {
    case 'none':
      return null;
    case 'weekly':
      return [wallWeekday(day)];
    case 'weekdays':
      return [1, 2, 3, 4, 5];
    case 'daily':
      return [0, 1, 2, 3, 4, 5, 6];
    case 'custom':
      // A copy, so that callers can't change the list passed in.
      return custom && [...custom];
  }
}

export function repeatKind(weekdays: Weekdays | null, day: WallDate): RepeatChoice {
  if (!weekdays) return 'none';
  const sorted = normalizeWeekdays(weekdays);
  // «Weekly» depends on the day: [3] matches it on a Wednesday, while [1] falls through to
  // `custom`. `none` yields null and can't match here.
  const offered = REPEAT_CHOICES.find((choice) => {
    const days = repeatDays(choice, null, day);
    return days && isSameList(days, sorted);
  });
  return offered ?? 'custom';
}

/** «Каждую неделю», «По будням», «По пн, ср, вс» */
export function repeatLabel(weekdays: Weekdays | null, day: WallDate): string {
  const kind = repeatKind(weekdays, day);
  if (kind !== 'custom') return LABELS[kind];
  // Sunday is 0 but belongs at the end of the week: [0, 6] becomes «По сб, вс».
  const days = [...(weekdays ?? [])].sort((a, b) => mondayFirst(a) - mondayFirst(b));
  return `По ${days.map((weekday) => WEEKDAYS_SHORT[weekday]).join(', ')}`;
}

/** A month after 31 January is the last day of February. */
export function addMonthsWall(from: WallDate, months: number): WallDate {
  // Counting months from zero lets the year roll over in both directions. November 2025 plus 3
  // gives remainder 1, so February 2026, and day 30 is cut to 28.
  const count = from.year * 12 + from.month - 1 + months;
  const year = Math.floor(count / 12);
  const month = (count % 12) + 1;
  return { year, month, day: Math.min(from.day, daysInMonth(year, month)) };
}

export function firstRepeatDay(day: WallDate, weekdays: Weekdays): WallDate {
  const start = wallWeekday(day);
  // Adding 7 avoids negative remainders. From Wednesday, Friday is 2 days away and Monday 5; the
  // start's own weekday gives 0.
  const waits = weekdays.map((weekday) => (weekday - start + 7) % 7);
  // `Math.min` without arguments is Infinity, so an empty list has to return the day itself.
  return waits.length === 0 ? day : addWallDays(day, Math.min(...waits));
}

/** The chosen last day, unless the series has since been moved past it. */
export const repeatUntil = (own: WallDate | null | undefined, first: WallDate): WallDate | null =>
  own && dayKey(own) >= dayKey(first) ? own : null;

export const repeatPayload = (
  weekdays: Weekdays | null,
  lastDay: WallDate,
): CreateRepeat | undefined =>
  weekdays ? { weekdays: normalizeWeekdays(weekdays), endsOn: dayKey(lastDay) } : undefined;

/** `endOf` gets the first day on which the series really takes place. */
export const seriesPayload = (
  weekdays: Weekdays | null,
  start: WallDate,
  endOf: (first: WallDate) => WallDate,
): CreateRepeat | undefined =>
  weekdays ? repeatPayload(weekdays, endOf(firstRepeatDay(start, weekdays))) : undefined;
