import { z } from 'zod';
import { DEFAULT_DAY_REMINDER_MINUTE, DEFAULT_EVENING_DIGEST_MINUTE } from '../constants';
import { memberSettingsFields, QUIET_HOURS_APART, quietHoursComeTogether } from '../family';
import {
  dayReminderMinuteSchema,
  eveningDigestMinuteSchema,
  familyNameSchema,
  memberAliasesSchema,
  quietMinuteSchema,
  snoozeDelayMinSchema,
} from '../members';
import { eventVisibilitySchema, memberRefSchema, nonEmptyTextSchema } from '../values';
import { messengerIdentity } from './identity';

// The bot's settings commands. A request without changes just asks for the settings.

export const adapterMemberSettingsRequestSchema = z
  .object({
    ...messengerIdentity,
    ...memberSettingsFields,
    addAlias: memberAliasesSchema.element.optional(),
  })
  .refine(quietHoursComeTogether, QUIET_HOURS_APART);

/** Older replies know the switch only as `notifyTelegram`. */
export function withNotifyMessengerAlias(reply: unknown): unknown {
  if (typeof reply !== 'object' || reply === null) return reply;
  if ('notifyMessenger' in reply || !('notifyTelegram' in reply)) return reply;
  return { ...reply, notifyMessenger: reply.notifyTelegram };
}

export const adapterMemberSettingsResponseSchema = z.preprocess(
  withNotifyMessengerAlias,
  z.object({
    member: memberRefSchema,
    aliases: memberAliasesSchema.default([]),
    notifyMessenger: z.boolean().default(true),
    notifyTelegram: z.boolean().optional(),
    quietHoursStartMinute: quietMinuteSchema.nullable(),
    quietHoursEndMinute: quietMinuteSchema.nullable(),
    snoozeDelayMin: snoozeDelayMinSchema.default(30),
    reminderFollowUp: z.boolean().default(true),
    defaultReminderOffsetsMin: z.array(z.int().min(0)).default([1440]),
    dayReminderMinute: dayReminderMinuteSchema.default(DEFAULT_DAY_REMINDER_MINUTE),
    morningDigest: z.boolean().default(true),
    eveningDigest: z.boolean().default(true),
    eveningDigestMinute: eveningDigestMinuteSchema.default(DEFAULT_EVENING_DIGEST_MINUTE),
    notifyFamilyChanges: z.boolean().default(true),
    notifyAssigned: z.boolean().default(true),
    notifyOverlaps: z.boolean().default(false),
  }),
);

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
