import { z } from 'zod';
import { calendarRecordTypeSchema } from '../calendar';
import { instantSchema, nonEmptyTextSchema, timezoneSchema } from '../values';
import { cardPayloadSchema } from './cards';
import { PARTICIPANTS_LIMIT } from './constants';
import { assistantMessagePayloadSchema } from './messages';
import { personNameSchema, recordPlaceSchema, recordTitleSchema } from './records';

// The service's response when a member acts on one of the assistant's messages, in the app or in
// the messenger.

/** A calendar record in short. */
export const adapterEventViewSchema = z.object({
  id: nonEmptyTextSchema,
  recordType: calendarRecordTypeSchema,
  title: recordTitleSchema,
  startsAt: instantSchema.nullable(),
  hasExplicitTime: z.boolean(),
  location: recordPlaceSchema,
  timezone: timezoneSchema,
  seriesId: nonEmptyTextSchema.optional(),
  seriesLastStartsAt: instantSchema.optional(),
  seriesRemaining: z.int().min(0).optional(),
});
export type EventView = z.infer<typeof adapterEventViewSchema>;

/** The existing record that a record of the card seems to duplicate. */
export const duplicateFoundPayloadSchema = z.object({
  recordIndex: z.int().min(0),
  startsAt: instantSchema,
  hasExplicitTime: z.boolean(),
  title: z.string().optional(),
});
export type DuplicateFound = z.infer<typeof duplicateFoundPayloadSchema>;

export const participantOptionSchema = z.object({
  memberId: nonEmptyTextSchema,
  displayName: personNameSchema,
});
export type ParticipantOption = z.infer<typeof participantOptionSchema>;

/** The assistant asks whom the record is for. */
export const participantsQuestionPayloadSchema = z.object({
  recordIndex: z.int().min(0),
  options: z.array(participantOptionSchema).min(1).max(PARTICIPANTS_LIMIT),
  /** How many records of the card are still undecided. */
  openRecords: z.int().min(1),
});
export type ParticipantsQuestion = z.infer<typeof participantsQuestionPayloadSchema>;

export const deliveryActionResultSchema = z.enum([
  'confirmed',
  'rejected',
  'editing',
  'already_done',
  'acknowledged',
  'snoozed',
  'completed',
  'duplicate_found',
  'moved',
  'participants_asked',
  'applied',
  'dismissed',
  'visibility',
  'undone',
  'resumed',
  'expanding',
  'expired',
]);
export type DeliveryActionResult = z.infer<typeof deliveryActionResultSchema>;

export const adapterDeliveryActionResponseSchema = z.object({
  result: deliveryActionResultSchema,
  /** The card after the action. It replaces the previous one, whatever `result` says. */
  card: cardPayloadSchema.optional(),
  cardDeliveryId: nonEmptyTextSchema.optional(),
  duplicate: duplicateFoundPayloadSchema.optional(),
  event: adapterEventViewSchema.optional(),
  seriesCancelledCount: z.int().optional(),
  seriesRescheduledCount: z.int().optional(),
  seriesUpdatedCount: z.int().optional(),
  appliedCount: z.int().min(0).optional(),
  skippedCount: z.int().min(0).optional(),
  /** The undo has put a purchase kit back on the list, in place of its items. */
  kitRestored: z.boolean().optional(),
  recordsGone: z.boolean().optional(),
  events: z.array(adapterEventViewSchema).max(10).optional(),
  /** The question that the assistant asks next. */
  clarificationId: nonEmptyTextSchema.optional(),
  message: assistantMessagePayloadSchema.optional(),
  participantsQuestion: participantsQuestionPayloadSchema.optional(),
});
export type DeliveryActionReply = z.infer<typeof adapterDeliveryActionResponseSchema>;
