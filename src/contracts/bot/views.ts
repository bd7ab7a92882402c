/*
 * Shapes the requests and replies for listing, opening, cancelling and rescheduling records, and
 * for listing, opening and forgetting memory items. Requests that need only the messenger identity
 * are one schema exported under several names, so a change to it reaches them all. Replies that
 * carry a record share one short view, and replies that carry memory share the item schema
 * declared here.
 */
import { z } from 'zod';
import { adapterEventViewSchema } from '../chat/actionReply';
import { familyMemoryKindSchema } from '../memory';
import { seriesScopeSchema } from '../values';
import { identityOnlySchema, messengerIdentity } from './identity';

// The data that the bot's commands show. The request's path names the record or memory item.

export { identityOnlySchema as adapterMyEventsRequestSchema };
/**
 * `total` may be absent here, unlike in the memory list, so a reader needs a fallback.
 */
export const adapterMyEventsResponseSchema = z.object({
  events: z.array(adapterEventViewSchema),
  total: z.int().min(0).optional(),
});

export { identityOnlySchema as adapterEventViewRequestSchema };
export const adapterEventViewResponseSchema = z.object({ event: adapterEventViewSchema });

export const adapterEventCancelRequestSchema = z.object({
  ...messengerIdentity,
  scope: seriesScopeSchema.optional(),
});
export const adapterEventCancelResponseSchema = z.object({
  event: adapterEventViewSchema,
  seriesCancelledCount: z.int().optional(),
});

/**
 * Only the length of `whenText` is checked, 1 to 200 characters; a phrase that names no time still
 * passes this schema.
 */
export const adapterEventRescheduleRequestSchema = z.object({
  ...messengerIdentity,
  /** The new day and time in the user's words. */
  whenText: z.string().min(1).max(200),
});
/**
 * No default fills in the count, so a reader must tell an absent count from 0.
 */
export const adapterEventRescheduleResponseSchema = z.object({
  event: adapterEventViewSchema,
  seriesRescheduledCount: z.int().optional(),
});

export const adapterMemoryItemSchema = z.object({
  id: z.string(),
  kind: familyMemoryKindSchema,
  about: z.string().nullable(),
  text: z.string(),
  /** Only its author sees it. */
  private: z.boolean(),
});

export { identityOnlySchema as adapterMemoryListRequestSchema };
export const adapterMemoryListResponseSchema = z.object({
  items: z.array(adapterMemoryItemSchema),
  total: z.int().min(0),
});

export { identityOnlySchema as adapterMemoryViewRequestSchema };
/**
 * `item` may be null but not left out, so a reader must handle a missing item. The view of a
 * record has no such case.
 */
export const adapterMemoryViewResponseSchema = z.object({
  item: adapterMemoryItemSchema.nullable(),
});

export { identityOnlySchema as adapterMemoryForgetRequestSchema };
export const adapterMemoryForgetResponseSchema = z.object({
  result: z.enum(['forgotten', 'gone']),
});
