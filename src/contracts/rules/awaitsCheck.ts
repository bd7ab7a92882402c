import type { CalendarEntry } from '../calendar';

/** A child has reported the task as done, and no adult has checked it yet. */
export const awaitsCheck = ({
  completedAt,
  checkRequestedAt,
}: Pick<CalendarEntry, 'completedAt' | 'checkRequestedAt'>) =>
  completedAt === null && Boolean(checkRequestedAt);
