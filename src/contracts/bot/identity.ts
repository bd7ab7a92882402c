import { z } from 'zod';
import { adapterInviteResponseSchema } from '../auth';
import {
  inviteRoleSchema,
  inviteSourceSchema,
  metrikaClientIdSchema,
  trafficSourceSchema,
  yclidSchema,
} from '../invites';
import { memberDisplayNameSchema } from '../members';
import { memberRefSchema, messengerSchema, nonEmptyTextSchema, requestIdSchema } from '../values';

// How the messenger's bot tells the service who a messenger user is, and how that user joins a
// family.

/** The service handles the request as the member who is linked to this messenger user. */
export const messengerIdentity = {
  messenger: messengerSchema,
  messengerUserId: requestIdSchema,
};
export const identityOnlySchema = z.object(messengerIdentity);

/** The kind of invite code that the user gave the bot. */
export const adapterResolveInviteSchema = z.object({
  kind: z.enum(['family', 'self', 'child']),
  memberName: nonEmptyTextSchema.optional(),
  familyName: nonEmptyTextSchema.optional(),
  expired: z.boolean().optional(),
});

export const adapterResolveRequestSchema = z.object({
  ...messengerIdentity,
  inviteCode: requestIdSchema.optional(),
});
export const adapterResolveResponseSchema = z.object({
  linked: z.boolean(),
  consentGranted: z.boolean(),
  ready: z.boolean(),
  member: memberRefSchema.nullable(),
  invite: adapterResolveInviteSchema.nullable().default(null),
});

export const adapterBotStartedRequestSchema = z.object({
  ...messengerIdentity,
  viaInviteCode: z.boolean().default(false),
  trafficSource: trafficSourceSchema.optional(),
  metrikaClientId: metrikaClientIdSchema.optional(),
  yclid: yclidSchema.optional(),
});
export const adapterBotStartedResponseSchema = z.object({ logged: z.literal(true) });

export const adapterLinkRequestSchema = z.object({
  ...messengerIdentity,
  displayName: memberDisplayNameSchema,
  messengerUsername: z.string().min(1).max(100).optional(),
  inviteCode: requestIdSchema.optional(),
  consentGranted: z.boolean().optional(),
  inviteRole: inviteRoleSchema.optional(),
});
export const adapterLinkResponseSchema = z.object({
  member: memberRefSchema,
  family: z.object({ id: nonEmptyTextSchema, name: nonEmptyTextSchema }),
  isNewFamily: z.boolean(),
  /** The code belonged to an existing member, who is now linked to the messenger. */
  boundExistingMember: z.boolean().default(false),
});

/** A child with the family's invite asks the adults to let them in. */
export const adapterChildRequestSchema = z.object({
  ...messengerIdentity,
  displayName: memberDisplayNameSchema,
  inviteCode: requestIdSchema,
});
export const adapterChildRequestResponseSchema = z.object({ familyName: z.string() });

export { identityOnlySchema as adapterConsentRequestSchema };
export const adapterConsentResponseSchema = z.object({ policyVersion: nonEmptyTextSchema });

export const adapterInviteRequestSchema = z.object({
  ...messengerIdentity,
  source: inviteSourceSchema.optional(),
});
export const adapterMessengerInviteResponseSchema = adapterInviteResponseSchema.extend({
  appLink: z.url(),
});

export { identityOnlySchema as adapterAppLoginRequestSchema };
/** The link opens the app and signs the user in. It works once. */
export const adapterAppLoginResponseSchema = z.object({ link: z.url() });
