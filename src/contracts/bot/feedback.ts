import { z } from 'zod';
import { assistantFeedbackCategorySchema, feedbackNoteSchema } from '../feedback';
import { nonEmptyTextSchema } from '../values';
import { addressedDelivery, messengerMessageIdSchema } from './deliveries';
import { messengerIdentity } from './identity';

// Feedback from the messenger: the member picks one of the bot's messages, then what was wrong with
// it, and may reply to the bot's prompt with a note.

export const adapterAssistantFeedbackOpenRequestSchema = z.object({
  ...messengerIdentity,
  messengerMessageId: messengerMessageIdSchema,
});
export const adapterAssistantFeedbackOpenResponseSchema = z.object({
  deliveryId: nonEmptyTextSchema,
  /** The member has already given feedback on this message. */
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
