import type { AppReminder } from '@/contracts/appReminders';
import type { CalendarEntry } from '@/contracts/calendar';
import { formatTime } from '@/contracts/rules/formats';
import { isMissingError } from '@/data/api/errors';

/** «Напомню в 18:30 · Врач», shown as long as it is true. */
export type SnoozedReminder = {
  label: string;
  /** «18:30» */
  at: string;
  /** The same in epoch milliseconds. */
  dueAt: number;
  eventId: string;
  eventStartsAt: string;
  /** Data on the record that was fetched earlier doesn't count. */
  notedAt: number;
};

export const snoozedUntil = (
  { title, eventId, startsAt, currentStartsAt }: AppReminder,
  nextSendAt: string,
  timeZone: string,
): SnoozedReminder => ({
  label: title,
  at: formatTime(nextSendAt, timeZone),
  dueAt: Date.parse(nextSendAt),
  eventId,
  eventStartsAt: currentStartsAt ?? startsAt,
  notedAt: Date.now(),
});

const startsElsewhen = ({ eventStartsAt }: SnoozedReminder, startsAt: string | null) =>
  startsAt === null || Date.parse(startsAt) !== Date.parse(eventStartsAt);

/** Whether a reminder shows that the record was moved. */
export const isMovedAway = (note: SnoozedReminder, reminders: readonly AppReminder[]) =>
  reminders.some(
    ({ eventId, currentStartsAt }) =>
      eventId === note.eventId && startsElsewhen(note, currentStartsAt),
  );

type Known = Pick<CalendarEntry, 'status' | 'startsAt' | 'completedAt' | 'checkRequestedAt'>;

/** Whether the note's record was deleted, cancelled, done or moved. */
export function snoozeOutdated(note: SnoozedReminder, record: Known | undefined, error: unknown) {
  if (isMissingError(error)) return true;
  if (!record) return false;
  const { status, startsAt, completedAt, checkRequestedAt } = record;
  const isDone = Boolean(completedAt || checkRequestedAt);
  return status !== 'CONFIRMED' || isDone || startsElsewhen(note, startsAt);
}
