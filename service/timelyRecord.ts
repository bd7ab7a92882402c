import type { ReminderValue } from '@/contracts/reminders';
import { timelyReminders } from '@/time/recordForm/timelyReminders';
import type { EventRow } from './rows';
import type { Service } from './service';

/**
 * A record of the assistant's, or a day of a series, with the reminders that still come. What was
 * wished for waits for its next day. The app names them itself in what it files.
 */
export function timelyRecord(
  { store, now }: Service,
  record: EventRow,
  wished: ReminderValue[] = record.wishedReminders ?? record.reminderOffsetsMin,
): EventRow {
  const { wishedReminders: _, ...row } = record;
  const author = row.authorId ? store.members.get(row.authorId) : undefined;
  const dayReminderMinute = author?.profile.dayReminderMinute;
  const reminderOffsetsMin = timelyReminders(wished, row, { now: now(), dayReminderMinute });
  const isCut = reminderOffsetsMin !== wished;
  return { ...row, reminderOffsetsMin, ...(isCut && { wishedReminders: wished }) };
}
