import { z } from 'zod';
import { MAX_EVENT_FIELD_LENGTH } from '../constants';
import {
  eventVisibilitySchema,
  instantSchema,
  minuteOfDaySchema,
  nonEmptyTextSchema,
  reminderOffsetsInputSchema,
  timezoneSchema,
} from '../values';
import {
  MAX_MESSAGE_RECORDS,
  MAX_RECORD_DETAILS_LENGTH,
  MAX_SOURCE_QUOTE_LENGTH,
} from './constants';
import {
  participantIdsSchema,
  participantNamesSchema,
  recordPlaceSchema,
  recordRewardSchema,
  recordTitleSchema,
  recordTypeSchema,
  recurrenceRuleSchema,
  shownText,
  sourceQuoteKindSchema,
  sourceQuoteOriginSchema,
} from './records';

/** An existing record that looks like a proposed one. */
export const similarEventRefSchema = z.object({
  eventId: nonEmptyTextSchema,
  startsAt: instantSchema,
  hasExplicitTime: z.boolean(),
});
export type SimilarEventRef = z.infer<typeof similarEventRefSchema>;

export const cardChangedKeySchema = z.enum([
  'title',
  'when',
  'place',
  'participants',
  'reminder',
  'details',
]);
export type CardChangedKey = z.infer<typeof cardChangedKeySchema>;

export const cardRecordPayloadSchema = z.object({
  /** Actions refer to the record by this index. */
  recordIndex: z.int().min(0),
  recordType: recordTypeSchema,
  title: recordTitleSchema,
  /** Null: no day yet. */
  startsAt: instantSchema.nullable(),
  /** False: only the day of `startsAt` counts. */
  hasExplicitTime: z.boolean(),
  location: recordPlaceSchema,
  details: z.string().max(MAX_RECORD_DETAILS_LENGTH).nullable().default(null),
  rewardStars: recordRewardSchema,
  participants: participantNamesSchema,
  purchases: z.array(shownText(MAX_EVENT_FIELD_LENGTH)).max(MAX_MESSAGE_RECORDS).optional(),
  participantIds: participantIdsSchema.default([]),
  durationMin: z.int().positive().nullable().default(null),
  similarEvents: z.array(similarEventRefSchema).max(3).default([]),
  recurrence: recurrenceRuleSchema.nullable().default(null),
  /** Null: the card's reminders apply. Empty: no reminders. */
  reminderOffsetsMin: reminderOffsetsInputSchema.nullable().default(null),
  sourceQuote: shownText(MAX_SOURCE_QUOTE_LENGTH).nullable().default(null),
  sourceQuoteOrigin: sourceQuoteOriginSchema.optional(),
  sourceQuoteKind: sourceQuoteKindSchema.optional(),
  /** What differs from the card's previous version. */
  changedKeys: z.array(cardChangedKeySchema).max(6).optional(),
  /** Saved without asking; the card only reports it. */
  autoConfirmed: z.boolean().optional(),
  /** Absent: the card's visibility applies. */
  visibility: eventVisibilitySchema.optional(),
});
export type CardRecord = z.infer<typeof cardRecordPayloadSchema>;

export const cardPayloadSchema = z.object({
  messageId: nonEmptyTextSchema,
  records: z.array(cardRecordPayloadSchema).min(1).max(MAX_MESSAGE_RECORDS),
  timezone: timezoneSchema,
  reminderOffsetsMin: z.array(z.int()),
  visibility: eventVisibilitySchema.default('FAMILY'),
  /** When the member is reminded of records that have no time of day. */
  dayReminderMinute: minuteOfDaySchema.optional(),
  expired: z.boolean().optional(),
});
export type CardPayload = z.infer<typeof cardPayloadSchema>;
