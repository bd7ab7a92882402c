import { z } from 'zod';
import { rewardStarsSchema, seriesCadenceSchema } from '../calendar';
import { MAX_EVENT_FIELD_LENGTH } from '../constants';
import { instantSchema, nonEmptyTextSchema, weekdaySchema } from '../values';
import { PARTICIPANT_NAME_LIMIT, PARTICIPANTS_LIMIT } from './constants';

// The fields of a record that cards, notices, answers and the language model share.

/** TRASH: a part of the message that is not about plans. */
export const recordTypeSchema = z.enum(['EVENT', 'TASK', 'NOTE', 'TRASH']);
export type RecordType = z.infer<typeof recordTypeSchema>;

/** A text that the service sends for display. It is never empty. */
export const shownText = (maxLength: number) => z.string().min(1).max(maxLength);

export const recordTitleSchema = shownText(MAX_EVENT_FIELD_LENGTH);
export const recordPlaceSchema = z.string().max(MAX_EVENT_FIELD_LENGTH).nullable();
export const recordRewardSchema = rewardStarsSchema.nullable().default(null);

export const personNameSchema = shownText(PARTICIPANT_NAME_LIMIT);
export const participantNamesSchema = z.array(personNameSchema).max(PARTICIPANTS_LIMIT);
export const participantIdsSchema = z.array(nonEmptyTextSchema).max(PARTICIPANTS_LIMIT);

/**
 * A proposed repeat ends with an instant, a stored one with a calendar date. The type tells
 * them apart, so that a stored repeat can't slip into a card.
 */
export type RepeatEnd = `${string}T${string}Z`;
const repeatEndSchema = instantSchema as unknown as z.ZodType<RepeatEnd, RepeatEnd>;

export const recurrenceRuleSchema = z.object({
  weekdays: z.array(weekdaySchema).min(1).max(7),
  endsOn: repeatEndSchema.nullable(),
  cadence: seriesCadenceSchema.nullable().default(null),
});
export type RecurrenceRule = z.infer<typeof recurrenceRuleSchema>;

/** Where the quoted words come from: the message itself, or an answer to a question about it. */
export const sourceQuoteOriginSchema = z.enum(['message', 'answer']);
export type SourceQuoteOrigin = z.infer<typeof sourceQuoteOriginSchema>;

export const sourceQuoteKindSchema = z.enum(['text', 'voice', 'photo']);
export type SourceQuoteKind = z.infer<typeof sourceQuoteKindSchema>;
