import { daysBetween } from '@/contracts/rules/zonedTime';
import type { WallDate } from './wallDate';

const WORDS = {
  yesterday: 'вчера',
  today: 'сегодня',
  tomorrow: 'завтра',
  dayAfterTomorrow: 'послезавтра',
};

export type NearDay = keyof typeof WORDS;

const FROM_YESTERDAY: readonly NearDay[] = ['yesterday', 'today', 'tomorrow', 'dayAfterTomorrow'];

/** The day as seen from `today`. Null before yesterday and after the day after tomorrow. */
export function nearDay(day: WallDate, today: WallDate): NearDay | null {
  return FROM_YESTERDAY[daysBetween(today, day) + 1] ?? null;
}

/** «сегодня», «завтра», or null if the day is none of `choices`. */
export function nearDayWord(
  day: WallDate,
  today: WallDate,
  choices: readonly NearDay[],
): string | null {
  const near = nearDay(day, today);
  return near && choices.includes(near) ? WORDS[near] : null;
}
