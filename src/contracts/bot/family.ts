import { z } from 'zod';
import { memberDisplayNameSchema } from '../members';
import { nonEmptyTextSchema, requestIdSchema } from '../values';
import { identityOnlySchema, messengerIdentity } from './identity';

// Running the family from the messenger.

export const adapterMemberRemoveRequestSchema = z.object({
  ...messengerIdentity,
  memberId: requestIdSchema,
});

export const adapterChildCreateRequestSchema = z.object({
  ...messengerIdentity,
  displayName: memberDisplayNameSchema,
  guardianConsent: z.literal(true),
  /** The same key again makes no second child. */
  requestKey: z.string().min(1).max(128).optional(),
});
export const adapterChildCreateResponseSchema = z.object({
  member: z.object({ id: nonEmptyTextSchema, displayName: nonEmptyTextSchema }),
  /** The code with which the child's own phone can enter. */
  inviteCode: nonEmptyTextSchema.nullable(),
  appLink: z.url().nullable().default(null),
});

/** Deleting the family or oneself, calling a deletion off, and the export say only who asks. */
export {
  identityOnlySchema as adapterFamilyDataRequestSchema,
  identityOnlySchema as adapterFamilyDeletionCancelRequestSchema,
  identityOnlySchema as adapterMemberExportRequestSchema,
};

export const adapterMemberDeleteResponseSchema = z.object({ deleted: z.literal(true) });

/** An administrator's requests name no messenger user. */
export const adapterMemberAdminDeleteRequestSchema = z.object({ memberId: requestIdSchema });
export {
  adapterMemberAdminDeleteRequestSchema as adapterFamilyAdminDeleteRequestSchema,
  adapterMemberDeleteResponseSchema as adapterFamilyAdminDeleteResponseSchema,
};
