/*
 * Declares the request and response bodies for push notifications. Phones are identified by a
 * device token and browsers by an endpoint URL, and each side has one pair of bodies for signing
 * up and one for leaving. The types are inferred from the schemas, so the two can't drift apart.
 */
import { z } from 'zod';
import { pushDeviceTokenSchema } from './values';

// Devices

export const pushDevicePlatformSchema = z.enum(['ios', 'android']);
export type PushDevicePlatform = z.infer<typeof pushDevicePlatformSchema>;

export const pushDeviceRegisterRequestSchema = z.object({
  token: pushDeviceTokenSchema,
  platform: pushDevicePlatformSchema,
});
export type PushDeviceRegisterRequest = z.infer<typeof pushDeviceRegisterRequestSchema>;
/**
 * Only true is valid, so a failed registration can't be told through this body.
 */
export const pushDeviceRegisterResponseSchema = z.object({ registered: z.literal(true) });
export type PushDeviceRegisterResponse = z.infer<typeof pushDeviceRegisterResponseSchema>;

export const pushDeviceUnregisterRequestSchema = z.object({ token: pushDeviceTokenSchema });
export type PushDeviceUnregisterRequest = z.infer<typeof pushDeviceUnregisterRequestSchema>;
/**
 * Unlike registration, the answer may be false.
 */
export const pushDeviceUnregisterResponseSchema = z.object({ unregistered: z.boolean() });
export type PushDeviceUnregisterResponse = z.infer<typeof pushDeviceUnregisterResponseSchema>;

// Browsers

const HTTPS_ONLY = 'endpoint — только https';

/**
 * Both endpoint checks share one message, so text that isn't a URL and a URL of another scheme are
 * reported alike. The two keys are checked by length alone.
 */
export const pushSubscribeRequestSchema = z.object({
  endpoint: z.url(HTTPS_ONLY).startsWith('https://', HTTPS_ONLY).max(2048),
  p256dh: z.string().min(16).max(256),
  auth: z.string().min(16).max(256),
});
export type PushSubscribeRequest = z.infer<typeof pushSubscribeRequestSchema>;
export const pushSubscribeResponseSchema = z.object({ subscribed: z.literal(true) });
export type PushSubscribeResponse = z.infer<typeof pushSubscribeResponseSchema>;

/**
 * Only the length is checked here, so the endpoint need not pass the https rule to be removed.
 */
export const pushUnsubscribeRequestSchema = z.object({ endpoint: z.string().min(1).max(2048) });
export type PushUnsubscribeRequest = z.infer<typeof pushUnsubscribeRequestSchema>;
export const pushUnsubscribeResponseSchema = z.object({ unsubscribed: z.boolean() });
export type PushUnsubscribeResponse = z.infer<typeof pushUnsubscribeResponseSchema>;
