import { z } from 'zod';
import { DELIVERY_LONG_POLL_MAX_MS } from '../chat/constants';
import { deliveryItemSchema } from '../chat/deliveries';
import { reminderDayProgressSchema, reminderPayloadSchema } from '../chat/reminder';
import { instantSchema, messengerSchema, nonEmptyTextSchema } from '../values';
import { DELIVERY_FAILURE_CODES } from './constants';
import { messengerIdentity } from './identity';

// How the assistant's messages reach the messenger: the bot fetches a delivery, shows it and
// reports the result.

/** The messenger's own id of one of the bot's messages. */
export const messengerMessageIdSchema = z.string().min(1).max(32);

/** A delivery and its recipient. */
export const addressedDelivery = { id: nonEmptyTextSchema, ...messengerIdentity };

export const adapterPendingDeliveriesRequestSchema = z.object({
  messenger: messengerSchema,
  waitMs: z.int().min(0).max(DELIVERY_LONG_POLL_MAX_MS).optional(),
});
export const adapterPendingDeliveriesResponseSchema = z.object({
  deliveries: z.array(deliveryItemSchema),
});

export const adapterDeliveryShownRequestSchema = z.object({
  ...addressedDelivery,
  messengerMessageId: messengerMessageIdSchema.optional(),
});
export const adapterDeliveryShownResponseSchema = z.object({ shown: z.boolean() });

export const deliveryFailureCodeSchema = z.enum(DELIVERY_FAILURE_CODES);
export type DeliveryFailureCode = z.infer<typeof deliveryFailureCodeSchema>;

export const adapterDeliveryFailedRequestSchema = z.object({
  ...addressedDelivery,
  errorCode: deliveryFailureCodeSchema.optional(),
});
export const adapterDeliveryFailedResponseSchema = z.object({ reported: z.boolean() });

export const adapterDeliveryStateRequestSchema = z.object(addressedDelivery);
export const adapterDeliveryStateResponseSchema = z.object({ pending: z.boolean() });

// Reminders that need no answer any more. The bot collapses their messages in the chat.

export const reminderCollapseStateSchema = z.enum([
  'acknowledged',
  'completed',
  'snoozed',
  'superseded',
  'canceled',
]);

export const collapsibleReminderSchema = z.object({
  id: nonEmptyTextSchema,
  messengerUserId: nonEmptyTextSchema,
  messengerMessageId: nonEmptyTextSchema,
  state: reminderCollapseStateSchema,
  /** When a snoozed reminder comes back. */
  until: instantSchema.optional(),
  at: instantSchema.optional(),
  progress: reminderDayProgressSchema.optional(),
  payload: reminderPayloadSchema,
});
export type CollapsibleReminder = z.infer<typeof collapsibleReminderSchema>;

export const adapterCollapsibleRequestSchema = z.object({ messenger: messengerSchema });
export const adapterCollapsibleResponseSchema = z.object({
  items: z.array(collapsibleReminderSchema),
});

export const adapterCollapsedRequestSchema = z.object(addressedDelivery);
export const adapterCollapsedResponseSchema = z.object({ collapsed: z.boolean() });
