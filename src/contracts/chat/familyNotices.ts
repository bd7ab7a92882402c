/*
 * Holds the payloads of three notices about a family: its pending deletion, a member's removal and
 * a member's arrival. They carry names as text, so a notice can be worded from its payload alone.
 */
import { z } from 'zod';
import { instantSchema, requestIdSchema, timezoneSchema } from '../values';
import { personNameSchema } from './records';

export const familyDeleteNoticePayloadSchema = z.object({
  initiatorName: personNameSchema,
  cancelAt: instantSchema,
  timezone: timezoneSchema,
});
export type FamilyDeleteNoticePayload = z.infer<typeof familyDeleteNoticePayloadSchema>;

/**
 * `removedByName` may be null but not left out: a sender without a name must say so.
 */
export const memberRemovedNoticePayloadSchema = z.object({
  memberName: personNameSchema,
  removedByName: personNameSchema.nullable(),
});
export type MemberRemovedNoticePayload = z.infer<typeof memberRemovedNoticePayloadSchema>;

export const memberJoinedNoticePayloadSchema = z.object({
  memberId: requestIdSchema,
  memberName: personNameSchema,
  invitedByName: personNameSchema.nullable(),
  invitedByYou: z.boolean(),
  /** The invite is used up: nobody else can join with it. */
  inviteExhausted: z.boolean(),
});
export type MemberJoinedNoticePayload = z.infer<typeof memberJoinedNoticePayloadSchema>;
