import { z } from 'zod';
import { MAX_RECORD_REMINDERS, MAX_REMINDER_OFFSET_MIN, MIN_REMINDER_AT_CODE } from './constants';
import { isValidTimezone } from './rules/timezone';

// The small values that records, requests and replies share.

/** A moment in UTC, as in 2024-05-01T06:30:00.000Z: offsets and missing zones are refused. */
export const instantSchema = z.iso.datetime();
/** A day that exists, as in 2024-02-29. */
export const calendarDateSchema = z.iso.date();
/** Minutes after midnight on a wall clock. */
export const minuteOfDaySchema = z.int().min(0).max(1439);
/** 0 is Sunday. */
export const weekdaySchema = z.int().min(0).max(6);
/** An id as requests carry it. */
export const requestIdSchema = z.string().min(1).max(64);
export const nonEmptyTextSchema = z.string().min(1);

/** What a person typed, without the spaces around it. It may be empty. */
export const typedText = (maxLength: number) => z.string().trim().max(maxLength);
/** Like `typedText`, but not empty. */
export const filledText = (maxLength: number) => z.string().trim().min(1).max(maxLength);

/**
 * Whether an edit changes anything. Unknown fields have already been dropped, so a body that holds
 * only those counts as empty.
 */
export const editsSomething = (edit: object) =>
  Object.values(edit).some((value) => value !== undefined);
export const NOTHING_TO_EDIT = 'Нет полей для правки';

/**
 * The text that an edit is based on. If the record has another one by now, the edit is refused with
 * 412, so that it can't delete what somebody else has just written.
 */
export const replacedTextSchema = z.string().optional();

/** For rules over a whole body that report the error on one of its fields. */
export const refuserOf =
  <Body>(ctx: z.RefinementCtx<Body>) =>
  (field: keyof Body & string, message: string) =>
    ctx.addIssue({ code: 'custom', path: [field], message });

export const timezoneSchema = z
  .string()
  .min(1, { abort: true })
  .refine(isValidTimezone, 'Некорректная таймзона');

/** FAMILY: everyone sees the record. PRIVATE: only its author. */
export const eventVisibilitySchema = z.enum(['FAMILY', 'PRIVATE']);
export type EventVisibility = z.infer<typeof eventVisibilitySchema>;

export const memberRoleSchema = z.enum(['ADULT', 'CHILD']);
export type MemberRole = z.infer<typeof memberRoleSchema>;

export const messengerSchema = z.enum(['telegram']);
export type Messenger = z.infer<typeof messengerSchema>;

export const clientPlatformSchema = z.enum(['web', 'ios', 'android']);
export type ClientPlatform = z.infer<typeof clientPlatformSchema>;

export const incomingMessageTypeSchema = z.enum(['TEXT', 'VOICE', 'PHOTO', 'FORWARD', 'OTHER']);
export type IncomingMessageType = z.infer<typeof incomingMessageTypeSchema>;

/** This day of a series, or the series from this day on. */
export const seriesScopeSchema = z.enum(['one', 'series']);
export type SeriesScope = z.infer<typeof seriesScopeSchema>;

/** See `ReminderValue` in `reminders.ts` for what the number means. */
export const reminderValueSchema = z.int().min(MIN_REMINDER_AT_CODE).max(MAX_REMINDER_OFFSET_MIN);
export const reminderOffsetsInputSchema = z.array(reminderValueSchema).max(MAX_RECORD_REMINDERS);

export const pushDeviceTokenSchema = z
  .string()
  .min(16)
  .max(512)
  .regex(/^[A-Za-z0-9_:-]*$/, 'токен устройства — только буквы, цифры, «_», «-», «:»');

/** A member in the replies to the messenger's bot. */
export const memberRefSchema = z.object({
  id: nonEmptyTextSchema,
  familyId: nonEmptyTextSchema,
  displayName: nonEmptyTextSchema,
  role: memberRoleSchema,
  defaultRecordVisibility: eventVisibilitySchema,
  timezone: nonEmptyTextSchema,
});
export type MemberRef = z.infer<typeof memberRefSchema>;
