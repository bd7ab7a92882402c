/*
 * Describes the request that the bot sends when a user presses a button under one of its messages.
 * One flat object carries the optional fields of all actions, and `superRefine` then checks which
 * of them the given action needs or forbids. Each broken rule adds its own issue at the field
 * concerned, so one request can return several. An action that needs a record or an event has to
 * be listed in the tables that these checks read.
 */
import { z } from 'zod';
import { PARTICIPANTS_LIMIT } from '../chat/constants';
import { chatDeliveryActionSchema } from '../chat/deliveryActions';
import {
  nonEmptyTextSchema,
  refuserOf,
  reminderOffsetsInputSchema,
  reminderValueSchema,
  seriesScopeSchema,
} from '../values';
import { addressedDelivery } from './deliveries';

/** One press on a reminder button. */
export const reminderChangeSchema = z.object({
  op: z.enum(['add', 'remove']),
  value: reminderValueSchema,
});
export type ReminderChange = z.infer<typeof reminderChangeSchema>;

/**
 * The app's actions, except `fill` and `check`, and the buttons that only the bot's messages have.
 */
export const adapterDeliveryActionSchema = z.enum([
  ...chatDeliveryActionSchema.exclude(['fill', 'check']).options,
  'view',
  'ack',
  'later',
  'done',
]);
export type AdapterDeliveryAction = z.infer<typeof adapterDeliveryActionSchema>;

/**
 * `reminder` needs a record too, but it is checked further down with a message of its own. Listing
 * it here would report the same gap twice.
 */
const NEED_RECORD: readonly AdapterDeliveryAction[] = ['skip', 'move', 'who', 'expand', 'tap'];
/**
 * These actions require an event id and are also the only ones that may carry it.
 */
const NEED_EVENT: readonly AdapterDeliveryAction[] = ['move', 'edit_apply'];

/** A button that the user pressed under one of the bot's messages. */
export const adapterDeliveryActionRequestSchema = z
  .object({
    ...addressedDelivery,
    action: adapterDeliveryActionSchema,
    recordIndex: z.int().min(0).optional(),
    force: z.boolean().optional(),
    eventId: nonEmptyTextSchema.optional(),
    scope: seriesScopeSchema.optional(),
    all: z.boolean().optional(),
    memberIds: z.array(nonEmptyTextSchema).max(PARTICIPANTS_LIMIT).optional(),
    reminderOffsetsMin: reminderOffsetsInputSchema.optional(),
    reminderChange: reminderChangeSchema.optional(),
  })
  .superRefine((body, ctx) => {
    const { action, all, memberIds } = body;
    const refuse = refuserOf(ctx);
    // Only `undefined` counts as missing. `recordIndex: 0`, `force: false` and an empty list all
    // count as sent.
    const lacks = (field: keyof typeof body) => body[field] === undefined;

    if (lacks('recordIndex')) {
      if (NEED_RECORD.includes(action)) refuse('recordIndex', `${action} требует recordIndex`);
      // Tests the value, not its presence: `confirm` with `force: false` passes without an index,
      // and with `force: true` it needs one.
      if (body.force) refuse('force', 'force требует recordIndex');
    }

    if (NEED_EVENT.includes(action)) {
      if (lacks('eventId')) refuse('eventId', `${action} требует eventId`);
    } else if (!lacks('eventId')) {
      refuse('eventId', 'eventId допустим только с move или edit_apply');
    }

    if (action !== 'edit_apply' && !lacks('scope')) {
      refuse('scope', 'scope допустим только с edit_apply');
    }
    if (action !== 'confirm' && !lacks('force')) {
      refuse('force', 'force допустим только с confirm');
    }

    // Exactly one way of naming people is allowed: `all: true` or a list with at least one id.
    // `all: true` with an empty list is refused as well, since an empty array is truthy.
    if (action === 'who') {
      if (!all && !memberIds?.length) {
        refuse('memberIds', 'who требует all или непустой memberIds');
      }
      if (all && memberIds) refuse('memberIds', 'all и memberIds взаимоисключающи');
    } else {
      if (!lacks('all')) refuse('all', 'all допустим только с who');
      if (!lacks('memberIds')) refuse('memberIds', 'memberIds допустимы только с who');
    }

    if (action === 'reminder') {
      if (lacks('recordIndex')) refuse('recordIndex', 'Нужен индекс записи');
      // The two sides are equal when both fields are missing or both are sent, and either case is
      // refused. An empty list counts as sent, so it is a valid choice on its own.
      if (lacks('reminderOffsetsMin') === lacks('reminderChange')) {
        refuse('reminderOffsetsMin', 'Нужен либо список напоминаний, либо одна смена');
      }
    } else if (!lacks('reminderChange')) {
      // Only the single change is bound to `reminder`. The full list isn't refused with other
      // actions.
      refuse('reminderChange', 'reminderChange допустим только с reminder');
    }
  });
