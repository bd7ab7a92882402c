import { z } from 'zod';
import { instantSchema, nonEmptyTextSchema, timezoneSchema } from '../values';
import { ANSWER_RECORDS_LIMIT, ANSWER_SLOTS_LIMIT } from './constants';
import {
  participantNamesSchema,
  recordPlaceSchema,
  recordTitleSchema,
  recordTypeSchema,
  shownText,
} from './records';

/**
 * In this order: what is planned, when something takes place, when there is free time, and which
 * note mentions it.
 */
export const calendarQueryKindSchema = z.enum(['LIST', 'SEARCH', 'FREE_SLOTS', 'NOTE_SEARCH']);
export type CalendarQueryKind = z.infer<typeof calendarQueryKindSchema>;

/** A member's question, with its words resolved to a period and member ids. */
export const resolvedCalendarQuerySchema = z.object({
  kind: calendarQueryKindSchema,
  from: instantSchema,
  to: instantSchema,
  participantIds: z.array(nonEmptyTextSchema),
  textFilter: nonEmptyTextSchema.nullable(),
});
export type ResolvedCalendarQuery = z.infer<typeof resolvedCalendarQuerySchema>;

export const answerEventSchema = z.object({
  recordType: recordTypeSchema,
  title: recordTitleSchema,
  startsAt: instantSchema,
  hasExplicitTime: z.boolean(),
  location: recordPlaceSchema,
  details: shownText(200).nullable().default(null),
  participants: participantNamesSchema,
});
export type AnswerEvent = z.infer<typeof answerEventSchema>;

export const answerSlotSchema = z.object({ from: instantSchema, to: instantSchema });
export type AnswerSlot = z.infer<typeof answerSlotSchema>;

export const answerNoteSchema = z.object({
  id: nonEmptyTextSchema,
  /** The part of the note that matched. */
  snippet: shownText(200),
  createdAt: instantSchema,
});
export type AnswerNote = z.infer<typeof answerNoteSchema>;

export const answerPayloadSchema = z.object({
  messageId: nonEmptyTextSchema,
  kind: calendarQueryKindSchema,
  timezone: timezoneSchema,
  events: z.array(answerEventSchema).max(ANSWER_RECORDS_LIMIT),
  slots: z.array(answerSlotSchema).max(ANSWER_SLOTS_LIMIT),
  notes: z.array(answerNoteSchema).max(ANSWER_RECORDS_LIMIT).default([]),
});
export type AnswerPayload = z.infer<typeof answerPayloadSchema>;
