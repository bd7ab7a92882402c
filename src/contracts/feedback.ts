/*
 * Describes feedback about the assistant as zod schemas: a category from a fixed list, plus an
 * optional note that one category allows.
 */
import { z } from 'zod';
import { ASSISTANT_FEEDBACK_CATEGORIES, ASSISTANT_FEEDBACK_NOTE_MAX } from './chat/constants';
import { filledText } from './values';

export const assistantFeedbackCategorySchema = z.enum(ASSISTANT_FEEDBACK_CATEGORIES);
export type AssistantFeedbackCategory = z.infer<typeof assistantFeedbackCategorySchema>;

export const feedbackNoteSchema = filledText(ASSISTANT_FEEDBACK_NOTE_MAX);

/**
 * The rule works one way: a note with any category but `other` is refused, while `other` passes
 * without one.
 */
export const chatAssistantFeedbackRequestSchema = z
  .object({ category: assistantFeedbackCategorySchema, note: feedbackNoteSchema.optional() })
  .refine((feedback) => feedback.category === 'other' || feedback.note === undefined, {
    path: ['note'],
    error: 'Заметка допустима только у «Другое»',
  });
export type ChatAssistantFeedbackRequest = z.infer<typeof chatAssistantFeedbackRequestSchema>;

/**
 * False is a valid answer too, so a parsed response alone doesn't mean that the feedback was
 * recorded.
 */
export const assistantFeedbackResponseSchema = z.object({ recorded: z.boolean() });
