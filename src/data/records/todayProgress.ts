import type { CalendarEntry } from '@/contracts/calendar';
import { type Instant, toMs } from '@/contracts/rules/zonedTime';
import { standsIn } from '@/time/recordTiming';
import type { Due } from '@/time/taskLabels';
import { dayRange, wallOfInstant } from '@/time/wallDate';

type Task = Due & Pick<CalendarEntry, 'completedAt'>;

/**
 * Returns a function that compares a due date with today. It compares timestamps: all tasks are
 * sorted again after each tick, and formatting the day of a thousand would take more than a frame.
 */
export function dueSorter(now: Instant, timeZone: string) {
  const { from, to } = dayRange(wallOfInstant(now, { timeZone }), { timeZone });
  return (task: Due) => {
    const { startsAt } = standsIn(task, timeZone);
    if (startsAt === null) return 'noDue';
    const start = toMs(startsAt);
    if (start < from.getTime()) return 'overdue';
    return start < to.getTime() ? 'today' : 'later';
  };
}

/** How many tasks are due today, and how many of those are done. */
export function todayProgress(tasks: readonly Task[], now: Instant, timeZone: string) {
  const dueOf = dueSorter(now, timeZone);
  const today = tasks.filter((task) => dueOf(task) === 'today');
  return { total: today.length, done: today.filter(({ completedAt }) => completedAt).length };
}
