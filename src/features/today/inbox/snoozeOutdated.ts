import type { AppReminder } from '@/contracts/appReminders';
import type { CalendarEntry } from '@/contracts/calendar';
import { formatTime } from '@/contracts/rules/formats';
import { isMissingError } from '@/data/api/errors';

/** «Напомню в 18:30 · Врач», for as long as it is true. */
export type SnoozedReminder = {
  label: string;
  /** «18:30» */
  at: string;
  /** The same in epoch milliseconds. */
  dueAt: number;
  eventId: string;
  eventStartsAt: string;
  /** What was known of the record before says nothing about this note. */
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

/** What the reminders themselves tell: the record was moved. */
export const isMovedAway = (note: SnoozedReminder, reminders: readonly AppReminder[]) =>
  reminders.some(
    ({ eventId, currentStartsAt }) =>
      eventId === note.eventId && startsElsewhen(note, currentStartsAt),
  );

type Known = Pick<CalendarEntry, 'status' | 'startsAt' | 'completedAt' | 'checkRequestedAt'>;

/** Whether the record that the note speaks of is gone, called off, done or moved. */
export function snoozeOutdated(note: SnoozedReminder, record: Known | undefined, error: unknown) {
  if (isMissingError(error)) return true;
  if (!record) return false;
  const { status, startsAt, completedAt, checkRequestedAt } = record;
  const isDone = Boolean(completedAt || checkRequestedAt);
  return status !== 'CONFIRMED' || isDone || startsElsewhen(note, startsAt);
}
