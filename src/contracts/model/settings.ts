/*
 * Reads a wish to change settings from the language model. Each known field is first brought to
 * the type its schema expects, and the shapes are checked after that. Two rules on the whole
 * change come last: at least one setting must be named, and quiet hours need both ends.
 */
import { z } from 'zod';
import { proactiveLevelSchema } from '../members';
import { eventVisibilitySchema, filledText } from '../values';
import { isPlainObject } from './looseInput';

/**
 * Accepts 7:00 and 23:59 but not 24:00. The text is trimmed, but no leading zero is added.
 */
const timeTextSchema = z
  .string()
  .trim()
  .regex(/^([01]?\d|2[0-3]):[0-5]\d$/, 'Время в виде ЧЧ:ММ')
  .nullable();
const switchSchema = z.enum(['on', 'off']).nullable();

/** What a member wants of their settings, in the words of the language model. Null: not named. */
export const llmSettingsChangeObjectSchema = z.object({
  quietHoursFrom: timeTextSchema,
  quietHoursTo: timeTextSchema,
  quietHoursOff: z.boolean().nullable(),
  defaultReminderText: filledText(60).nullable(),
  defaultVisibility: eventVisibilitySchema.nullable(),
  timezone: filledText(64).nullable(),
  snoozeMinutes: z.int().min(1).max(1440).nullable(),
  reminderFollowUp: switchSchema,
  dayReminderTime: timeTextSchema,
  morningDigest: switchSchema,
  eveningDigest: switchSchema,
  eveningDigestTime: timeTextSchema,
  proactiveLevel: proactiveLevelSchema.nullable(),
  familyChanges: switchSchema,
});
export type LlmSettingsChange = z.infer<typeof llmSettingsChangeObjectSchema>;

const SWITCHES = ['morningDigest', 'eveningDigest', 'familyChanges', 'reminderFollowUp'];
const WORDS = new Map([
  ['', null],
  ['null', null],
  ['true', true],
  ['false', false],
]);

/** Gives every field a value and reads «true», «null», «» and «30» as what they mean. */
export function normalizeLlmSettingsChange(value: unknown): unknown {
  if (!isPlainObject(value)) return value;
  // Walking the schema's own fields drops unknown ones such as mood and gives omitted ones null.
  const fields = Object.keys(llmSettingsChangeObjectSchema.shape);
  return Object.fromEntries(fields.map((field) => [field, readField(field, value[field] ?? null)]));
}

function readField(field: string, given: unknown): unknown {
  const value = readWord(given);
  if (SWITCHES.includes(field)) {
    // Text such as «on» passes through; «On» isn't lowered and fails the enum.
    if (typeof value !== 'boolean') return value;
    return value ? 'on' : 'off';
  }
  // A numeric 0 counts as not named. The text «0» isn't caught here: for snoozeMinutes it becomes
  // 0 below and fails the minimum of 1.
  if (value === 0) return null;
  if (field === 'snoozeMinutes' && typeof value === 'string' && /^\d+$/.test(value.trim())) {
    return Number(value);
  }
  return value;
}

function readWord(value: unknown): unknown {
  if (typeof value !== 'string') return value;
  // The map holds null as a real value, so only undefined means that the word is unknown.
  const word = WORDS.get(value.trim().toLowerCase());
  return word === undefined ? value : word;
}

/**
 * A false quietHoursOff names no change, so alone it is refused. A switch turned off does count,
 * because it is the text «off» by then.
 */
export const llmSettingsChangeSchema = z.preprocess(
  normalizeLlmSettingsChange,
  llmSettingsChangeObjectSchema
    .refine(
      (change) => Object.values(change).some((value) => value !== null && value !== false),
      'Назовите хотя бы одну настройку',
    )
    .refine(
      (change) => (change.quietHoursFrom === null) === (change.quietHoursTo === null),
      'Тихие часы — обе границы',
    ),
);
