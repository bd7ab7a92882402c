import { useState } from 'react';
import type { AppReminder } from '@/contracts/appReminders';
import { APP_REMINDERS_KEY } from '@/data/cache/keys';
import { useOnFetched } from '@/data/cache/useOnFetched';
import { useCalendarEntry } from '@/data/records/calendar';
import { isMovedAway, type SnoozedReminder, snoozeOutdated } from './snoozeOutdated';

/** What was promised after «Позже». It is taken back as soon as the record has changed. */
export function useSnoozeNote(reminders: readonly AppReminder[]) {
  const [note, setNote] = useState<SnoozedReminder | null>(null);
  const { data, dataUpdatedAt, error, errorUpdatedAt, refetch } = useCalendarEntry(
    note?.eventId ?? '',
  );

  // Together with the reminders: a record that was put off has none among them to tell of it.
  useOnFetched(APP_REMINDERS_KEY, note, () => {
    if (note && note.dueAt > Date.now()) void refetch({ cancelRefetch: false });
  });

  if (note) {
    const record = dataUpdatedAt >= note.notedAt ? data : undefined;
    const failure = errorUpdatedAt >= note.notedAt ? error : null;
    const isOver = isMovedAway(note, reminders) || snoozeOutdated(note, record, failure);
    if (isOver) setNote(null);
  }
  return { note, setNote };
}
