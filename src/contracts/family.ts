/*
 * Validates requests and responses for the family's settings, a member's own profile, children's
 * accounts, and role changes or removals. Edit requests have optional fields plus rules over the
 * whole object, which reject an empty edit or fields that only make sense together. Several
 * responses are other schemas exported under a second name, so changing the original changes them
 * too. A missing body for a binding code counts as an empty one.
 */
import { z } from 'zod';
import { adapterInviteResponseSchema } from './auth';
import { MEMBER_CHANGE_KINDS } from './constants';
import {
  familyMemberSchema,
  familyNameSchema,
  familySchema,
  memberAliasesSchema,
  memberColorKeySchema,
  memberDisplayNameSchema,
  memberSettingsSchema,
} from './members';
import {
  editsSomething,
  eventVisibilitySchema,
  instantSchema,
  memberRoleSchema,
  timezoneSchema,
} from './values';

// The family

export {
  familySchema as familyCurrentResponseSchema,
  familySchema as updateFamilySettingsResponseSchema,
};

/**
 * Both fields are optional for a partial edit, so the rule below is what turns away an edit that
 * carries neither.
 */
export const updateFamilySettingsRequestSchema = z
  .object({ name: familyNameSchema.optional(), timezone: timezoneSchema.optional() })
  .refine(editsSomething, 'Передайте хотя бы одно поле настроек');
export type UpdateFamilySettingsRequest = z.infer<typeof updateFamilySettingsRequestSchema>;

// A member's own profile

/** The fields that can be edited both in the app and in the messenger. */
export const memberSettingsFields = {
  ...memberSettingsSchema.omit({ defaultRecordVisibility: true }).partial().shape,
  displayName: memberDisplayNameSchema.optional(),
  aliases: memberAliasesSchema.optional(),
  /** The older name of `notifyMessenger`. */
  notifyTelegram: z.boolean().optional(),
};

/**
 * The three states of a bound must stay distinct, because the check below compares them by typeof:
 * a number is 'number', null is 'object' and a missing bound is 'undefined'. So 1320 with 420
 * passes and null with null passes, but 1320 with null or with nothing fails.
 */
type QuietHours = {
  quietHoursStartMinute?: number | null | undefined;
  quietHoursEndMinute?: number | null | undefined;
};

/** Quiet hours need both bounds: both are sent, both are null, or both are left out. */
export const quietHoursComeTogether = ({
  quietHoursStartMinute: start,
  quietHoursEndMinute: end,
}: QuietHours) => typeof start === typeof end;
/**
 * Exported next to the check so that other schemas with these fields can report the same words.
 */
export const QUIET_HOURS_APART =
  'Тихие часы задаются обеими границами или полным сбросом (null, null)';

/**
 * Adds to the shared fields what this request alone accepts. `defaultRecordVisibility` was left
 * out of the shared set and returns here as optional. The source of a time zone needs the zone
 * itself, but a zone may come without a source. An edit with no quiet hours passes the last rule,
 * because both bounds are then undefined.
 */
export const updateSelfRequestSchema = z
  .object({
    ...memberSettingsFields,
    colorKey: memberColorKeySchema.optional(),
    defaultRecordVisibility: eventVisibilitySchema.optional(),
    timezoneSource: z.enum(['device', 'manual']).optional(),
  })
  .refine(editsSomething, 'Передайте хотя бы одно поле профиля')
  .refine(
    (edit) => edit.timezoneSource === undefined || edit.timezone !== undefined,
    'timezoneSource передаётся вместе с timezone',
  )
  .refine(quietHoursComeTogether, QUIET_HOURS_APART);
export type UpdateSelfRequest = z.infer<typeof updateSelfRequestSchema>;
export { familyMemberSchema as updateSelfResponseSchema };

/**
 * `policyVersion` is required even when `granted` is false.
 */
export const consentStatusResponseSchema = z.object({
  granted: z.boolean(),
  policyVersion: z.string(),
});
export type ConsentStatus = z.infer<typeof consentStatusResponseSchema>;
export const memberConsentResponseSchema = z.object({ policyVersion: z.string() });

/** The service may leave out when the code expires. */
export const selfMessengerCodeResponseSchema = adapterInviteResponseSchema.partial({
  expiresAt: true,
});
/**
 * The literal true means that a body with false doesn't parse, so a failure can't be reported
 * through this field. The same goes for leaving the family.
 */
export const unbindMessengerResponseSchema = z.object({ unbound: z.literal(true) });
export const leaveFamilyResponseSchema = z.object({ deleted: z.literal(true) });

// Children

export const createChildRequestSchema = z.object({
  displayName: memberDisplayNameSchema,
  aliases: memberAliasesSchema.optional(),
  guardianConsent: z.literal(
    true,
    'Требуется согласие законного представителя на обработку данных ребёнка',
  ),
});
export type CreateChildRequest = z.infer<typeof createChildRequestSchema>;

/**
 * `invite` may be null but not missing, so a caller must handle a child created without a code.
 */
export const createChildResponseSchema = z.object({
  member: familyMemberSchema,
  /** The code with which the child signs in on their own phone. */
  invite: adapterInviteResponseSchema.nullable(),
});
export type CreateChildResponse = z.infer<typeof createChildResponseSchema>;

/**
 * Unlike in a profile edit, the aliases are required here, since they are the whole request.
 */
export const updateChildAliasesRequestSchema = z.object({ aliases: memberAliasesSchema });
export type UpdateChildAliasesRequest = z.infer<typeof updateChildAliasesRequestSchema>;

/** `reuse`: return the member's current code instead of a new one. */
export const bindingCodeRequestSchema = z.object({ reuse: z.boolean().optional() }).default({});
/**
 * The same shape as the code given with a new child, so one reader can serve both.
 */
export { adapterInviteResponseSchema as bindingCodeResponseSchema };

// Roles and removal, which the member concerned may have to agree to

export const memberRoleChangeSchema = z.object({ role: memberRoleSchema });
/**
 * Carries the new role alone; the member concerned is not named in the body.
 */
export type MemberRoleChange = z.infer<typeof memberRoleChangeSchema>;

/** Without a `status` the change has already been applied. */
export const memberChangeResultSchema = z.object({
  status: z.enum(['applied', 'requested']).optional(),
});
export type MemberChangeResult = z.infer<typeof memberChangeResultSchema>;

/**
 * A reply without `requested` parses as false, so callers can read it as a plain boolean. The two
 * flags are independent in the schema, and nothing here rules out both being false.
 */
export const removeMemberResponseSchema = z.object({
  deleted: z.boolean(),
  requested: z.boolean().default(false),
});
export type RemoveMemberResponse = z.infer<typeof removeMemberResponseSchema>;

/**
 * Built from the constant list, so that the list and the accepted values can't drift apart. Adding
 * a kind there widens this type, and code that handles each kind has to follow.
 */
export const memberChangeKindSchema = z.enum(MEMBER_CHANGE_KINDS);

/**
 * Refers to both people by id, so showing names takes a lookup among the members.
 */
export const memberChangeRequestSchema = z.object({
  id: z.string(),
  kind: memberChangeKindSchema,
  memberId: z.string(),
  requestedById: z.string(),
  createdAt: instantSchema,
});
export type MemberChangeRequest = z.infer<typeof memberChangeRequestSchema>;

/**
 * Both lists must be present; having no requests is an empty list, not a missing one.
 */
export const memberChangeRequestsResponseSchema = z.object({
  incoming: z.array(memberChangeRequestSchema),
  outgoing: z.array(memberChangeRequestSchema),
});
export type MemberChangeRequests = z.infer<typeof memberChangeRequestsResponseSchema>;

/**
 * A refusal is sent explicitly as false, because leaving `accept` out is invalid.
 */
export const memberChangeDecisionSchema = z.object({ accept: z.boolean() });
export type MemberChangeDecision = z.infer<typeof memberChangeDecisionSchema>;
