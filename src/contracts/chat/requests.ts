import { z } from 'zod';
import { instantSchema, nonEmptyTextSchema } from '../values';
import {
  CHAT_EXTERNAL_ID_REGEX,
  CHAT_HISTORY_PAGE_LIMIT,
  DELIVERY_LONG_POLL_MAX_MS,
  MAX_MESSAGE_LENGTH,
} from './constants';
import { chatEntrySchema, voiceDurationSchema } from './entries';

// Sending

const externalIdSchema = z
  .string()
  .regex(CHAT_EXTERNAL_ID_REGEX, 'externalId — app- и 16 hex-символов');

export const chatSendRequestSchema = z.object({
  externalId: externalIdSchema,
  text: z.string().min(1).max(MAX_MESSAGE_LENGTH),
});
export type ChatSendRequest = z.infer<typeof chatSendRequestSchema>;

/** Sent together with a recording or a photo. */
export const chatSendMediaRequestSchema = z
  .object({
    externalId: externalIdSchema,
    kind: z.enum(['voice', 'photo']),
    text: z.string().max(MAX_MESSAGE_LENGTH).optional(),
    durationSec: voiceDurationSchema.optional(),
  })
  .refine((message) => message.kind !== 'voice' || message.durationSec !== undefined, {
    path: ['durationSec'],
    error: 'Голосовое требует длительность',
  });
export type ChatSendMediaRequest = z.infer<typeof chatSendMediaRequestSchema>;

export const chatSendResponseSchema = z.object({
  messageId: nonEmptyTextSchema,
  /** The message had already arrived under the same `externalId`. */
  duplicate: z.boolean(),
  /** The message was taken as the answer to the assistant's question. */
  clarificationAnswer: z.boolean().default(false),
  clarificationOutcome: z.enum(['answered', 'canceled']).optional(),
});
export type ChatSendResponse = z.infer<typeof chatSendResponseSchema>;

// History and updates. Numbers in a query string arrive as text.

const queryNumber = z.coerce.number<string | number>();

export const chatHistoryQuerySchema = z.object({
  limit: queryNumber.int().min(1).max(100).default(CHAT_HISTORY_PAGE_LIMIT),
  cursor: z.string().min(1).max(200).optional(),
});
export type ChatHistoryQuery = z.input<typeof chatHistoryQuerySchema>;

/** Pages run from the newest to the oldest, the entries inside a page from old to new. */
export const chatHistoryResponseSchema = z.object({
  entries: z.array(chatEntrySchema),
  nextCursor: nonEmptyTextSchema.nullable(),
  /** Ids of the entries that still need the member's decision, on any page, oldest first. */
  waiting: z.array(nonEmptyTextSchema).optional(),
});
export type ChatHistoryResponse = z.infer<typeof chatHistoryResponseSchema>;

export const chatUpdatesQuerySchema = z.object({
  since: instantSchema.optional(),
  waitMs: queryNumber.int().min(0).max(DELIVERY_LONG_POLL_MAX_MS).default(20_000),
});
export type ChatUpdatesQuery = z.input<typeof chatUpdatesQuerySchema>;

export const chatUpdatesResponseSchema = z.object({
  changed: z.boolean(),
  /** The next request's `since`. */
  cursor: instantSchema,
});
export type ChatUpdatesResponse = z.infer<typeof chatUpdatesResponseSchema>;

export const chatDeliveriesShownRequestSchema = z.object({
  ids: z.array(nonEmptyTextSchema).min(1).max(50),
});
export type ChatDeliveriesShownRequest = z.infer<typeof chatDeliveriesShownRequestSchema>;
export const chatDeliveriesShownResponseSchema = z.object({ shown: z.int().min(0) });
