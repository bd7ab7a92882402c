import { z } from 'zod';
import { filledText, instantSchema, nonEmptyTextSchema, timezoneSchema } from '../values';
import { CLARIFICATION_TEXT_LIMIT } from './constants';
import { recordTypeSchema } from './records';

/** What the assistant asks for: when, what, until which day, what to change, or what is meant. */
export const clarificationFieldSchema = z.enum([
  'startsAt',
  'title',
  'seriesUntil',
  'edit',
  'question',
]);
export type ClarificationField = z.infer<typeof clarificationFieldSchema>;

export const clarificationPayloadSchema = z.object({
  messageId: nonEmptyTextSchema,
  field: clarificationFieldSchema,
  recordType: recordTypeSchema,
  /** The day is known, only its time is missing. */
  hasDate: z.boolean(),
  /** What is known already: the day whose time is missing, or the first one of a series. */
  startsAt: instantSchema.optional(),
  recordIndex: z.int().min(0).optional(),
  /** The previous answer could not be read. */
  retried: z.boolean().optional(),
  edit: z.enum(['RESCHEDULE', 'REMINDER']).optional(),
  timezone: timezoneSchema.optional(),
  /** Shown in place of the usual wording. */
  text: filledText(CLARIFICATION_TEXT_LIMIT).optional(),
});
export type ClarificationPayload = z.infer<typeof clarificationPayloadSchema>;
