/*
 * Builds the assistant's composed messages from nested parts: a message holds blocks, a section
 * block holds lines, and buttons stand beside the blocks with an action each. Blocks and actions
 * are unions told apart by `type`, and nearly every text and list has an upper bound. Fields with
 * defaults may be left out by the sender but are present after parsing.
 */
import { z } from 'zod';
import { nonEmptyTextSchema } from '../values';
import { ASSISTANT_MESSAGE_BUTTONS_LIMIT, ASSISTANT_MESSAGE_KINDS } from './constants';
import { shownText } from './records';

// A message made of lines and buttons: summaries, news of the family, requests to decide.

export const assistantMessageKindSchema = z.enum(ASSISTANT_MESSAGE_KINDS);
export type AssistantMessageKind = z.infer<typeof assistantMessageKindSchema>;

/**
 * `time` and `meta` must be sent even when null, whereas the last three fields are filled in if
 * missing. The inferred type describes the parsed line, so code that reads it needs no check for
 * undefined.
 */
export const assistantLineSchema = z.object({
  /** «8:00», «завтра» or «завтра 8:00» */
  time: shownText(24).nullable(),
  text: shownText(200),
  meta: shownText(200).nullable(),
  eventId: nonEmptyTextSchema.nullable().default(null),
  done: z.boolean().default(false),
  /** Only used together with `eventId`: without a record there is nothing to tick. */
  checkable: z.boolean().default(false),
});
export type AssistantLine = z.infer<typeof assistantLineSchema>;

/**
 * A section must have at least one line, so a summary with nothing to list has to leave the
 * section out.
 */
export const assistantBlockSchema = z.discriminatedUnion('type', [
  z.object({ type: z.literal('heading'), text: shownText(200) }),
  z.object({ type: z.literal('text'), text: shownText(500) }),
  z.object({
    type: z.literal('section'),
    title: shownText(80).nullable(),
    lines: z.array(assistantLineSchema).min(1).max(20),
  }),
]);
export type AssistantBlock = z.infer<typeof assistantBlockSchema>;

/**
 * Each action carries the id and the answer it stands for, so a yes and a no are two buttons that
 * differ in one flag, such as `grant: true` and `grant: false`.
 */
export const assistantButtonActionSchema = z.discriminatedUnion('type', [
  z.object({ type: z.literal('record_done'), eventId: nonEmptyTextSchema }),
  z.object({
    type: z.literal('task_check'),
    eventId: nonEmptyTextSchema,
    requestedAt: nonEmptyTextSchema,
    done: z.boolean(),
  }),
  z.object({
    type: z.literal('prize_decide'),
    requestId: nonEmptyTextSchema,
    grant: z.boolean(),
  }),
  z.object({
    type: z.literal('child_join'),
    requestId: nonEmptyTextSchema,
    approve: z.boolean(),
    asKnown: z.boolean().optional(),
  }),
]);
export type AssistantButtonAction = z.infer<typeof assistantButtonActionSchema>;

export const assistantButtonSchema = z.object({
  label: shownText(40),
  action: assistantButtonActionSchema,
  /** Already pressed, and no longer offered. */
  used: z.boolean().default(false),
});
export type AssistantButton = z.infer<typeof assistantButtonSchema>;

/**
 * `buttons` may be empty but not absent, while a message without blocks is refused.
 */
export const assistantMessagePayloadSchema = z.object({
  kind: assistantMessageKindSchema,
  blocks: z.array(assistantBlockSchema).min(1).max(12),
  buttons: z.array(assistantButtonSchema).max(ASSISTANT_MESSAGE_BUTTONS_LIMIT),
});
export type AssistantMessagePayload = z.infer<typeof assistantMessagePayloadSchema>;
