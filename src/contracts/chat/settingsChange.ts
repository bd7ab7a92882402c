import { z } from 'zod';
import {
  dayReminderMinuteSchema,
  eveningDigestMinuteSchema,
  quietMinuteSchema,
  reminderOffsetsSettingSchema,
  snoozeDelayMinSchema,
  timezoneSourceSchema,
} from '../members';
import { eventVisibilitySchema, timezoneSchema } from '../values';

/** The settings that the assistant touched, with their values on one side of the change. */
export const settingsChangeSchema = z
  .object({
    quietHours: z
      .object({ startMinute: quietMinuteSchema, endMinute: quietMinuteSchema })
      .nullable(),
    defaultReminderOffsetsMin: reminderOffsetsSettingSchema,
    defaultRecordVisibility: eventVisibilitySchema,
    timezone: timezoneSchema,
    snoozeDelayMin: snoozeDelayMinSchema,
    reminderFollowUp: z.boolean(),
    dayReminderMinute: dayReminderMinuteSchema,
    morningDigest: z.boolean(),
    eveningDigest: z.boolean(),
    eveningDigestMinute: eveningDigestMinuteSchema,
    notifyFamilyChanges: z.boolean(),
    notifyAssigned: z.boolean(),
    notifyOverlaps: z.boolean(),
    timezoneSource: timezoneSourceSchema,
  })
  .partial();
export type SettingsChange = z.infer<typeof settingsChangeSchema>;

export const settingsChangeSnapshotSchema = z.object({
  before: settingsChangeSchema,
  after: settingsChangeSchema,
});
export type SettingsChangeSnapshot = z.infer<typeof settingsChangeSnapshotSchema>;
