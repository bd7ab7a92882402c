import { z } from 'zod';
import { assistantFeedbackCategorySchema, feedbackNoteSchema } from '../feedback';
import { nonEmptyTextSchema } from '../values';
import { addressedDelivery, messengerMessageIdSchema } from './deliveries';
import { messengerIdentity } from './identity';

// Feedback by way of the messenger: the member picks one of the bot's messages, then what was
// wrong with it, and may answer the bot's request for a note.

export const adapterAssistantFeedbackOpenRequestSchema = z.object({
  ...messengerIdentity,
  messengerMessageId: messengerMessageIdSchema,
});
export const adapterAssistantFeedbackOpenResponseSchema = z.object({
  deliveryId: nonEmptyTextSchema,
  /** There is feedback on it already. */
  given: z.boolean(),
});

export const adapterAssistantFeedbackRequestSchema = z.object({
  ...addressedDelivery,
  category: assistantFeedbackCategorySchema,
  promptMessageId: messengerMessageIdSchema.optional(),
});

export const adapterAssistantFeedbackNoteRequestSchema = z.object({
  ...messengerIdentity,
  promptMessageId: messengerMessageIdSchema,
  text: feedbackNoteSchema,
});
