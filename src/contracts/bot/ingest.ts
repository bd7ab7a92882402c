/*
 * Checks a message that the bot hands to the service, and the service's reply to it. The common
 * fields are declared once; a union then picks the variant by `type`, and the variant tightens the
 * fields that its type can't do without. One last check across fields runs on the variant's
 * output, after defaults are filled in.
 */
import { z } from 'zod';
import { MAX_MESSAGE_LENGTH } from '../chat/constants';
import {
  incomingMessageTypeSchema,
  instantSchema,
  messengerSchema,
  nonEmptyTextSchema,
  requestIdSchema,
} from '../values';

/** The user's private chat with the bot, or a group. */
export const chatKindSchema = z.enum(['DM', 'GROUP']);
export type ChatKind = z.infer<typeof chatKindSchema>;

const messageIdSchema = z.string().min(1).max(128);

/**
 * Text and media id are optional here, and the variants below require them where needed. A
 * `durationSec` of 0 is refused, so an unknown length has to be left out.
 */
const messageSchema = z.object({
  externalId: messageIdSchema,
  /** Further ids under which the messenger may send the same message again. */
  dedupeAliases: z.array(messageIdSchema).max(2).optional(),
  familyId: requestIdSchema,
  messenger: messengerSchema,
  senderExternalId: requestIdSchema,
  text: z.string().max(MAX_MESSAGE_LENGTH).optional(),
  forwarded: z.boolean().default(false),
  mediaFileId: z.string().max(256).optional(),
  durationSec: z.int().min(1).max(3600).optional(),
  chatKind: chatKindSchema,
  receivedAt: instantSchema,
  /** The assistant's question that this message answers. */
  answersDeliveryId: requestIdSchema.optional(),
});

const { TEXT, VOICE, PHOTO, FORWARD, OTHER } = incomingMessageTypeSchema.enum;

/**
 * VOICE without `mediaFileId` fails, while FORWARD and OTHER pass with neither text nor media.
 * TEXT with `forwarded: true` fails at `forwarded`; with the flag left out it passes, because the
 * default has made it false.
 */
export const incomingMessageSchema = z
  .discriminatedUnion('type', [
    messageSchema.extend({
      type: z.literal(TEXT),
      text: z.string().min(1).max(MAX_MESSAGE_LENGTH),
    }),
    messageSchema.extend({ type: z.literal([VOICE, PHOTO]), mediaFileId: nonEmptyTextSchema }),
    messageSchema.extend({ type: z.literal([FORWARD, OTHER]) }),
  ])
  .refine((message) => message.type !== TEXT || !message.forwarded, {
    path: ['forwarded'],
    error: 'Пересланный текст передаётся типом FORWARD — TEXT не сочетается с forwarded',
  });
export type IncomingMessage = z.infer<typeof incomingMessageSchema>;

export const ingestResponseSchema = z.object({
  messageId: nonEmptyTextSchema,
  duplicate: z.boolean(),
  clarificationAnswer: z.boolean().default(false),
  clarificationOutcome: z.enum(['answered', 'canceled', 'closed']).optional(),
});
