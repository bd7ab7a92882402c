import { z } from 'zod';
import { nonEmptyTextSchema } from '../values';
import { assistantActionsSchema } from './assistantActions';
import { CHAT_REPLY_TEXT_LIMIT, MAX_MESSAGE_RECORDS, MAX_RECORD_DETAILS_LENGTH } from './constants';
import { recordTitleSchema, shownText } from './records';
import { settingsChangeSnapshotSchema } from './settingsChange';

export const noticeReasonSchema = z.enum([
  'note_stored',
  'purchase_stored',
  'trash_ignored',
  'clarification_pending',
  'clarification_canceled',
  'clarification_gave_up',
  'voice_empty',
  'voice_too_long',
  'photo_empty',
  'processing_failed',
  'processing_deferred',
  'edit_not_found',
  'query_horizon_capped',
  'memory_saved',
  'settings_changed',
  'kit_gone',
  'kit_covered',
  'kit_expanded',
]);
export type NoticeReason = z.infer<typeof noticeReasonSchema>;

const detailsSchema = shownText(MAX_RECORD_DETAILS_LENGTH).optional();

export const noticeItemSchema = z.object({
  id: nonEmptyTextSchema,
  title: nonEmptyTextSchema,
  /** Whom or what a remembered fact is about. */
  about: shownText(100).optional(),
  /** The record that a purchase is for. */
  forRecord: recordTitleSchema.optional(),
  details: detailsSchema,
  /** `kit`: the purchase can be split into its items. `expanded`: it already was. */
  kit: z.literal(true).optional(),
  expanded: z.literal(true).optional(),
});
export type NoticeItem = z.infer<typeof noticeItemSchema>;

export const noticePayloadSchema = z.object({
  messageId: nonEmptyTextSchema,
  reason: noticeReasonSchema,
  items: z.array(noticeItemSchema).max(MAX_MESSAGE_RECORDS).optional(),
  settings: settingsChangeSnapshotSchema.optional(),
  /** How many people the purchases are for. */
  people: z.int().min(1).max(100).optional(),
  /** The purchase kit that the items replace. */
  replaced: z.object({ title: recordTitleSchema, details: detailsSchema }).optional(),
});
export type NoticePayload = z.infer<typeof noticePayloadSchema>;

export const chatReplyPayloadSchema = z.object({
  messageId: nonEmptyTextSchema,
  text: shownText(CHAT_REPLY_TEXT_LIMIT),
  /** Parts of the app that the reply offers to open. */
  actions: assistantActionsSchema.optional(),
});
export type ChatReplyPayload = z.infer<typeof chatReplyPayloadSchema>;
