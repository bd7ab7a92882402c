import { type ReminderValue, reminderAtCode } from './reminders';

/** The reminders that record forms offer. */
export const REMINDER_PRESETS = [
  { code: 't0', value: 0 },
  { code: 'm10', value: 10 },
  { code: 'h1', value: 60 },
  { code: 'd1', value: 1440 },
] as const;

/** Choices of older clients. */
export const LEGACY_REMINDER_CHOICES: readonly { code: string; values: ReminderValue[] }[] = [
  ...REMINDER_PRESETS.map(({ code, value }) => ({ code, values: [value] })),
  { code: 'am', values: [reminderAtCode(480)] },
  { code: 'a3', values: [480, 780, 1140].map((minute) => reminderAtCode(minute)) },
  { code: 'x', values: [] },
];
