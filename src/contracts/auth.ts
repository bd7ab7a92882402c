/*
 * Defines the bodies of requests and responses for sessions, joining or founding a family, invite
 * codes, and e-mail and password. The field rules come from the neighbouring contracts, and this
 * module combines them and adds the few that concern a whole body. Types are inferred from the
 * schemas, so they describe a body after parsing, with cleaned-up values and defaults filled in.
 * Several endpoints share one schema under two names, so a change to it reaches both.
 */
import { z } from 'zod';
import { EMAIL_CODE_LENGTH } from './accountConstants';
import {
  emailSchema,
  emailTokenSchema,
  inviteCodeSchema,
  passwordSchema,
  requestKeySchema,
} from './credentials';
import {
  inviteRoleSchema,
  inviteSourceSchema,
  metrikaClientIdSchema,
  trafficSourceSchema,
  yclidSchema,
} from './invites';
import {
  familyMemberSchema,
  familyNameSchema,
  familySchema,
  memberAliasesSchema,
  memberColorKeySchema,
  memberDisplayNameSchema,
} from './members';
import {
  clientPlatformSchema,
  instantSchema,
  nonEmptyTextSchema,
  pushDeviceTokenSchema,
} from './values';

/** Where a member gave consent. */
export const consentSourceSchema = z.enum(['web_email', 'web_invite', 'bot']);
/**
 * Derived from the full list, so a source added there is accepted in sign-up requests too unless
 * it is excluded here. A request that names 'bot' is refused.
 */
const signUpSourceSchema = consentSourceSchema.exclude(['bot']);

/**
 * Accepts `true` and nothing else: `false` and a missing field both give this message, so no
 * account request that uses it passes without consent.
 */
const consentGrantedSchema = z.literal(true, 'Требуется согласие на обработку сообщений');

// Sessions

/** The signed-in member and their family. A sign-in returns the same and the session's token. */
export const authSessionSchema = z.object({ member: familyMemberSchema, family: familySchema });
/**
 * The second name points to the same schema object. Fields added for a sign-in alone belong in
 * `joinResponseSchema`, or this response would require them too.
 */
export { authSessionSchema as meResponseSchema };
export type MeResponse = z.infer<typeof authSessionSchema>;

export const joinResponseSchema = authSessionSchema.extend({ token: nonEmptyTextSchema });
export type AuthSession = z.infer<typeof joinResponseSchema>;

export const loginRequestSchema = z.object({ email: emailSchema, password: passwordSchema });
export type LoginRequest = z.infer<typeof loginRequestSchema>;
/**
 * Binding an address takes the same two fields as signing in. The schema is shared as well, under
 * the name `bindEmailRequestSchema`.
 */
export type BindEmailRequest = LoginRequest;

/** The one-time token of a sign-in link that the messenger bot gives out. */
export const appEnterRequestSchema = z.object({ token: emailTokenSchema });
export type AppEnterRequest = z.infer<typeof appEnterRequestSchema>;

/** The push registration of this phone or browser, which ends together with the session. */
export const logoutRequestSchema = z
  .object({
    pushEndpoint: z.string().min(1).max(2048).optional(),
    pushDeviceToken: pushDeviceTokenSchema.optional(),
  })
  .default({});
/**
 * The schema's default turns a missing body into `{}`, so the parsed value is an object even when
 * the client sent nothing.
 */
export type LogoutRequest = z.infer<typeof logoutRequestSchema>;

/**
 * The literal leaves no way to express a refusal in this body: `{ loggedOut: false }` doesn't
 * parse. The other responses with a literal `true` work the same way.
 */
export const logoutResponseSchema = z.object({ loggedOut: z.literal(true) });
export { logoutResponseSchema as logoutAllResponseSchema };

export const appActivityRequestSchema = z.object({ platform: clientPlatformSchema });
export type AppActivityRequest = z.infer<typeof appActivityRequestSchema>;

// Joining and founding a family

export const joinRequestSchema = z.object({
  code: inviteCodeSchema,
  displayName: memberDisplayNameSchema,
  consentGranted: consentGrantedSchema,
  source: signUpSourceSchema.optional(),
  platform: clientPlatformSchema.optional(),
  inviteRole: inviteRoleSchema.optional(),
  aliases: memberAliasesSchema.optional(),
  /** Older apps send none. Another request with the same key corrects the name. */
  requestKey: requestKeySchema.optional(),
});
export type JoinRequest = z.infer<typeof joinRequestSchema>;

/**
 * Plain fields, not a schema, so that they can be spread into both requests that found a family.
 * All are optional, so a visitor without any advertising data can still sign up. A value that is
 * sent but malformed fails the whole request.
 */
const visitFields = {
  trafficSource: trafficSourceSchema.optional(),
  platform: clientPlatformSchema.optional(),
  metrikaClientId: metrikaClientIdSchema.optional(),
  yclid: yclidSchema.optional(),
};

/**
 * The key is required and must be exactly 32 lower-case hex characters. It isn't lower-cased
 * first, so 'A1' repeated 16 times is refused although 'a1' repeated 16 times passes.
 */
export const createFamilyRequestSchema = z.object({
  familyName: familyNameSchema,
  displayName: memberDisplayNameSchema,
  requestKey: z
    .string()
    .regex(
      /^[a-f0-9]{32}$/,
      'requestKey — 32 hex-символа из криптографически стойкого генератора случайных чисел',
    ),
  consentGranted: consentGrantedSchema,
  ...visitFields,
});
export type CreateFamilyRequest = z.infer<typeof createFamilyRequestSchema>;

/**
 * Founds a family with an e-mail address and a password in one request. Unlike in
 * `joinRequestSchema`, the request key is mandatory here.
 */
export const registerRequestSchema = z.object({
  email: emailSchema,
  password: passwordSchema,
  familyName: familyNameSchema,
  displayName: memberDisplayNameSchema,
  colorKey: memberColorKeySchema.optional(),
  aliases: memberAliasesSchema.optional(),
  requestKey: requestKeySchema,
  consentGranted: consentGrantedSchema,
  source: signUpSourceSchema.optional(),
  ...visitFields,
});
export type RegisterRequest = z.infer<typeof registerRequestSchema>;

// Invite codes

/** A code that the service issued, and when it expires. */
export const adapterInviteResponseSchema = z.object({
  code: nonEmptyTextSchema,
  expiresAt: instantSchema,
});
/**
 * Both names stand for one schema, so the two invite responses can't differ in shape.
 */
export { adapterInviteResponseSchema as authInviteResponseSchema };
export type IssuedCode = z.infer<typeof adapterInviteResponseSchema>;

/**
 * The default lets a client ask for a code without sending a body. The source is then simply
 * absent.
 */
export const authInviteRequestSchema = z
  .object({ source: inviteSourceSchema.optional() })
  .default({});
export type AuthInviteRequest = z.infer<typeof authInviteRequestSchema>;
export const authInviteRevokeResponseSchema = z.object({ revoked: z.literal(true) });

export const inviteCheckRequestSchema = z.object({ code: inviteCodeSchema });
export type InviteCheckRequest = z.infer<typeof inviteCheckRequestSchema>;

/**
 * `kind` selects the branch, so code has to test it before it reads `memberName` or `inviterName`.
 * An adult who comes back also arrives as 'child', so `kind` alone doesn't tell that the member is
 * a child.
 */
export const inviteCheckResponseSchema = z.discriminatedUnion('kind', [
  z.object({
    kind: z.literal('family'),
    familyName: z.string(),
    inviterName: z.string().optional(),
  }),
  /** The code of one member: a child, or an adult who comes back (`grownUp`). */
  z.object({
    kind: z.literal('child'),
    familyName: z.string(),
    memberName: z.string(),
    grownUp: z.boolean().optional(),
  }),
]);
export type InviteCheckResult = z.infer<typeof inviteCheckResponseSchema>;

// E-mail and password

export { loginRequestSchema as bindEmailRequestSchema };
export const bindEmailResponseSchema = z.object({ bound: z.literal(true) });

export const changeEmailRequestSchema = z.object({ email: emailSchema });
export type ChangeEmailRequest = z.infer<typeof changeEmailRequestSchema>;
export const changeEmailResponseSchema = z.object({ changed: z.literal(true) });

export const resendVerificationResponseSchema = z.object({ sent: z.literal(true) });

/**
 * The code stays a string because leading zeros count: '012345' passes and remains six characters
 * long. Nothing is trimmed, so a space around the digits is refused.
 */
export const verifyEmailCodeRequestSchema = z.object({
  code: z.string().regex(new RegExp(`^[0-9]{${EMAIL_CODE_LENGTH}}$`)),
});
export type VerifyEmailCodeRequest = z.infer<typeof verifyEmailCodeRequestSchema>;
export const verifyEmailRequestSchema = z.object({ token: emailTokenSchema });
export type VerifyEmailRequest = z.infer<typeof verifyEmailRequestSchema>;
export const verifyEmailResponseSchema = z.object({ verified: z.literal(true) });

export const passwordResetRequestSchema = z.object({ email: emailSchema });
export type PasswordResetRequest = z.infer<typeof passwordResetRequestSchema>;
export const passwordResetRequestResponseSchema = z.object({ requested: z.literal(true) });

export const passwordResetCheckSchema = z.object({ token: emailTokenSchema });
export type PasswordResetCheckRequest = z.infer<typeof passwordResetCheckSchema>;
/**
 * A plain boolean, unlike the literal responses around it: a token that can't be used is a regular
 * answer here, not only an error.
 */
export const passwordResetCheckResponseSchema = z.object({ valid: z.boolean() });
export type PasswordResetCheckResponse = z.infer<typeof passwordResetCheckResponseSchema>;

export const passwordResetConfirmSchema = z.object({
  token: emailTokenSchema,
  password: passwordSchema,
});
export type PasswordResetConfirmRequest = z.infer<typeof passwordResetConfirmSchema>;

/**
 * The current password is only held to 1–128 characters, so the rules for new passwords don't
 * apply to it. The comparison covers the whole body, and `path` places its issue at `newPassword`,
 * where a form can show it.
 */
export const passwordChangeRequestSchema = z
  .object({ currentPassword: z.string().min(1).max(128), newPassword: passwordSchema })
  .refine((body) => body.newPassword !== body.currentPassword, {
    path: ['newPassword'],
    error: 'Новый пароль совпадает с прежним',
  });
export type PasswordChangeRequest = z.infer<typeof passwordChangeRequestSchema>;
export const passwordChangeResponseSchema = z.object({ changed: z.literal(true) });
