import type { CalendarEntry } from '../calendar';
import { type Instant, toMs } from './zonedTime';

type Task = Pick<CalendarEntry, 'restsUntil' | 'rewardStars' | 'needsCheck'>;

/** Whether the stars are only paid after an adult's check, not on a child's tick. */
export const paysOnceChecked = ({ rewardStars, needsCheck }: Task) =>
  needsCheck === true && rewardStars != null;

/** Why a child can't tick a task that is resting. */
export const RESTS_TODAY = 'Сегодня уже сделано — снова отметишь завтра';

/**
 * Whether the last turn of a repeating chore was done today. A child can't tick the next one then,
 * even if it was moved to today or has lost its day, unless an adult checks it.
 */
export const isResting = (task: Task, now: Instant): boolean =>
  task.restsUntil !== undefined && toMs(now) < toMs(task.restsUntil) && !paysOnceChecked(task);
