import type { AppReminder } from '@/contracts/appReminders';
import type { CalendarEntry } from '@/contracts/calendar';

/**
 * A reminder whose record was moved, or done on this phone a moment ago, says something untrue
 * until the service has been asked again. One that was made after the tick speaks of a new try.
 */
export function isOutdated(
  { eventId, startsAt, currentStartsAt, createdAt }: AppReminder,
  tasks: readonly Pick<CalendarEntry, 'id' | 'completedAt' | 'checkRequestedAt'>[] = [],
) {
  // Null is no move: not every record has a start of its own.
  if (currentStartsAt !== null && Date.parse(currentStartsAt) !== Date.parse(startsAt)) return true;
  const task = tasks.find(({ id }) => id === eventId);
  const doneAt = task?.completedAt ?? task?.checkRequestedAt;
  return Boolean(doneAt) && Date.parse(doneAt ?? '') > Date.parse(createdAt);
}
