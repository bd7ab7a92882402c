import { z } from 'zod';
import { memberDisplayNameSchema } from '../members';
import { nonEmptyTextSchema, requestIdSchema } from '../values';
import { identityOnlySchema, messengerIdentity } from './identity';

// Managing the family from the messenger.

export const adapterMemberRemoveRequestSchema = z.object({
  ...messengerIdentity,
  memberId: requestIdSchema,
});

export const adapterChildCreateRequestSchema = z.object({
  ...messengerIdentity,
  displayName: memberDisplayNameSchema,
  guardianConsent: z.literal(true),
  /** Idempotency key: a retry with the same key doesn't add a second child. */
  requestKey: z.string().min(1).max(128).optional(),
});
export const adapterChildCreateResponseSchema = z.object({
  member: z.object({ id: nonEmptyTextSchema, displayName: nonEmptyTextSchema }),
  /** The code with which the child signs in on their own phone. */
  inviteCode: nonEmptyTextSchema.nullable(),
  appLink: z.url().nullable().default(null),
});

/**
 * Deleting the family or one's own account, cancelling a deletion and exporting data need only the
 * sender's identity.
 */
export {
  identityOnlySchema as adapterFamilyDataRequestSchema,
  identityOnlySchema as adapterFamilyDeletionCancelRequestSchema,
  identityOnlySchema as adapterMemberExportRequestSchema,
};

export const adapterMemberDeleteResponseSchema = z.object({ deleted: z.literal(true) });

/** Requests of the service's administrators carry no messenger identity. */
export const adapterMemberAdminDeleteRequestSchema = z.object({ memberId: requestIdSchema });
export {
  adapterMemberAdminDeleteRequestSchema as adapterFamilyAdminDeleteRequestSchema,
  adapterMemberDeleteResponseSchema as adapterFamilyAdminDeleteResponseSchema,
};
