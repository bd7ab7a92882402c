/*
 * Defines a record as the language model returns it, and repairs loose input before checking it.
 * Data passes two steps: the normaliser fills omitted fields and clears those foreign to the
 * record's type, then the checked schema tests the shapes and the demands that depend on the type.
 * Both steps must agree on which fields belong to which type. A raw answer has to go through the
 * preprocessed schema, since the checked one alone refuses a record that leaves out a field such
 * as title.
 */
import { z } from 'zod';
import { rewardStarsSchema, weekOfMonthSchema } from '../calendar';
import { MAX_MESSAGE_RECORDS } from '../chat/constants';
import { shownText } from '../chat/records';
import { nonEmptyTextSchema, refuserOf, weekdaySchema } from '../values';
import { isPlainObject, type LooseObject } from './looseInput';

// What the language model reads out of a message, still in the member's words.

export const extractionRecordTypeSchema = z.enum(['EVENT', 'TASK', 'PURCHASE', 'NOTE']);
export type ExtractionRecordType = z.infer<typeof extractionRecordTypeSchema>;

/** The model reads the descriptions. */
export const llmRecurrenceSchema = z.object({
  weekdays: z.array(weekdaySchema).min(1).max(7),
  untilText: nonEmptyTextSchema.nullable(),
  intervalWeeks: z
    .int()
    .min(1)
    .max(4)
    .nullish()
    .describe(
      'ритм «по средам через неделю», «раз в две недели» — 2..4; разовое «через неделю» — не серия',
    ),
  monthDay: z.int().min(1).max(31).nullish().describe('«каждое 5-е число» — 5'),
  monthWeek: weekOfMonthSchema
    .nullish()
    .describe('«в первую субботу месяца» — 1 и weekdays [6]; последняя — -1'),
  yearly: z
    .boolean()
    .nullish()
    .describe(
      'каждый год в день из whenText — день рождения, годовщина («у мамы ДР 12 ноября»): true, untilText null; праздник со временем и местом («ДР Льва в субботу в 15:00 в батутах») — разовый, recurrence null',
    ),
});
export type LlmRecurrence = z.infer<typeof llmRecurrenceSchema>;

/** «3» and 3 are three stars; an invalid reward counts as none. */
const readRewardStars = (value: unknown): number | null =>
  rewardStarsSchema.safeParse(typeof value === 'string' ? Number(value.trim()) : value).data ??
  null;

/**
 * Shapes only, without rules between fields. Fields without a default must be present, even if
 * null; the normaliser supplies them when the model omits them.
 */
export const llmExtractionRecordObjectSchema = z.object({
  recordType: extractionRecordTypeSchema,
  confidence: z.number().min(0).max(1),
  title: nonEmptyTextSchema.nullable(),
  whenText: nonEmptyTextSchema.nullable(),
  reminderText: shownText(120).nullable().default(null),
  durationMin: z.int().positive().nullable(),
  location: z.string().nullable(),
  /** Only notes have it. */
  text: nonEmptyTextSchema.nullable().default(null),
  details: z.string().nullable().default(null),
  participantMentions: z.array(nonEmptyTextSchema),
  recurrence: llmRecurrenceSchema.nullable().default(null),
  sourceQuote: z.string().max(2000).nullable().default(null),
  rewardStars: z.preprocess(readRewardStars, rewardStarsSchema.nullable()).default(null),
});
export type LlmExtractionRecord = z.infer<typeof llmExtractionRecordObjectSchema>;

/**
 * What the normaliser clears for each type. The recurrence of a TASK is conditional: it stays when
 * the task has a valid reward.
 */
const FOREIGN_FIELDS: Record<ExtractionRecordType, readonly (keyof LlmExtractionRecord)[]> = {
  EVENT: ['text', 'rewardStars'],
  TASK: ['durationMin', 'location', 'recurrence', 'text'],
  PURCHASE: [
    'rewardStars',
    'whenText',
    'reminderText',
    'durationMin',
    'location',
    'text',
    'recurrence',
    'participantMentions',
  ],
  NOTE: [
    'rewardStars',
    'title',
    'details',
    'whenText',
    'reminderText',
    'durationMin',
    'location',
    'recurrence',
    'participantMentions',
  ],
};

/**
 * These are the fields that have no default in the object schema. The spread copies shallowly, so
 * the empty list is shared between calls and must not be changed in place.
 */
const LEFT_OUT = {
  title: null,
  whenText: null,
  durationMin: null,
  location: null,
  participantMentions: [],
};

/**
 * Fills in the fields that the model left out, and clears those that this type of record can't
 * have.
 */
export function normalizeLlmExtractionRecord(value: unknown): unknown {
  // Input that can't be repaired is returned as it came, so that the schema reports the error. The
  // same goes for an unknown type, for which there is no list of foreign fields.
  if (!isPlainObject(value)) return value;
  const type = extractionRecordTypeSchema.safeParse(value.recordType).data;
  if (!type) return value;

  // Given values come last and win over the blanks. Writing to this copy leaves the caller's
  // object unchanged.
  const record: LooseObject = { ...LEFT_OUT, ...value };
  if (isPlainObject(record.recurrence)) {
    record.recurrence = { untilText: null, ...record.recurrence };
  }
  // The model often sends a note's text as its title.
  if (type === 'NOTE' && !trimmed(record.text) && trimmed(record.title)) {
    // Must run before the loop below, which clears the title of a note. For example, title « Код
    // домофона 12 » with text « » ends as text «Код домофона 12» and title null.
    record.text = trimmed(record.title);
  }

  // Chores with stars may repeat, other tasks may not.
  const repeats = type === 'TASK' && readRewardStars(record.rewardStars) !== null;
  for (const field of FOREIGN_FIELDS[type]) {
    // Absent fields are left to the schema's defaults. A TASK with « 3 » stars keeps its
    // recurrence; with 0 stars it loses it.
    if (!(field in record) || (field === 'recurrence' && repeats)) continue;
    // participantMentions isn't nullable, so its cleared value is an empty list.
    record[field] = field === 'participantMentions' ? [] : null;
  }
  return record;
}

const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

/** The schema of a record that has already been normalised. */
export const checkedExtractionRecordSchema = llmExtractionRecordObjectSchema.superRefine(
  (record, ctx) => {
    type Field = keyof typeof record;
    const refuse = refuserOf(ctx);
    const refuseFields = (fields: Field[], reason: string) => {
      // Defaults have already turned absent fields into null, so null is the one empty value to
      // look for. Each filled field gets an issue on its own path.
      for (const field of fields) {
        if (record[field] !== null) refuse(field, `${field} ${reason}`);
      }
    };
    // People need their own check: an empty list isn't null, so refuseFields would refuse it too.
    const refusePeople = () => {
      if (record.participantMentions.length > 0) {
        refuse('participantMentions', `participantMentions не бывают у ${record.recordType}`);
      }
    };

    switch (record.recordType) {
      case 'EVENT':
        // Either one is enough: an event with only a time expression passes here, and its title
        // can be asked for later.
        if (record.title === null && record.whenText === null) {
          refuse('title', 'EVENT требует хотя бы суть или выражение времени');
        }
        break;
      case 'TASK':
        if (record.title === null) refuse('title', 'TASK требует сути дела');
        refuseFields(['durationMin', 'location'], 'допустим только для EVENT');
        // The same condition as in the normaliser: a task may repeat only if it has stars.
        if (record.rewardStars === null) refuseFields(['recurrence'], 'допустим только для EVENT');
        refuseFields(['text'], 'допустим только для NOTE');
        break;
      case 'PURCHASE':
        if (record.title === null) refuse('title', 'PURCHASE требует названия покупки');
        refuseFields(
          ['whenText', 'reminderText', 'durationMin', 'location', 'text'],
          'не бывает у PURCHASE',
        );
        refusePeople();
        refuseFields(['recurrence'], 'допустим только для EVENT');
        break;
      case 'NOTE':
        refuseFields(
          ['title', 'whenText', 'durationMin', 'location', 'reminderText'],
          'не бывает у NOTE',
        );
        refusePeople();
        refuseFields(['recurrence'], 'допустим только для EVENT');
        if (record.text === null) refuse('text', 'NOTE требует текста заметки');
        break;
    }
  },
);

/**
 * For a known type the normaliser has cleared the foreign fields, so of the rules above only the
 * demands for a title, time or text can still fail here.
 */
export const llmExtractionRecordSchema = z.preprocess(
  normalizeLlmExtractionRecord,
  checkedExtractionRecordSchema,
);

/**
 * One invalid record fails the whole list; there is no partial result.
 */
export const llmExtractionSchema = z.object({
  records: z.array(llmExtractionRecordSchema).max(MAX_MESSAGE_RECORDS),
});
export type LlmExtraction = z.infer<typeof llmExtractionSchema>;
