/*
 * Describes a set of changed member settings, and a pair of such sets for before and after. It
 * derives from the member settings schema, so the fields kept from there follow its rules. The two
 * quiet-hour fields become one nullable object, so one bound can't appear without the other.
 */
import { z } from 'zod';
import { memberSettingsSchema, timezoneSourceSchema } from '../members';
import { minuteOfDaySchema } from '../values';

/** The settings that the assistant changed, with their values either before or after the change. */
export const settingsChangeSchema = memberSettingsSchema
  .omit({ quietHoursStartMinute: true, quietHoursEndMinute: true, notifyMessenger: true })
  .extend({
    quietHours: z
      .object({ startMinute: minuteOfDaySchema, endMinute: minuteOfDaySchema })
      .nullable(),
    timezoneSource: timezoneSourceSchema,
  })
  .partial();
export type SettingsChange = z.infer<typeof settingsChangeSchema>;

/**
 * Both sides must be present, but either may be an empty object, because each setting in it is
 * optional.
 */
export const settingsChangeSnapshotSchema = z.object({
  before: settingsChangeSchema,
  after: settingsChangeSchema,
});
export type SettingsChangeSnapshot = z.infer<typeof settingsChangeSnapshotSchema>;
