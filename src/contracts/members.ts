import { z } from 'zod';
import {
  DEFAULT_DAY_REMINDER_MINUTE,
  DEFAULT_EVENING_DIGEST_MINUTE,
  MAX_REMINDER_OFFSET_MIN,
  MEMBER_COLOR_COUNT,
  SNOOZE_DELAY_OPTIONS,
} from './constants';
import { PROACTIVE_LEVELS } from './proactiveLevels';
import {
  eventVisibilitySchema,
  instantSchema,
  memberRoleSchema,
  minuteOfDaySchema,
  nonEmptyTextSchema,
  timezoneSchema,
} from './values';

export const memberColorKeySchema = z
  .int()
  .min(0)
  .max(MEMBER_COLOR_COUNT - 1);

/** Pasted names bring line breaks and invisible characters along: they become spaces. */
const nameSchema = z
  .string()
  .overwrite((name) => name.replace(/\p{C}/gu, ' ').replace(/\s+/g, ' ').trim())
  .min(1)
  .max(100);

export { nameSchema as familyNameSchema, nameSchema as memberDisplayNameSchema };

/** Other names that people and the assistant call a member by. */
export const memberAliasesSchema = z
  .array(
    z
      .string()
      .trim()
      .min(1)
      .max(64)
      .regex(/^\P{C}*$/u),
  )
  .max(20);

export const snoozeDelayMinSchema = z.literal(SNOOZE_DELAY_OPTIONS);
export type SnoozeDelayMin = z.infer<typeof snoozeDelayMinSchema>;

export const proactiveLevelSchema = z.enum(PROACTIVE_LEVELS);

/** Only offsets: a member's habit can't name a clock time. */
export const reminderOffsetsSettingSchema = z
  .array(z.int().min(0).max(MAX_REMINDER_OFFSET_MIN))
  .min(1)
  .max(3);

/**
 * What members can set, and to what. Every other list of settings is made of this one: the profile
 * and its edits, in the app and by the bot, the assistant's changes and the member's own archive.
 */
export const memberSettingsSchema = z.object({
  timezone: timezoneSchema,
  /** Both are null when there are no quiet hours. */
  quietHoursStartMinute: minuteOfDaySchema.nullable(),
  quietHoursEndMinute: minuteOfDaySchema.nullable(),
  notifyMessenger: z.boolean(),
  defaultRecordVisibility: eventVisibilitySchema,
  snoozeDelayMin: snoozeDelayMinSchema,
  /** Remind once more when nobody answers. */
  reminderFollowUp: z.boolean(),
  defaultReminderOffsetsMin: reminderOffsetsSettingSchema,
  /** The morning summary, and reminders of records without a time of day. */
  dayReminderMinute: minuteOfDaySchema,
  morningDigest: z.boolean(),
  eveningDigest: z.boolean(),
  eveningDigestMinute: minuteOfDaySchema,
  notifyFamilyChanges: z.boolean(),
  notifyAssigned: z.boolean(),
  notifyOverlaps: z.boolean(),
});

/** The settings as they are read: older services leave some out, and newer ones may allow more. */
export const storedSettingsSchema = memberSettingsSchema.extend({
  /** Without one, the phone's counts. */
  timezone: nonEmptyTextSchema.default(''),
  defaultRecordVisibility: eventVisibilitySchema.default('FAMILY'),
  snoozeDelayMin: snoozeDelayMinSchema.default(30),
  reminderFollowUp: z.boolean().default(true),
  defaultReminderOffsetsMin: z.array(z.int().min(0)).default([1440]),
  dayReminderMinute: minuteOfDaySchema.default(DEFAULT_DAY_REMINDER_MINUTE),
  morningDigest: z.boolean().default(true),
  eveningDigest: z.boolean().default(true),
  eveningDigestMinute: minuteOfDaySchema.default(DEFAULT_EVENING_DIGEST_MINUTE),
  notifyFamilyChanges: z.boolean().default(true),
  notifyAssigned: z.boolean().default(true),
  notifyOverlaps: z.boolean().default(false),
});

/** The family's zone, the one of the member's phone, or the member's own choice. */
export const timezoneSourceSchema = z.enum(['family', 'device', 'manual']);
export type TimezoneSource = z.infer<typeof timezoneSourceSchema>;

export const familySettingsSchema = z.object({ timezone: timezoneSchema.default('') });
export type FamilySettings = z.infer<typeof familySettingsSchema>;

export const familyMemberSchema = storedSettingsSchema.extend({
  id: z.string(),
  displayName: nonEmptyTextSchema,
  aliases: memberAliasesSchema,
  role: memberRoleSchema,
  colorKey: memberColorKeySchema.default(0),
  timezoneSource: timezoneSourceSchema.default('family'),
  messengerUserId: z.string().nullable(),
  messengerUsername: z.string().nullable().default(null),
  email: z.string().nullable(),
  emailVerified: z.boolean(),
  emailLoginReady: z.boolean().default(false),
  /** The switch `notifyMessenger` under an older name: send both alike, read the new one first. */
  notifyTelegram: z.boolean().optional(),
});
export type FamilyMember = z.infer<typeof familyMemberSchema>;

export const familySchema = z.object({
  id: z.string(),
  name: nonEmptyTextSchema,
  settings: familySettingsSchema,
  members: z.array(familyMemberSchema),
  pendingGuardianConsents: z.array(z.object({ memberId: z.string(), displayName: z.string() })),
  pendingDeletion: z
    .object({
      initiatorMemberId: z.string().nullable(),
      initiatorDisplayName: z.string().nullable(),
      /** Until then it can be called off. */
      cancelAt: instantSchema,
    })
    .nullable(),
});
export type Family = z.infer<typeof familySchema>;
