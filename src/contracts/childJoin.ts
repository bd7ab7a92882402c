import { z } from 'zod';
import { joinResponseSchema } from './auth';
import { inviteCodeSchema } from './credentials';
import { memberDisplayNameSchema } from './members';
import { clientPlatformSchema, instantSchema, nonEmptyTextSchema } from './values';

/** A phone's own, for its requests to be let in: the same key again corrects the request before. */
const requestKeySchema = z.string().min(16).max(64);

/** A child who is already in the family enters with a code made for them. */
export const childEnterRequestSchema = z.object({
  code: inviteCodeSchema,
  platform: clientPlatformSchema.optional(),
  /** With which this phone has asked the adults, who needn't answer any more. */
  requestKey: requestKeySchema.optional(),
});
export type ChildEnterRequest = z.infer<typeof childEnterRequestSchema>;

/** A child who holds the family's invite asks the adults to let them in. */
export const childJoinRequestSchema = z.object({
  code: inviteCodeSchema,
  displayName: memberDisplayNameSchema,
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

/** They are of age after all: only an adult's yes still lets them in, and as an adult. */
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

/** What the adults see. `known`: a child of the family on a new device, not a new child. */
export const pendingChildJoinSchema = z.object({
  id: z.string(),
  displayName: z.string(),
  known: z.boolean(),
  /** Somebody who says that they are 18, and asks to be let in as an adult. */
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
  /** They were asked about an adult. An older app would have asked them about a child. */
  grownUp: z.boolean().optional(),
});
export type ChildJoinDecision = z.infer<typeof childJoinDecisionSchema>;
