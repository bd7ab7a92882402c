/*
 * Reads the record edits that the language model proposes and refuses those that contradict
 * themselves. A batch first gets its list if the model left it out. Each edit is then normalized,
 * which unpacks nested JSON text and fills gaps, checked field by field, and finally checked for
 * fields that don't fit its operation. Input that normalizing can't handle is passed on as it is,
 * so that the schema reports the problem.
 */
import { z } from 'zod';
import { EDIT_BATCH_LIMIT, PARTICIPANTS_LIMIT } from '../chat/constants';
import { editDurationSchema, editOperationSchema, editRecordKindSchema } from '../chat/editOffers';
import { recordPlaceSchema, recordTitleSchema, shownText } from '../chat/records';
import { eventVisibilitySchema, nonEmptyTextSchema, refuserOf } from '../values';
import { isPlainObject, readJsonText } from './looseInput';

/** One of the records that the model was shown: r1, r27. */
export const contextRefSchema = z.string().regex(/^r\d{1,3}$/);

/** The record that an edit means, as the member named it. */
export const llmEditTargetSchema = z.object({
  ref: contextRefSchema.nullable().default(null),
  kind: editRecordKindSchema.nullable().default(null),
  title: recordTitleSchema,
  whenText: nonEmptyTextSchema.nullable(),
  participants: z.array(nonEmptyTextSchema),
});
export type LlmEditTarget = z.infer<typeof llmEditTargetSchema>;

/** Null: unchanged. */
export const llmEditChangesSchema = z.object({
  title: recordTitleSchema.nullable().default(null),
  location: recordPlaceSchema.default(null),
  participants: z.array(nonEmptyTextSchema).max(PARTICIPANTS_LIMIT).nullable().default(null),
  durationMin: editDurationSchema.nullable().default(null),
  visibility: eventVisibilitySchema.nullable().default(null),
  description: z.string().max(500).nullable().default(null),
  descriptionAppend: shownText(500).nullable().default(null),
});
export type LlmEditChanges = z.infer<typeof llmEditChangesSchema>;

/**
 * Counts any value but null, so an empty participant list or an empty description is a change. It
 * relies on the schema's defaults having replaced missing fields with null: an undefined value
 * would count as a change too.
 */
export const hasEditChanges = (changes: LlmEditChanges | null): boolean =>
  changes !== null && Object.values(changes).some((value) => value !== null);

/**
 * The sent target is spread after the defaults, so its own fields win: a target with only a title
 * gains `whenText: null` and an empty participant list. An explicit `participants: null` overrides
 * the default and is refused later. `newWhenText` is filled in here because its schema allows null
 * but not a missing field.
 */
export function normalizeLlmEditRequest(value: unknown): unknown {
  if (!isPlainObject(value)) return value;
  const target = readJsonText(value.target, isPlainObject);
  return {
    ...value,
    target: isPlainObject(target) ? { whenText: null, participants: [], ...target } : target,
    newWhenText: value.newWhenText ?? null,
    // Only an update changes fields. The model sends `changes` with other operations too: ignored.
    changes:
      value.operation === 'UPDATE' ? readJsonText(value.changes ?? null, isPlainObject) : null,
  };
}

/**
 * `newWhenText` belongs to RESCHEDULE, `newReminderText` to REMINDER and `changes` to UPDATE. The
 * first two are refused with any other operation. `changes` needs no such check, because
 * normalizing has already set it to null there.
 */
export const llmEditRequestSchema = z.preprocess(
  normalizeLlmEditRequest,
  z
    .object({
      operation: editOperationSchema,
      target: llmEditTargetSchema,
      newWhenText: nonEmptyTextSchema.nullable(),
      newReminderText: shownText(120).nullable().default(null),
      changes: llmEditChangesSchema.nullable().default(null),
    })
    .superRefine((request, ctx) => {
      const { operation, newWhenText, newReminderText, changes } = request;
      const refuse = refuserOf(ctx);

      // The checks don't stop at the first problem: a RESCHEDULE with a reminder phrase and no new
      // time is refused on both fields, so the messages name everything that is wrong.
      if (operation === 'RESCHEDULE' && newWhenText === null) {
        refuse('newWhenText', 'RESCHEDULE требует новое время');
      }
      if (operation !== 'RESCHEDULE' && newWhenText !== null) {
        refuse('newWhenText', 'новое время допустимо только для RESCHEDULE');
      }
      // Changes in which every field is null are refused just like missing ones.
      if (operation === 'UPDATE' && !hasEditChanges(changes)) {
        refuse('changes', 'UPDATE требует хотя бы одно изменение');
      }
      if (operation === 'REMINDER' && newReminderText === null) {
        refuse('newReminderText', 'REMINDER требует новую фразу напоминания');
      }
      if (operation !== 'REMINDER' && newReminderText !== null) {
        refuse('newReminderText', 'новое напоминание допустимо только для REMINDER');
      }
    }),
);
export type LlmEditRequest = z.infer<typeof llmEditRequestSchema>;

/** The model often sends a single edit without the list around it. */
const readBatch = (value: unknown): unknown =>
  isPlainObject(value) && 'operation' in value && !('edits' in value) ? { edits: [value] } : value;

/**
 * Wrapping has to come before the object check, which would refuse a lone edit for its missing
 * `edits`. One invalid edit fails the whole batch, so the valid ones beside it aren't returned
 * either.
 */
export const llmEditBatchSchema = z.preprocess(
  readBatch,
  z.object({ edits: z.array(llmEditRequestSchema).min(1).max(EDIT_BATCH_LIMIT) }),
);
