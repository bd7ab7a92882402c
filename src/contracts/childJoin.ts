import { z } from 'zod';
import { joinResponseSchema } from './auth';
import { inviteCodeSchema, requestKeySchema } from './credentials';
import { memberDisplayNameSchema } from './members';
import { clientPlatformSchema, instantSchema, nonEmptyTextSchema } from './values';

/** A child who is already in the family signs in with a code of their own. */
export const childEnterRequestSchema = z.object({
  code: inviteCodeSchema,
  platform: clientPlatformSchema.optional(),
  /** The key with which this phone asked the adults to let it in. That request is withdrawn. */
  requestKey: requestKeySchema.optional(),
});
export type ChildEnterRequest = z.infer<typeof childEnterRequestSchema>;

/** A child who holds the family's invite asks the adults to let them in. */
export const childJoinRequestSchema = z.object({
  code: inviteCodeSchema,
  displayName: memberDisplayNameSchema,
  /** Another request with the same key corrects the previous one. */
  requestKey: requestKeySchema.optional(),
});
export type AskToJoinRequest = z.infer<typeof childJoinRequestSchema>;

export const childJoinCreatedSchema = z.object({
  token: nonEmptyTextSchema,
  familyName: z.string(),
  expiresAt: z.string(),
});
export type ChildJoinCreated = z.infer<typeof childJoinCreatedSchema>;

export const childJoinStatusRequestSchema = z.object({
  token: z.string().min(1).max(128).optional(),
  platform: clientPlatformSchema.optional(),
});
export type ChildJoinStatusRequest = z.infer<typeof childJoinStatusRequestSchema>;

/**
 * The person who asked is an adult after all. The family must still approve, and lets them in as an
 * adult.
 */
export const childJoinGrownUpSchema = z.object({
  token: nonEmptyTextSchema,
  consentGranted: z.literal(true),
});
export type ChildJoinGrownUp = z.infer<typeof childJoinGrownUpSchema>;

export const childJoinStatusResponseSchema = z.discriminatedUnion('status', [
  z.object({ status: z.literal('pending'), grownUp: z.boolean().optional() }),
  z.object({ status: z.literal('declined') }),
  z.object({ status: z.literal('expired') }),
  z.object({ status: z.literal('approved'), session: joinResponseSchema }),
]);
export type ChildJoinStatus = z.infer<typeof childJoinStatusResponseSchema>;

/**
 * A request as the adults see it. `known`: a child of the family on a new device, not a new child.
 */
export const pendingChildJoinSchema = z.object({
  id: z.string(),
  displayName: z.string(),
  known: z.boolean(),
  /** The person says that they are 18 and asks to be let in as an adult. */
  grownUp: z.boolean().optional(),
  createdAt: instantSchema,
});
export type ChildJoinRequest = z.infer<typeof pendingChildJoinSchema>;

export const pendingChildJoinsResponseSchema = z.object({
  requests: z.array(pendingChildJoinSchema),
});
export type PendingChildJoinsResponse = z.infer<typeof pendingChildJoinsResponseSchema>;

export const childJoinDecisionSchema = z.object({
  approve: z.boolean(),
  asKnown: z.boolean(),
  /**
   * The deciding adult was shown an adult's request. Older apps show it as a child's and leave this
   * out.
   */
  grownUp: z.boolean().optional(),
});
export type ChildJoinDecision = z.infer<typeof childJoinDecisionSchema>;
