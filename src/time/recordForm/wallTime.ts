/*
 * Converts local clock times between hour and minute pairs, minutes of the day, instants and
 * labels. The pairs carry no date, so whoever needs the day must keep it separately.
 */
import { twoDigits } from '@/contracts/rules/formats';
import { formatDayReminderTime } from '@/contracts/rules/reminderWording';
import { getZonedParts, type Instant } from '@/contracts/rules/zonedTime';

/** A local time, without a date or a time zone. */
export type WallTime = { hour: number; minute: number };

/** Quick choices in the time sheets. */
export const QUICK_TIMES = [
  { hour: 9, minute: 0 },
  { hour: 12, minute: 0 },
  { hour: 15, minute: 0 },
  { hour: 18, minute: 0 },
  { hour: 20, minute: 0 },
] as const;

/**
 * The inverse of timeOfMinute from 0 to 1439: 09:05 gives 545 and back.
 */
export const minuteOfDay = ({ hour, minute }: WallTime): number => hour * 60 + minute;

/** Starts again at midnight. */
export const timeOfMinute = (minute: number): WallTime => ({
  hour: Math.floor(minute / 60) % 24,
  minute: minute % 60,
});

/**
 * The same instant gives another time in another zone: 06:00 UTC is 09:00 in Moscow.
 */
export function timeOfInstant(instant: Instant, timeZone: string): WallTime {
  const { hour, minute } = getZonedParts(instant, timeZone);
  return { hour, minute };
}

/**
 * Two nulls are the same, but null differs from midnight, because undefined isn't 0.
 */
export const isSameTime = (a: WallTime | null, b: WallTime | null): boolean =>
  a?.hour === b?.hour && a?.minute === b?.minute;

/** «09:05» */
export const timeLabel = ({ hour, minute }: WallTime): string =>
  `${twoDigits(hour)}:${twoDigits(minute)}`;

/** «9:05» */
export const shortTimeLabel = (time: WallTime): string => formatDayReminderTime(minuteOfDay(time));
