import { z } from 'zod';
import { snoozeDelayMinSchema } from '../members';
import { instantSchema, nonEmptyTextSchema, timezoneSchema } from '../values';
import { recordPlaceSchema, recordTitleSchema, recordTypeSchema } from './records';

export const reminderDayProgressSchema = z.object({
  done: z.int().min(0).max(50),
  total: z.int().min(2).max(50),
});
export type ReminderDayProgress = z.infer<typeof reminderDayProgressSchema>;

export const reminderPayloadSchema = z.object({
  reminderId: nonEmptyTextSchema,
  eventId: nonEmptyTextSchema,
  recordType: recordTypeSchema,
  title: recordTitleSchema,
  startsAt: instantSchema,
  hasExplicitTime: z.boolean(),
  timezone: timezoneSchema,
  location: recordPlaceSchema,
  /** The second reminder, sent because nobody responded to the first. */
  followUp: z.boolean(),
  /** By how many minutes «Позже» postpones this member's reminders. Absent: 30. */
  snoozeDelayMin: snoozeDelayMinSchema.optional(),
  progress: reminderDayProgressSchema.optional(),
});
export type ReminderPayload = z.infer<typeof reminderPayloadSchema>;
