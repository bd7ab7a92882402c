import { useState } from 'react';
import type { AppReminder } from '@/contracts/appReminders';
import { APP_REMINDERS_KEY } from '@/data/cache/keys';
import { useOnFetched } from '@/data/cache/useOnFetched';
import { useCalendarEntry } from '@/data/records/calendar';
import { isMovedAway, type SnoozedReminder, snoozeOutdated } from './snoozeOutdated';

/** The note after «Позже» on when the reminder comes again. Removed once the record changes. */
export function useSnoozeNote(reminders: readonly AppReminder[]) {
  const [note, setNote] = useState<SnoozedReminder | null>(null);
  const { data, dataUpdatedAt, error, errorUpdatedAt, refetch } = useCalendarEntry(
    note?.eventId ?? '',
  );

  // Refetched together with the reminders, which don't include a snoozed record.
  useOnFetched(APP_REMINDERS_KEY, note, () => {
    if (note && note.dueAt > Date.now()) void refetch({ cancelRefetch: false });
  });

  const record = note && dataUpdatedAt >= note.notedAt ? data : undefined;
  if (note) {
    const failure = errorUpdatedAt >= note.notedAt ? error : null;
    const isOver = isMovedAway(note, reminders) || snoozeOutdated(note, record, failure);
    if (isOver) setNote(null);
  }
  // The record may have been renamed since.
  return { note: note && { ...note, label: record?.title ?? note.label }, setNote };
}
