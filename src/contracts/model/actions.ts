/*
 * Reduces whatever the language model gives as actions to a short list of known ones, before the
 * schema checks it.
 */
import { z } from 'zod';
import { assistantActionSchema, isAssistantAction } from '../chat/assistantActions';
import { ASSISTANT_ACTIONS_LIMIT } from '../chat/constants';
import { readJsonText } from './looseInput';

/** «INVITE», «["INVITE"]» and a real list mean the same; unknown words are left out. */
function readActions(value: unknown): unknown {
  const list = typeof value === 'string' ? listOf(value) : value;
  // Passed on unchanged, so that the schema refuses it.
  if (!Array.isArray(list)) return list;
  // The cut comes last: unknown words and repeats don't take up places within the limit.
  return [...new Set(list.filter(isAssistantAction))].slice(0, ASSISTANT_ACTIONS_LIMIT);
}

function listOf(text: string): unknown {
  const trimmed = text.trim();
  if (trimmed.startsWith('[')) return readJsonText(trimmed, Array.isArray);
  // Blank text means no actions and isn't an error.
  return trimmed ? [trimmed] : [];
}

export const llmAssistantActionsSchema = z.preprocess(
  readActions,
  z.array(assistantActionSchema).max(ASSISTANT_ACTIONS_LIMIT),
);
