import { timelyReminders } from '@/time/recordForm/timelyReminders';
import type { EventRow } from '../store/rows';
import type { Service } from '../store/service';

/**
 * The record without the reminders that would already be in the past. Those that were wished for
 * are stored, for when it moves or repeats. Used for the assistant's records and the days of a
 * series: for its own records, the app chooses the reminders itself.
 */
export function timelyRecord({ store, now }: Service, record: EventRow): EventRow {
  const { wishedReminders, ...row } = record;
  const wished = wishedReminders ?? record.reminderOffsetsMin;
  const author = row.authorId ? store.members.get(row.authorId) : undefined;
  const me = author?.profile ?? { timezone: row.timezone };
  const reminderOffsetsMin = timelyReminders(wished, row, { now: now(), me });
  const isCut = reminderOffsetsMin !== wished;
  return { ...row, reminderOffsetsMin, ...(isCut && { wishedReminders: wished }) };
}
