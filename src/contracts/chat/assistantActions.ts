import { z } from 'zod';
import { ASSISTANT_ACTIONS, ASSISTANT_ACTIONS_LIMIT } from './constants';

export const assistantActionSchema = z.enum(ASSISTANT_ACTIONS);
export type AssistantAction = z.infer<typeof assistantActionSchema>;

export const isAssistantAction = (value: unknown): value is AssistantAction =>
  ASSISTANT_ACTIONS.some((action) => action === value);

/** Drops actions that this version doesn't know, so that replies of a newer service still parse. */
export const assistantActionsSchema = z
  .array(z.unknown())
  .transform((values) => values.filter(isAssistantAction))
  .pipe(z.array(assistantActionSchema).max(ASSISTANT_ACTIONS_LIMIT))
  .transform((actions) => [...new Set(actions)]);
