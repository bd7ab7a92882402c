/*
 * Reads a calendar question from the language model and repairs loose input before the fields are
 * checked. Omitted fields become null or an empty list, blank text becomes null, and people sent
 * as JSON text become a list. The kind gets no fallback and is passed on as given.
 */
import { z } from 'zod';
import { calendarQueryKindSchema } from '../chat/answers';
import { nonEmptyTextSchema } from '../values';
import { isPlainObject, readJsonText } from './looseInput';

const UNASKED = { fromText: null, untilText: null, participants: [], textFilter: null };

function readQuestion(value: unknown): unknown {
  if (!isPlainObject(value)) return value;
  // Given values win over the blanks, so an explicit null for participants stays and is refused by
  // the array schema.
  const question = { ...UNASKED, ...value };
  return {
    ...question,
    fromText: blankAsNull(question.fromText),
    untilText: blankAsNull(question.untilText),
    participants: readJsonText(question.participants, Array.isArray),
    textFilter: blankAsNull(question.textFilter),
  };
}

/**
 * Text with any content is returned as it came, untrimmed.
 */
const blankAsNull = (value: unknown) =>
  typeof value === 'string' && value.trim() === '' ? null : value;

/** A question about the calendar, still in the member's words. */
export const llmCalendarQuestionSchema = z.preprocess(
  readQuestion,
  z.object({
    kind: calendarQueryKindSchema,
    fromText: nonEmptyTextSchema.nullable(),
    untilText: nonEmptyTextSchema.nullable(),
    participants: z.array(nonEmptyTextSchema),
    textFilter: nonEmptyTextSchema.nullable(),
  }),
);
export type LlmCalendarQuestion = z.infer<typeof llmCalendarQuestionSchema>;
