import { MINUTES_PER_DAY, MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import {
  addWallDays,
  dayKey,
  dayRange,
  type WallDate,
  wallDateTimeToUtc,
  wallOfInstant,
} from '../wallDate';
import { dateChipLabel } from './dayLabels';
import {
  isSameTime,
  minuteOfDay,
  shortTimeLabel,
  timeOfInstant,
  timeOfMinute,
  type WallTime,
} from './wallTime';

export const DEFAULT_DURATION_MIN = 60;
export const DURATION_PRESETS_MIN = [30, 60, 90, 120] as const;
export const MIN_DURATION_MIN = 5;
export const MAX_DURATION_MIN = 1440;

export type DurationEnd = {
  time: WallTime;
  nextDay: boolean;
  /** Set if «след. дня» isn't enough. */
  laterDay?: WallDate;
};

/** Where and when it starts. Needed for the true length of a night in which clocks change. */
type Anchor = { day: WallDate; timeZone: string };

/** An end that is not after the start is on the next day. */
export function durationUntil(start: WallTime, end: WallTime, anchor?: Anchor): number {
  const onTheClock = minuteOfDay(end) - minuteOfDay(start);
  const daysLater = onTheClock <= 0 ? 1 : 0;
  const from = anchor && wallDateTimeToUtc(anchor.day, start, anchor.timeZone);
  const to = anchor && wallDateTimeToUtc(addWallDays(anchor.day, daysLater), end, anchor.timeZone);
  const minutes =
    from && to
      ? Math.round((to.getTime() - from.getTime()) / MS_PER_MINUTE)
      : onTheClock + daysLater * MINUTES_PER_DAY;
  return Math.min(Math.max(minutes, MIN_DURATION_MIN), MAX_DURATION_MIN);
}

export function endOfDuration(start: WallTime, minutes: number, anchor?: Anchor): DurationEnd {
  const from = anchor && wallDateTimeToUtc(anchor.day, start, anchor.timeZone);
  if (!from) {
    const end = minuteOfDay(start) + minutes;
    return { time: timeOfMinute(end), nextDay: end >= MINUTES_PER_DAY };
  }
  const end = from.getTime() + minutes * MS_PER_MINUTE;
  const day = wallOfInstant(end, anchor);
  return {
    time: timeOfInstant(end, anchor.timeZone),
    nextDay: dayKey(day) !== dayKey(anchor.day),
    ...(dayKey(day) > dayKey(addWallDays(anchor.day, 1)) && { laterDay: day }),
  };
}

/** The last of several whole days, as in «отпуск с 1 по 14 июля». Null for a single day. */
export function lastWholeDay(first: WallDate, minutes = 0): WallDate | null {
  const days = Math.floor(minutes / MINUTES_PER_DAY);
  return days > 1 ? addWallDays(first, days - 1) : null;
}

/** When these days are over. */
export function endOfWholeDays(first: WallDate, minutes: number, timeZone: string): Date | null {
  const last = lastWholeDay(first, minutes);
  return last && dayRange(last, { timeZone }).to;
}

/** The wheel has no days: confirming the end of a three-day trip must not shorten it. */
export function pickedEndDuration(
  start: WallTime,
  picked: WallTime,
  current: { durationMin: number; end: DurationEnd } | null,
  anchor?: Anchor,
): number {
  const isUnchanged = current?.end.nextDay && isSameTime(picked, current.end.time);
  return isUnchanged ? current.durationMin : durationUntil(start, picked, anchor);
}

/** «45 мин», «2 ч», «1 ч 30 мин» */
export function durationLabel(minutes: number): string {
  if (minutes < 60) return `${minutes} мин`;
  const hours = `${Math.floor(minutes / 60)} ч`;
  return minutes % 60 === 0 ? hours : `${hours} ${minutes % 60} мин`;
}

/** «45 мин», «1,5 ч», «1 ч 15» */
export function durationChipLabel(minutes: number): string {
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  if (hours === 0 || rest === 0) return durationLabel(minutes);
  return rest === 30 ? `${hours},5 ч` : `${hours} ч ${rest}`;
}

/** «до 15:30», «до 0:30 след. дня», «до 9 мар, 12:00» */
export function endLabel({ time, nextDay, laterDay }: DurationEnd): string {
  const clock = shortTimeLabel(time);
  if (laterDay) return `до ${dateChipLabel(laterDay, true)}, ${clock}`;
  const isMidnight = minuteOfDay(time) === 0;
  return `до ${clock}${nextDay && !isMidnight ? ' след. дня' : ''}`;
}
