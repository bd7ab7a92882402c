/*
 * Validates what a member's press on a delivered message sends back. The body is one flat object
 * whose fields are nearly all optional, and a second pass then decides from `action` which of them
 * must be there and which must not. That pass doesn't stop at the first problem: a bare `move` is
 * told both that `recordIndex` and that `eventId` is missing.
 */
import { z } from 'zod';
import { MAX_EVENT_FIELD_LENGTH } from '../constants';
import {
  filledText,
  instantSchema,
  nonEmptyTextSchema,
  refuserOf,
  reminderOffsetsInputSchema,
  seriesScopeSchema,
  typedText,
} from '../values';
import { MAX_RECORD_DETAILS_LENGTH } from './constants';
import { editDurationSchema } from './editOffers';
import { participantIdsSchema } from './records';

/** A card's record as the member filled it in. */
export const cardRecordFillSchema = z.object({
  title: filledText(MAX_EVENT_FIELD_LENGTH),
  startsAt: instantSchema.nullable(),
  hasExplicitTime: z.boolean(),
  durationMin: editDurationSchema.nullable(),
  location: typedText(MAX_EVENT_FIELD_LENGTH).nullable(),
  details: typedText(MAX_RECORD_DETAILS_LENGTH).nullable(),
  participantIds: participantIdsSchema,
  reminderOffsetsMin: reminderOffsetsInputSchema,
});
export type CardRecordFill = z.infer<typeof cardRecordFillSchema>;

export const chatDeliveryActionSchema = z.enum([
  'confirm',
  'edit',
  'reject',
  'skip',
  'move',
  'who',
  'reminder',
  'visibility',
  'edit_apply',
  'edit_apply_all',
  'edit_dismiss',
  'edit_undo',
  'cancel_clarification',
  'back_to_card',
  'undo',
  'expand',
  'fill',
  'tap',
  'check',
]);
export type ChatDeliveryAction = z.infer<typeof chatDeliveryActionSchema>;

/**
 * `who`, `reminder` and `fill` need an index too, but ask for it in their own branches below.
 */
const NEED_RECORD: readonly ChatDeliveryAction[] = ['skip', 'move', 'expand', 'tap'];
/**
 * This list works both ways: an action in it must have an `eventId`, and any other action is
 * refused one.
 */
const NEED_EVENT: readonly ChatDeliveryAction[] = ['move', 'edit_apply', 'check'];

export const chatDeliveryActionRequestSchema = z
  .object({
    action: chatDeliveryActionSchema,
    /** Index of the card's record, the notice's purchase kit or the message's button. */
    recordIndex: z.int().min(0).optional(),
    /** Add the record although a similar one exists. */
    force: z.boolean().optional(),
    eventId: nonEmptyTextSchema.optional(),
    scope: seriesScopeSchema.optional(),
    record: cardRecordFillSchema.optional(),
    all: z.boolean().optional(),
    memberIds: z.array(nonEmptyTextSchema).optional(),
    reminderOffsetsMin: reminderOffsetsInputSchema.optional(),
    done: z.boolean().optional(),
  })
  .superRefine((body, ctx) => {
    const { action } = body;
    const refuse = refuserOf(ctx);
    // Only undefined counts as lacking, so `done: false` and an empty `reminderOffsetsMin` are
    // present.
    const lacks = (field: keyof typeof body) => body[field] === undefined;
    const needs = (field: keyof typeof body) => {
      if (lacks(field)) refuse(field, `${action} требует ${field}`);
    };
    const allowOnlyWith = (owner: ChatDeliveryAction, field: keyof typeof body) => {
      if (action !== owner && !lacks(field)) {
        refuse(field, `${field} допустим только с ${owner}`);
      }
    };

    // A true `force` needs the index whatever the action is, so a forced `confirm` without one is
    // refused, while `force: false` asks for nothing.
    if ((NEED_RECORD.includes(action) || body.force) && lacks('recordIndex')) {
      refuse('recordIndex', 'skip, move, expand, tap и force требуют recordIndex');
    }

    if (NEED_EVENT.includes(action)) needs('eventId');
    else if (!lacks('eventId')) {
      refuse('eventId', 'eventId допустим только с move, edit_apply или check');
    }

    if (action === 'check') needs('done');
    allowOnlyWith('check', 'done');
    allowOnlyWith('edit_apply', 'scope');

    if (action === 'who') {
      needs('recordIndex');
      // Equal sides mean both or neither was chosen. With `all: true` and an empty `memberIds` it
      // compares true with false and passes; with `['m']` both are true, and with neither given
      // both are false, so those are refused.
      if (Boolean(body.all) === Boolean(body.memberIds?.length)) {
        refuse('all', 'who требует ровно одно: all или непустой memberIds');
      }
    } else if (body.all || body.memberIds) {
      // `all: false` passes here, but an empty `memberIds` doesn't, since an empty array is
      // truthy.
      refuse('all', 'all и memberIds допустимы только с who');
    }

    if (action === 'reminder') {
      needs('recordIndex');
      needs('reminderOffsetsMin');
    }
    allowOnlyWith('reminder', 'reminderOffsetsMin');

    if (action === 'fill') {
      needs('recordIndex');
      needs('record');
    }
    allowOnlyWith('fill', 'record');
  });
export type ChatDeliveryActionRequest = z.infer<typeof chatDeliveryActionRequestSchema>;
