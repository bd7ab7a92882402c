/*
 * Defines the shapes of usage reports: a single event, a batch of stored events with its platform,
 * and a step in a funnel. The schemas build on one another, so a limit changed in
 * `usageEventSchema` also applies to stored events and batches.
 */
import { z } from 'zod';
import {
  FUNNEL_DEVICES,
  FUNNEL_FLOWS,
  STORED_USAGE_ACTIONS,
  USAGE_ACTIONS,
  USAGE_BATCH_MAX,
} from './constants';
import { isRouteStep, isShortCode } from './usageCodes';
import { clientPlatformSchema, instantSchema } from './values';

/**
 * Route names admit no digits: `today/[eventId]` passes, but a path with a real id such as
 * `today/cm5x1` is refused.
 */
const routeStepSchema = z.string().refine(isRouteStep);
const shortCodeSchema = z.string().refine(isShortCode);

// Strict objects refuse unknown fields, so that nothing personal can slip in with an event.

export const usageEventSchema = z.strictObject({
  action: z.enum(USAGE_ACTIONS),
  screen: routeStepSchema.optional(),
  kind: shortCodeSchema.optional(),
  source: shortCodeSchema.optional(),
  count: z.int().min(0).max(10_000).optional(),
  durationMs: z.int().min(0).max(86_400_000).optional(),
  at: instantSchema.optional(),
});
export type UsageEvent = z.infer<typeof usageEventSchema>;

/**
 * `extend` replaces the list of actions and keeps the other fields, as well as the refusal of
 * unknown ones.
 */
export const storedUsageEventSchema = usageEventSchema.extend({
  action: z.enum(STORED_USAGE_ACTIONS),
});
export type StoredUsageEvent = z.infer<typeof storedUsageEventSchema>;

/**
 * An empty batch is refused, and one invalid event fails the whole request.
 */
export const usageEventsRequestSchema = z.strictObject({
  platform: clientPlatformSchema,
  events: z.array(storedUsageEventSchema).min(1).max(USAGE_BATCH_MAX),
});
export type UsageEventsRequest = z.infer<typeof usageEventsRequestSchema>;

export const funnelStepQuerySchema = z.strictObject({
  flow: z.enum(FUNNEL_FLOWS),
  step: routeStepSchema,
  device: z.enum(FUNNEL_DEVICES),
  source: shortCodeSchema.optional(),
  visitorId: z
    .string()
    .regex(/^[a-z0-9]{8,40}$/)
    .optional(),
});
export type FunnelStepQuery = z.infer<typeof funnelStepQuerySchema>;
