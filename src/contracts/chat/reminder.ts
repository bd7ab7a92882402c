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
  /** Nobody answered the first one. */
  followUp: z.boolean(),
  /** What «Позже» means to the member; half an hour when absent. */
  snoozeDelayMin: snoozeDelayMinSchema.optional(),
  progress: reminderDayProgressSchema.optional(),
});
export type ReminderPayload = z.infer<typeof reminderPayloadSchema>;
