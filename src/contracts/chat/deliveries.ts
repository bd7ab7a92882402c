/*
 * Defines the envelope in which the assistant's messages travel to a member's messenger, as one
 * union told apart by `type`. All variants carry the same id, messenger and recipient fields,
 * which a single helper adds, and differ only in the payload, whose schema comes from a
 * neighbouring module. The literal `type` picks the variant first, so a payload is checked only
 * against the schema paired with it.
 */
import { z } from 'zod';
import { messengerSchema, nonEmptyTextSchema } from '../values';
import { answerPayloadSchema } from './answers';
import { cardPayloadSchema } from './cards';
import { clarificationPayloadSchema } from './clarifications';
import { editOfferPayloadSchema } from './editOffers';
import {
  familyDeleteNoticePayloadSchema,
  memberJoinedNoticePayloadSchema,
  memberRemovedNoticePayloadSchema,
} from './familyNotices';
import { assistantMessagePayloadSchema } from './messages';
import { chatReplyPayloadSchema, noticePayloadSchema } from './notices';
import { reminderPayloadSchema } from './reminder';

export const deliveryTypeSchema = z.enum([
  'clarification',
  'card',
  'notice',
  'reminder',
  'answer',
  'edit_offer',
  'chat_reply',
  'family_delete',
  'member_removed',
  'member_joined',
]);
export type DeliveryType = z.infer<typeof deliveryTypeSchema>;

/**
 * `Type` is generic so that the literal survives: `addressed('card', …)` yields the type 'card',
 * not string. Without that, `DeliveryItem` could not be narrowed by its `type`, and a check for
 * 'card' would leave the payload a mix of all variants.
 */
const addressed = <Type extends string, Payload extends z.ZodType>(type: Type, payload: Payload) =>
  z.object({
    id: nonEmptyTextSchema,
    messenger: messengerSchema,
    messengerUserId: nonEmptyTextSchema,
    type: z.literal(type),
    payload,
  });

/** One of the assistant's messages on its way to a member's messenger. */
export const deliveryItemSchema = z.discriminatedUnion('type', [
  addressed('card', cardPayloadSchema),
  addressed('clarification', clarificationPayloadSchema),
  addressed('notice', noticePayloadSchema),
  addressed('reminder', reminderPayloadSchema),
  addressed('answer', answerPayloadSchema),
  addressed('edit_offer', editOfferPayloadSchema),
  addressed('chat_reply', chatReplyPayloadSchema),
  addressed('family_delete', familyDeleteNoticePayloadSchema),
  addressed('member_removed', memberRemovedNoticePayloadSchema),
  addressed('member_joined', memberJoinedNoticePayloadSchema),
  addressed('assistant_message', assistantMessagePayloadSchema),
]);
export type DeliveryItem = z.infer<typeof deliveryItemSchema>;
