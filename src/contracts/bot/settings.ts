/*
 * Describes the requests and replies with which a messenger user reads or changes their own
 * settings, the default visibility of records and the family's name. Each request carries the
 * messenger identity beside the changes. Only the member's reply is reshaped before validation, so
 * that either name of the notification switch ends up in `notifyMessenger`.
 */
import { z } from 'zod';
import { memberSettingsFields, QUIET_HOURS_APART, quietHoursComeTogether } from '../family';
import {
  familyMemberSchema,
  familyNameSchema,
  memberAliasesSchema,
  storedSettingsSchema,
} from '../members';
import { eventVisibilitySchema, memberRefSchema, nonEmptyTextSchema } from '../values';
import { messengerIdentity } from './identity';

// The bot's settings commands. A request without changes returns the current settings.

export const adapterMemberSettingsRequestSchema = z
  .object({
    ...messengerIdentity,
    ...memberSettingsFields,
    addAlias: memberAliasesSchema.element.optional(),
  })
  .refine(quietHoursComeTogether, QUIET_HOURS_APART);

/** Older services send `notifyMessenger` only under its old name, `notifyTelegram`. */
export function withNotifyMessengerAlias(reply: unknown): unknown {
  // `in` would throw on a primitive or null. Passed on unchanged, such a value gets an ordinary
  // validation error from the schema instead.
  if (typeof reply !== 'object' || reply === null) return reply;
  // The new name wins when a reply has both, even if their values differ.
  if ('notifyMessenger' in reply || !('notifyTelegram' in reply)) return reply;
  return { ...reply, notifyMessenger: reply.notifyTelegram };
}

/**
 * The alias must be filled in before the object schema runs. Otherwise the default would turn an
 * older service's `notifyTelegram: false` into `notifyMessenger: true`.
 */
export const adapterMemberSettingsResponseSchema = z.preprocess(
  withNotifyMessengerAlias,
  storedSettingsSchema.omit({ timezone: true, defaultRecordVisibility: true }).extend({
    notifyTelegram: familyMemberSchema.shape.notifyTelegram,
    member: memberRefSchema,
    aliases: memberAliasesSchema.default([]),
    notifyMessenger: z.boolean().default(true),
  }),
);

/**
 * Setting a value and flipping the stored one can't be combined. A value with
 * `toggleDefaultRecordVisibility: false` still passes, since only true asks for a flip.
 */
export const adapterSettingsRequestSchema = z
  .object({
    ...messengerIdentity,
    defaultRecordVisibility: eventVisibilitySchema.optional(),
    toggleDefaultRecordVisibility: z.boolean().optional(),
  })
  .refine(
    (body) => !(body.defaultRecordVisibility && body.toggleDefaultRecordVisibility),
    'defaultRecordVisibility и toggle вместе не передаются',
  );
export const adapterSettingsResponseSchema = z.object({
  defaultRecordVisibility: eventVisibilitySchema,
});

export const adapterFamilySettingsRequestSchema = z.object({
  ...messengerIdentity,
  name: familyNameSchema.optional(),
});
export const adapterFamilySettingsResponseSchema = z.object({
  family: z.object({ id: nonEmptyTextSchema, name: nonEmptyTextSchema }),
});
