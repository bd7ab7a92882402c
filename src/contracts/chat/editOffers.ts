import { z } from 'zod';
import { MAX_EVENT_FIELD_LENGTH } from '../constants';
import {
  eventVisibilitySchema,
  instantSchema,
  nonEmptyTextSchema,
  refuserOf,
  reminderOffsetsInputSchema,
  seriesScopeSchema,
  timezoneSchema,
} from '../values';
import { BULK_EDIT_LIMIT } from './constants';
import {
  participantIdsSchema,
  participantNamesSchema,
  recordTitleSchema,
  shownText,
} from './records';

export const editOperationSchema = z.enum([
  'RESCHEDULE',
  'CANCEL',
  'COMPLETE',
  'REMINDER',
  'UPDATE',
]);
export type EditOperation = z.infer<typeof editOperationSchema>;

export const editRecordKindSchema = z.enum(['EVENT', 'TASK', 'PURCHASE', 'NOTE']);
export type EditRecordKind = z.infer<typeof editRecordKindSchema>;

/** What kind of request the assistant can't carry out. */
export const capabilityGapSchema = z.enum([
  'EXTERNAL_ACTION',
  'INTEGRATION',
  'SETTINGS',
  'BULK_EDIT',
  'ADVICE',
  'OTHER',
]);
export type CapabilityGap = z.infer<typeof capabilityGapSchema>;

export const editDurationSchema = z.int().min(5).max(1440);

/** Absent: unchanged. Null: removed. */
export const editOfferChangesSchema = z.object({
  title: recordTitleSchema.optional(),
  location: shownText(MAX_EVENT_FIELD_LENGTH).nullish(),
  participantIds: participantIdsSchema.optional(),
  participantNames: participantNamesSchema.optional(),
  durationMin: editDurationSchema.optional(),
  visibility: eventVisibilitySchema.optional(),
  description: shownText(500).nullish(),
  descriptionAppend: shownText(500).optional(),
});
export type EditOfferChanges = z.infer<typeof editOfferChangesSchema>;

/** One of the records of a bulk edit. */
export const bulkEditItemSchema = z.object({
  eventId: nonEmptyTextSchema,
  title: recordTitleSchema,
  startsAt: instantSchema.nullable(),
  hasExplicitTime: z.boolean(),
  newStartsAt: instantSchema.optional(),
});
export type BulkEditItem = z.infer<typeof bulkEditItemSchema>;

/** A record that the member may mean. Its own `newStartsAt` overrides the offer's. */
export const editOfferCandidateSchema = bulkEditItemSchema.extend({
  kind: editRecordKindSchema.optional(),
  seriesId: nonEmptyTextSchema.nullish(),
});
export type EditOfferCandidate = z.infer<typeof editOfferCandidateSchema>;

export const editOfferResolutionSchema = z.object({
  /** `stale`: it is too late to undo, or the record has changed since. */
  outcome: z.enum(['applied', 'dismissed', 'undone', 'stale']),
  eventId: nonEmptyTextSchema.optional(),
  scope: seriesScopeSchema.optional(),
  /** Applied without asking. */
  auto: z.boolean().optional(),
  appliedCount: z.int().min(0).optional(),
  /** Records that were skipped, because somebody had changed them meanwhile. */
  skippedCount: z.int().min(0).optional(),
  appliedEventIds: z.array(nonEmptyTextSchema).max(BULK_EDIT_LIMIT).optional(),
});
export type EditOfferResolution = z.infer<typeof editOfferResolutionSchema>;

export const editUndoSnapshotSchema = z.object({
  kind: editRecordKindSchema,
  recordId: nonEmptyTextSchema,
  /** A later change of the record makes the undo stale. */
  updatedAt: instantSchema,
  before: z.record(z.string(), z.unknown()),
});
export type EditUndoSnapshot = z.infer<typeof editUndoSnapshotSchema>;

export const editOfferPayloadSchema = z
  .object({
    messageId: nonEmptyTextSchema,
    operation: editOperationSchema,
    newStartsAt: instantSchema.nullable(),
    hasExplicitTime: z.boolean(),
    newOffsetsMin: reminderOffsetsInputSchema.nullable().default(null),
    changes: editOfferChangesSchema.optional(),
    candidates: z.array(editOfferCandidateSchema).min(1).max(3),
    timezone: timezoneSchema,
    /** No record matched exactly: the candidates are the nearest ones. */
    approximate: z.boolean().optional(),
    /** False: only a single day of a series can be changed, not the whole series. */
    seriesEditable: z.boolean().optional(),
    resolution: editOfferResolutionSchema.optional(),
    undo: editUndoSnapshotSchema.optional(),
    bulk: z.object({ items: z.array(bulkEditItemSchema).min(2).max(BULK_EDIT_LIMIT) }).optional(),
  })
  .superRefine((offer, ctx) => {
    const { operation, newOffsetsMin, changes } = offer;
    const refuse = refuserOf(ctx);

    // If each candidate has its own new start, the offer's is null and only `hasExplicitTime` tells
    // that there is a new time.
    const hasNewTime = offer.newStartsAt !== null || offer.hasExplicitTime;
    if (operation === 'RESCHEDULE' && !hasNewTime) {
      refuse('newStartsAt', 'RESCHEDULE требует новое время');
    }
    if (operation !== 'RESCHEDULE' && hasNewTime) {
      refuse('newStartsAt', 'новое время допустимо только для RESCHEDULE');
    }
    if (operation === 'REMINDER' && !newOffsetsMin) {
      refuse('newOffsetsMin', 'REMINDER требует новое напоминание');
    }
    if (operation !== 'REMINDER' && newOffsetsMin) {
      refuse('newOffsetsMin', 'новое напоминание допустимо только для REMINDER');
    }
    if (operation === 'UPDATE' && !changes) refuse('changes', 'UPDATE требует изменения');
    if (operation !== 'UPDATE' && changes) {
      refuse('changes', 'изменения допустимы только для UPDATE');
    }
  });
export type EditOfferPayload = z.infer<typeof editOfferPayloadSchema>;
