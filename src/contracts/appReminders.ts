/*
 * Describes what the app and the service exchange about reminders: the list to show, the answer to
 * one of them and the report of which were shown. The types are inferred from the schemas, so a
 * change to a schema changes its type too.
 */
import { z } from 'zod';
import { reminderPayloadSchema } from './chat/reminder';
import { instantSchema, nonEmptyTextSchema } from './values';

// Reminders that are shown inside the app, in addition to push notifications.

export const appReminderStatusSchema = z.enum(['PENDING', 'SHOWN']);
export type AppReminderStatus = z.infer<typeof appReminderStatusSchema>;

/**
 * Takes over the fields of the chat's reminder payload, so a change there changes this response as
 * well.
 */
export const appReminderSchema = reminderPayloadSchema.extend({
  /** The delivery's id. */
  id: nonEmptyTextSchema,
  status: appReminderStatusSchema,
  createdAt: instantSchema,
  /** Differs from `startsAt` when the record was moved after the reminder was made. */
  currentStartsAt: instantSchema.nullable(),
});
export type AppReminder = z.infer<typeof appReminderSchema>;

export const appRemindersResponseSchema = z.object({ reminders: z.array(appReminderSchema) });
export type AppRemindersResponse = z.infer<typeof appRemindersResponseSchema>;

export const appReminderActionRequestSchema = z.object({
  action: z.enum(['ack', 'later', 'done']),
});
export type AppReminderActionRequest = z.infer<typeof appReminderActionRequestSchema>;

/**
 * `nextSendAt` isn't tied to `result`: the schema accepts a snoozed answer without it, so readers
 * must handle its absence.
 */
export const appReminderActionResponseSchema = z.object({
  result: z.enum(['acknowledged', 'snoozed', 'completed', 'already_done']),
  nextSendAt: instantSchema.optional(),
});
export type AppReminderActionResponse = z.infer<typeof appReminderActionResponseSchema>;

/**
 * An empty list is refused, and more than 50 ids have to be split over several requests. Repeated
 * ids pass.
 */
export const appRemindersShownRequestSchema = z.object({
  ids: z.array(nonEmptyTextSchema).min(1).max(50),
});
export type AppRemindersShownRequest = z.infer<typeof appRemindersShownRequestSchema>;
export const appRemindersShownResponseSchema = z.object({ shown: z.int().min(0) });
export type AppRemindersShownResponse = z.infer<typeof appRemindersShownResponseSchema>;
