/*
 * Describes the entries of the chat's history, which are told apart twice: `kind` separates the
 * member's messages from the assistant's, and `type` then selects the payload of an assistant
 * entry. The payload schemas are the ones used for deliveries, wrapped here with a status and a
 * creation time in place of the messenger's address. Not every delivery has a place in the
 * history: a reminder, for instance, matches no variant.
 */
import { z } from 'zod';
import { instantSchema, nonEmptyTextSchema } from '../values';
import { answerPayloadSchema } from './answers';
import { cardPayloadSchema } from './cards';
import { clarificationPayloadSchema } from './clarifications';
import { MAX_MESSAGE_LENGTH, MAX_VOICE_DURATION_SEC } from './constants';
import { editOfferPayloadSchema } from './editOffers';
import { assistantMessagePayloadSchema } from './messages';
import { chatReplyPayloadSchema, noticePayloadSchema } from './notices';

// The chat's history: what a member wrote, and what the assistant sent.

/** How far the assistant has got with a member's message. */
export const chatMessageStatusSchema = z.enum([
  'PENDING',
  'AWAITING_CONTENT',
  'PROCESSING',
  'AWAITING_CLARIFICATION',
  'AWAITING_CONFIRMATION',
  'CONFIRMED',
  'REJECTED',
  'PROCESSED',
  'ANSWERED',
  'FAILED',
]);
export type ChatMessageStatus = z.infer<typeof chatMessageStatusSchema>;

/** A delivery is open while it is PENDING or SHOWN. */
export const chatDeliveryStatusSchema = z.enum(['PENDING', 'SHOWN', 'DONE', 'CANCELED']);
export type ChatDeliveryStatus = z.infer<typeof chatDeliveryStatusSchema>;

export const chatInputTypeSchema = z.enum(['text', 'voice', 'photo']);
export type ChatInputType = z.infer<typeof chatInputTypeSchema>;

/**
 * Whole seconds from 1 to 600, so a recording of zero length is refused.
 */
export const voiceDurationSchema = z.int().min(1).max(MAX_VOICE_DURATION_SEC);

/**
 * The two refinements tie the other fields to `inputType`. Text may be empty only for voice and
 * photo, and a duration may appear only with voice. The second rule works in one direction: a
 * voice entry without `durationSec` is still valid.
 */
export const chatUserEntrySchema = z
  .object({
    kind: z.literal('user'),
    id: nonEmptyTextSchema,
    inputType: chatInputTypeSchema,
    /** May be empty next to a recording or a photo. */
    text: z.string().max(MAX_MESSAGE_LENGTH),
    durationSec: voiceDurationSchema.optional(),
    forwarded: z.boolean().optional(),
    status: chatMessageStatusSchema,
    createdAt: instantSchema,
  })
  .refine((entry) => entry.inputType !== 'text' || entry.text !== '', {
    path: ['text'],
    error: 'Текст сообщения не может быть пустым',
  })
  .refine((entry) => entry.inputType === 'voice' || entry.durationSec === undefined, {
    path: ['durationSec'],
    error: 'durationSec допустим только у голосового',
  });
export type ChatUserEntry = z.infer<typeof chatUserEntrySchema>;

/** The outcome of a decided card. */
export const cardResolutionSchema = z.object({
  accepted: z.int().min(0),
  rejected: z.int().min(0),
  /** A newer version of the card took its place. */
  superseded: z.boolean().optional(),
  /** It is too late to undo. */
  expired: z.boolean().optional(),
});
export type CardResolution = z.infer<typeof cardResolutionSchema>;

/**
 * Returns a plain object schema without refinements, which lets the card variant below extend it
 * with a field of its own.
 */
const delivered = <Type extends string, Payload extends z.ZodType>(type: Type, payload: Payload) =>
  z.object({
    kind: z.literal('assistant'),
    id: nonEmptyTextSchema,
    type: z.literal(type),
    payload,
    status: chatDeliveryStatusSchema,
    feedbackGiven: z.boolean().optional(),
    createdAt: instantSchema,
  });

/**
 * Only a card has a `resolution` beside its payload, and it is optional because an undecided card
 * has no outcome yet. An edit offer keeps its resolution inside the payload instead.
 */
export const chatAssistantEntrySchema = z.discriminatedUnion('type', [
  delivered('card', cardPayloadSchema).extend({ resolution: cardResolutionSchema.optional() }),
  delivered('clarification', clarificationPayloadSchema),
  delivered('notice', noticePayloadSchema),
  delivered('answer', answerPayloadSchema),
  delivered('edit_offer', editOfferPayloadSchema),
  delivered('chat_reply', chatReplyPayloadSchema),
  delivered('assistant_message', assistantMessagePayloadSchema),
]);
export type ChatAssistantEntry = z.infer<typeof chatAssistantEntrySchema>;

/**
 * The inner union can be a member here because all its variants have the same literal `kind`,
 * 'assistant'. A variant without it would leave the outer union unable to choose by `kind`.
 */
export const chatEntrySchema = z.discriminatedUnion('kind', [
  chatUserEntrySchema,
  chatAssistantEntrySchema,
]);
export type ChatEntry = z.infer<typeof chatEntrySchema>;
