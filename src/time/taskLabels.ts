import type { CalendarEntry } from '@/contracts/calendar';
import { type Instant, nextDayStartOf, toMs } from '@/contracts/rules/zonedTime';
import { dayMonthLabel, relativeDayLabel, weekdayDateShort } from './labels';
import { nearDayWord } from './nearDay';
import { timeLabel, timeOfInstant, type WallTime } from './recordForm/wallTime';
import { isAllDayEvent, recordDay, standsIn } from './recordTiming';
import { wallOfInstant } from './wallDate';

export type Due = Pick<CalendarEntry, 'startsAt' | 'allDay'> &
  Partial<Pick<CalendarEntry, 'timezone'>>;

export function taskDueTime(
  { startsAt, allDay, timezone }: Due,
  timeZone: string,
): WallTime | null {
  if (startsAt === null || isAllDayEvent({ startsAt, allDay, timezone }, timeZone)) return null;
  return timeOfInstant(startsAt, timeZone);
}

/** «без срока», «сегодня», «завтра в 18:30», «пн, 2 мар». Never «вчера». */
export function taskDueLabel(task: Due, now: Instant, timeZone: string): string {
  const day = recordDay(task, timeZone);
  if (!day) return 'без срока';
  const today = wallOfInstant(now, { timeZone });
  const label = nearDayWord(day, today, ['today', 'tomorrow']) ?? weekdayDateShort(day, today.year);
  const time = taskDueTime(task, timeZone);
  return time ? `${label} в ${timeLabel(time)}` : label;
}

/**
 * The turn of a repeating task: «Повторяется» or, for one that was missed and may be open beside
 * today's, «Повторяется · вт, 3 мар».
 */
export function turnLabel(task: Due, now: Instant, timeZone: string): string {
  const { startsAt } = standsIn(task, timeZone);
  const isMissed = startsAt !== null && nextDayStartOf(startsAt, timeZone) <= new Date(toMs(now));
  return isMissed ? `Повторяется · ${taskDueLabel(task, now, timeZone)}` : 'Повторяется';
}

/** «вчера», «5 мар». Empty while the task is open. */
export const taskDoneLabel = (
  { completedAt }: Pick<CalendarEntry, 'completedAt'>,
  now: Instant,
  timeZone: string,
): string => (completedAt === null ? '' : relativeDayLabel(completedAt, now, timeZone));

/** The text of a finished task, by visibility: the family doesn't see private tasks. */
export const TASK_DONE = { FAMILY: 'Готово — семья видит отметку', PRIVATE: 'Готово' };

/** «Анна · добавлено вчера», «Добавлено 5 марта» */
export function taskAddedCaption(
  { createdAt }: Pick<CalendarEntry, 'createdAt'>,
  authorName: string | null,
  now: Instant,
  timeZone: string,
): string {
  const day = relativeDayLabel(createdAt, now, timeZone, dayMonthLabel);
  return authorName === null ? `Добавлено ${day}` : `${authorName} · добавлено ${day}`;
}
