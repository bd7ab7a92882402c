/*
 * Turns a partial set of changed settings into display lines. It first merges a summary and its
 * time into one line and takes both off a working copy, then looks up what is left in a table that
 * has one wording per setting. The table fixes the order of those remaining lines. Settings absent
 * from the change give no line.
 */
import { twoDigits } from '../rules/formats';
import {
  formatDayReminderTime,
  formatReminderOffsets,
  formatSnoozeDelay,
} from '../rules/reminderWording';
import { timezoneOptionLabel } from '../rules/timezoneOptions';
import type { SettingsChange } from './settingsChange';

/** A change of settings in words: «тихие часы 22:00–07:00», «вечерний план — в 20:00». */
export function settingsChangeLines(change: SettingsChange): string[] {
  // A shallow copy, because the merged settings are deleted below and the caller's object must
  // keep them.
  const left = { ...change };
  const lines: string[] = [];

  // A summary that was switched on and given a time gets one line, not two.
  if (left.morningDigest && left.dayReminderMinute !== undefined) {
    const time = formatDayReminderTime(left.dayReminderMinute);
    lines.push(`утренняя сводка и дела без времени — в ${time}`);
    // Without these deletes, singleLines would report the same two settings again.
    delete left.morningDigest;
    delete left.dayReminderMinute;
  }
  if (left.eveningDigest && left.eveningDigestMinute !== undefined) {
    lines.push(`вечерний план — в ${formatDayReminderTime(left.eveningDigestMinute)}`);
    delete left.eveningDigest;
    delete left.eveningDigestMinute;
  }

  // Merged lines lead, whatever the order of the keys in the change.
  return [...lines, ...singleLines(left)];
}

/**
 * Required drops undefined but keeps null, so the quietHours entry must still handle null. The
 * mapped type of LINES also makes a newly added setting a type error until it gets an entry here.
 */
type Named = Required<SettingsChange>;

/**
 * Takes the subject and its two endings first and returns the table entry, because the ending must
 * agree with the subject in gender and number.
 */
const switched =
  (subject: string, [on, off]: [string, string]) =>
  (isOn: boolean) =>
    `${subject} ${isOn ? on : off}`;

/** The line of each setting. Null: another setting's line covers it. */
const LINES: { [Name in keyof Named]: ((value: Named[Name]) => string) | null } = {
  // Null means that quiet hours were switched off, while an unchanged setting is undefined and
  // doesn't get this far.
  quietHours: (hours) =>
    hours
      ? `тихие часы ${clock(hours.startMinute)}–${clock(hours.endMinute)}`
      : 'тихие часы выключены',
  // An empty list is a real choice, no reminders, and so gets its own wording.
  defaultReminderOffsetsMin: (offsets) =>
    offsets.length > 0
      ? `напоминания по умолчанию — ${formatReminderOffsets(offsets)}`
      : 'по умолчанию — без напоминаний',
  defaultRecordVisibility: (visibility) =>
    `новые записи видны ${visibility === 'FAMILY' ? 'всей семье' : 'только тебе'}`,
  timezone: (timezone) => `часовой пояс — ${timezoneOptionLabel(timezone)}`,
  timezoneSource: null,
  snoozeDelayMin: (delay) => `«Позже» — через ${formatSnoozeDelay(delay)}`,
  reminderFollowUp: switched('повтор напоминаний', ['включён', 'выключен']),
  dayReminderMinute: (minute) => `о делах без времени — в ${formatDayReminderTime(minute)}`,
  morningDigest: switched('утренняя сводка', ['включена', 'выключена']),
  eveningDigest: switched('вечерний план', ['включён', 'выключен']),
  // Reached when the change doesn't also switch the plan on; otherwise the merged line has used up
  // the time.
  eveningDigestMinute: (minute) => `вечерний план — в ${formatDayReminderTime(minute)}`,
  notifyFamilyChanges: switched('сообщения о правках семьи', ['включены', 'выключены']),
  notifyAssigned: switched('сообщения о новых делах', ['включены', 'выключены']),
  notifyOverlaps: switched('сообщения о накладках', ['включены', 'выключены']),
};

/**
 * Tests for undefined rather than falsiness, since false, null, 0 and an empty list are values to
 * report. The cast is needed because TypeScript can't link the name to its value type.
 */
const lineOf = <Name extends keyof Named>(name: Name, value: SettingsChange[Name]) =>
  value === undefined ? undefined : LINES[name]?.(value as Named[Name]);

/**
 * The order of entries in LINES is the order of the lines. An undefined result becomes an empty
 * array, which flatMap drops.
 */
const singleLines = (change: SettingsChange) =>
  (Object.keys(LINES) as (keyof Named)[]).flatMap((name) => lineOf(name, change[name]) ?? []);

/**
 * Minutes after midnight as a clock time: 1320 gives 22:00 and 420 gives 07:00.
 */
const clock = (minute: number) => `${twoDigits(Math.floor(minute / 60))}:${twoDigits(minute % 60)}`;
