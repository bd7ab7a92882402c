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

/** Pasted names can contain line breaks and invisible characters: these become spaces. */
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

/** Only offsets: a default reminder can't be a clock time. */
export const reminderOffsetsSettingSchema = z
  .array(z.int().min(0).max(MAX_REMINDER_OFFSET_MIN))
  .min(1)
  .max(3);

/**
 * A member's settings and their valid values. All other schemas with settings derive from this one:
 * the profile, its edits in the app and in the bot, the assistant's changes and the data export.
 */
export const memberSettingsSchema = z.object({
  timezone: timezoneSchema,
  /** Both are null when there are no quiet hours. */
  quietHoursStartMinute: minuteOfDaySchema.nullable(),
  quietHoursEndMinute: minuteOfDaySchema.nullable(),
  notifyMessenger: z.boolean(),
  defaultRecordVisibility: eventVisibilitySchema,
  snoozeDelayMin: snoozeDelayMinSchema,
  /** Send a second reminder if nobody responds to the first. */
  reminderFollowUp: z.boolean(),
  defaultReminderOffsetsMin: reminderOffsetsSettingSchema,
  /** The time of the morning summary, and of reminders for records without a time of day. */
  dayReminderMinute: minuteOfDaySchema,
  morningDigest: z.boolean(),
  eveningDigest: z.boolean(),
  eveningDigestMinute: minuteOfDaySchema,
  notifyFamilyChanges: z.boolean(),
  notifyAssigned: z.boolean(),
  notifyOverlaps: z.boolean(),
});

/**
 * The settings as the service returns them: older services leave some out, newer ones may allow
 * more.
 */
export const storedSettingsSchema = memberSettingsSchema.extend({
  /** Empty: the phone's time zone applies. */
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

/** Where the member's time zone comes from: the family, their phone, or their own choice. */
export const timezoneSourceSchema = z.enum(['family', 'device', 'manual']);
export type TimezoneSource = z.infer<typeof timezoneSourceSchema>;

export const familySettingsSchema = z.object({ timezone: timezoneSchema.default('') });
export type FamilySettings = z.infer<typeof familySettingsSchema>;

export const familyMemberSchema = storedSettingsSchema
  .extend({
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
    /** Absent if the service knows only the older name. */
    notifyMessenger: z.boolean().optional(),
    /**
     * The older name of `notifyMessenger`: send both with the same value, and read the new one
     * first.
     */
    notifyTelegram: z.boolean().optional(),
  })
  .refine((member) => (member.notifyMessenger ?? member.notifyTelegram) !== undefined);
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
      /** Until then the deletion can be cancelled. */
      cancelAt: instantSchema,
    })
    .nullable(),
});
export type Family = z.infer<typeof familySchema>;
