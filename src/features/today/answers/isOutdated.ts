import type { AppReminder } from '@/contracts/appReminders';
import type { CalendarEntry } from '@/contracts/calendar';

/**
 * Whether a reminder is no longer true, because its record was moved, or was just done on this
 * phone. A refetch removes it. One created after the tick is about a new attempt.
 */
export function isOutdated(
  { eventId, startsAt, currentStartsAt, createdAt }: AppReminder,
  tasks: readonly Pick<CalendarEntry, 'id' | 'completedAt' | 'checkRequestedAt'>[] = [],
) {
  // Null doesn't mean moved: not every record has a start of its own.
  if (currentStartsAt !== null && Date.parse(currentStartsAt) !== Date.parse(startsAt)) return true;
  const task = tasks.find(({ id }) => id === eventId);
  const doneAt = task?.completedAt ?? task?.checkRequestedAt;
  return Boolean(doneAt) && Date.parse(doneAt ?? '') > Date.parse(createdAt);
}
