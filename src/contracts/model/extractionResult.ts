/*
 * Describes an extraction after its words became instants and member references, and checks that
 * its parts agree. Each record is first checked alone: which fields its type may carry, and
 * whether the named missing field fits the gaps in its event. The outer schema then looks across
 * the list, because a purchase's link is valid only if the record it points to has the right type.
 * The missing field is computed in a lenient and a strict way, and either answer is accepted.
 */
import { z } from 'zod';
import {
  MAX_MESSAGE_RECORDS,
  MAX_RECORD_DETAILS_LENGTH,
  MAX_SOURCE_QUOTE_LENGTH,
  PARTICIPANTS_LIMIT,
} from '../chat/constants';
import {
  personNameSchema,
  recordPlaceSchema,
  recordRewardSchema,
  recordTitleSchema,
  recurrenceRuleSchema,
  shownText,
  sourceQuoteKindSchema,
  sourceQuoteOriginSchema,
} from '../chat/records';
import { instantSchema, nonEmptyTextSchema, reminderOffsetsInputSchema } from '../values';
import { type ExtractionRecordType, extractionRecordTypeSchema } from './extraction';

// The language model's words after the service has resolved them to instants, members and
// reminders. Cards, purchases and notes are built from this.

export const participantRefSchema = z.object({
  mention: personNameSchema,
  /** Null: the name matched nobody. */
  memberId: z.string().nullable(),
});
export type ParticipantRef = z.infer<typeof participantRefSchema>;

export const extractedEventSchema = z.object({
  title: recordTitleSchema.nullable(),
  startsAt: instantSchema.nullable(),
  hasExplicitTime: z.boolean(),
  durationMin: z.int().positive().nullable(),
  location: recordPlaceSchema,
  participants: z.array(participantRefSchema).max(PARTICIPANTS_LIMIT),
  recurrence: recurrenceRuleSchema.nullable().default(null),
  details: z.string().max(MAX_RECORD_DETAILS_LENGTH).nullable().default(null),
  rewardStars: recordRewardSchema,
});
export type ExtractedEvent = z.infer<typeof extractedEventSchema>;

/** What must be asked before the record can be proposed. */
export const criticalFieldSchema = z.enum(['startsAt', 'title', 'seriesUntil']);
export type CriticalField = z.infer<typeof criticalFieldSchema>;

/**
 * Returns the first gap in the order title, start, end of the series, so a record names one
 * missing field at a time. A TASK without a start lacks nothing here, but an EVENT with a title
 * and no start gives startsAt. Without an event there is nothing to examine, and the result is
 * null.
 */
export function expectedMissingField(
  recordType: ExtractionRecordType,
  event: ExtractedEvent | null,
  seriesNeedsUntil = false,
): CriticalField | null {
  if (!event) return null;
  if (event.title === null) return 'title';
  if (recordType === 'EVENT' && event.startsAt === null) return 'startsAt';
  return seriesNeedsUntil ? 'seriesUntil' : null;
}

/** The stricter reading asks for a task's day and an event's time of day as well. */
function strictlyMissingField(
  recordType: ExtractionRecordType,
  event: ExtractedEvent,
  seriesNeedsUntil: boolean,
): CriticalField | null {
  if (event.title === null) return 'title';
  if (event.startsAt === null) return 'startsAt';
  // startsAt can be filled while only the day is known; hasExplicitTime tells the two cases apart.
  // An event on a known day without a time therefore still gives startsAt.
  if (recordType === 'EVENT' && !event.hasExplicitTime) return 'startsAt';
  return seriesNeedsUntil ? 'seriesUntil' : null;
}

export const extractionRecordResultSchema = z
  .object({
    recordType: extractionRecordTypeSchema,
    /** Only for events and tasks. */
    event: extractedEventSchema.nullable(),
    confidence: z.number().min(0).max(1),
    noteText: nonEmptyTextSchema.nullable().default(null),
    purchaseTitle: nonEmptyTextSchema.nullable().default(null),
    purchaseDetails: shownText(MAX_RECORD_DETAILS_LENGTH).nullish(),
    purchaseKit: z.literal(true).optional(),
    /** The event or task of the same result that the purchase is for. */
    linkedRecordIndex: z
      .int()
      .min(0)
      .max(MAX_MESSAGE_RECORDS - 1)
      .nullish(),
    reminderOffsetsMin: reminderOffsetsInputSchema.nullable().default(null),
    missingCriticalField: criticalFieldSchema.nullable(),
    seriesNeedsUntil: z.boolean().default(false),
    sourceQuote: shownText(MAX_SOURCE_QUOTE_LENGTH).nullable().default(null),
    sourceQuoteOrigin: sourceQuoteOriginSchema.default('message'),
    sourceQuoteKind: sourceQuoteKindSchema.optional(),
  })
  .superRefine((result, ctx) => {
    type Field = keyof typeof result;
    const { recordType, event, missingCriticalField, seriesNeedsUntil } = result;
    // Takes a whole path, since one of the issues below lies deep inside the event.
    const refuse = (path: string[], message: string) =>
      ctx.addIssue({ code: 'custom', path, message });
    const refuseFields = (fields: Field[], owner: string) => {
      for (const field of fields) {
        // The loose comparison covers undefined as well as null, because purchaseDetails and
        // purchaseKit have no default.
        if (result[field] != null) refuse([field], `${field} допустим только для ${owner}`);
      }
    };
    // This boolean defaults to false, which refuseFields would take for a filled value, so it is
    // tested separately.
    const refuseSeriesEnd = () => {
      if (seriesNeedsUntil) {
        refuse(['seriesNeedsUntil'], 'seriesNeedsUntil допустим только для EVENT');
      }
    };

    const isPlan = recordType === 'EVENT' || recordType === 'TASK';
    // A link on a record that isn't a purchase is refused later, by the schema of the whole
    // result.
    if (!isPlan) {
      refuseFields(['event', 'missingCriticalField', 'reminderOffsetsMin'], 'EVENT и TASK');
      refuseSeriesEnd();
    }
    if (recordType === 'PURCHASE' && result.purchaseTitle === null) {
      refuse(['purchaseTitle'], 'PURCHASE требует названия покупки');
    }
    if (recordType !== 'NOTE') refuseFields(['noteText'], 'NOTE');
    if (recordType !== 'PURCHASE') {
      refuseFields(['purchaseDetails', 'purchaseKit', 'purchaseTitle'], 'PURCHASE');
    }
    if (!isPlan) return;

    // The checks below read the event, so its absence ends the validation with this one issue.
    if (!event) {
      refuse(['event'], `${recordType} требует данных записи`);
      return;
    }
    // For an EVENT with a title and a day but no time, the lenient reading gives null and the
    // strict one startsAt. Both are accepted, and naming title is refused.
    const mayMiss = [
      expectedMissingField(recordType, event, seriesNeedsUntil),
      strictlyMissingField(recordType, event, seriesNeedsUntil),
    ];
    if (!mayMiss.includes(missingCriticalField)) {
      refuse(['missingCriticalField'], 'missingCriticalField не соответствует данным записи');
    }
    // The readings above would accept seriesUntil for a task, so the flag has to be refused here.
    if (recordType === 'TASK') refuseSeriesEnd();

    const { recurrence } = event;
    // Without a recurrence the chain gives undefined, not null, and nothing counts as endless. A
    // rule without a cadence isn't yearly: weekdays [3] with endsOn null is refused for an EVENT,
    // while the same rule with a yearly cadence passes.
    const isEndless = recurrence?.endsOn === null && recurrence.cadence?.kind !== 'yearly';
    if (recordType === 'EVENT' && isEndless) {
      refuse(['event', 'recurrence', 'endsOn'], 'без конца бывает только годовой повтор');
    }
  });
export type ExtractionRecordResult = z.infer<typeof extractionRecordResultSchema>;

export const extractionResultSchema = z
  .object({
    records: z.array(extractionRecordResultSchema).max(MAX_MESSAGE_RECORDS),
    /** How many people the purchases are for. */
    purchasePeople: z.int().min(1).max(100).optional(),
  })
  .superRefine(({ records }, ctx) => {
    // Links are positions in this very array, so code that drops or reorders records must renumber
    // them.
    records.forEach(({ recordType, linkedRecordIndex }, index) => {
      // Compared with null because index 0 is a valid link.
      if (linkedRecordIndex == null) return;
      // An index past the end gives undefined and is refused. A purchase that points to itself or
      // to another purchase fails as well, while the target may stand before or after it.
      const linkedType = records[linkedRecordIndex]?.recordType;
      const isPlan = linkedType === 'EVENT' || linkedType === 'TASK';
      if (recordType === 'PURCHASE' && isPlan) return;
      ctx.addIssue({
        code: 'custom',
        path: ['records', index, 'linkedRecordIndex'],
        message: 'linkedRecordIndex — только у PURCHASE и только на EVENT/TASK этого результата',
      });
    });
  });
export type ExtractionResult = z.infer<typeof extractionResultSchema>;
