import { z } from 'zod';
import {
  MAX_CALENDAR_HORIZON_DAYS,
  MAX_EVENT_DESCRIPTION_LENGTH,
  MAX_EVENT_FIELD_LENGTH,
  MAX_LIST_WINDOW_DAYS,
  MAX_RECORD_PURCHASES,
  MAX_REWARD_STARS,
} from './constants';
import { MS_PER_DAY } from './rules/zonedTime';
import {
  calendarDateSchema,
  editsSomething,
  eventVisibilitySchema,
  filledText,
  incomingMessageTypeSchema,
  instantSchema,
  NOTHING_TO_EDIT,
  nonEmptyTextSchema,
  reminderOffsetsInputSchema,
  reminderValueSchema,
  replacedTextSchema,
  requestIdSchema,
  seriesScopeSchema,
  timezoneSchema,
  typedText,
  weekdaySchema,
} from './values';

export const calendarRecordTypeSchema = z.enum(['EVENT', 'TASK']);
export type CalendarRecordType = z.infer<typeof calendarRecordTypeSchema>;

/** A cancelled record stays in the family's calendar. */
export const eventStatusSchema = z.enum(['CONFIRMED', 'CANCELLED']);
export type EventStatus = z.infer<typeof eventStatusSchema>;

export const rewardStarsSchema = z.int().min(1).max(MAX_REWARD_STARS);

// Responses

export const calendarEntrySchema = z.object({
  id: z.string(),
  recordType: calendarRecordTypeSchema,
  title: z.string(),
  startsAt: instantSchema.nullable(),
  endsAt: instantSchema.nullable(),
  /**
   * The record's day and its time are read in this zone, and so are clock-time reminders, unless it
   * is an all-day record: those go by everybody's own clocks.
   */
  timezone: timezoneSchema,
  location: z.string().nullable(),
  description: z.string().nullable(),
  participantIds: z.array(z.string()),
  authorId: z.string().nullable(),
  completedAt: instantSchema.nullable(),
  reminderOffsetsMin: z.array(reminderValueSchema),
  visibility: eventVisibilitySchema,
  status: eventStatusSchema,
  createdAt: instantSchema,
  seriesId: nonEmptyTextSchema.optional(),
  /** The record has a day but no time. */
  allDay: z.boolean().optional(),
  rewardStars: z.int().nullish(),
  /** Its stars count once an adult accepts the task. */
  needsCheck: z.boolean().optional(),
  /**
   * When a child reported the task done. An adult must still accept it while `completedAt` is null.
   */
  checkRequestedAt: instantSchema.nullish(),
  /** When the day ends on which the last turn of this repeating task was done. */
  restsUntil: instantSchema.optional(),
});
export type CalendarEntry = z.infer<typeof calendarEntrySchema>;
export { calendarEntrySchema as calendarEventSchema };

/** The message that a record was made from. */
export const eventSourceSchema = z.object({
  kind: incomingMessageTypeSchema,
  senderId: z.string().nullable(),
  receivedAt: instantSchema,
});
export type EventSource = z.infer<typeof eventSourceSchema>;

/** 1: days 1 to 7 of the month, 2: days 8 to 14, and so on. −1: its last seven days. */
export const weekOfMonthSchema = z
  .int()
  .min(-1)
  .max(5)
  .refine((week) => week !== 0);

/**
 * Narrows a repeat's weekdays: to every n-th week, to one day or week of the month, or to one date
 * of the year.
 */
export const seriesCadenceSchema = z.discriminatedUnion('kind', [
  z.object({
    kind: z.literal('weekly'),
    intervalWeeks: z.int().min(2).max(4),
    anchor: calendarDateSchema,
  }),
  z.object({ kind: z.literal('monthDay'), day: z.int().min(1).max(31) }),
  z.object({ kind: z.literal('monthWeek'), week: weekOfMonthSchema }),
  z.object({
    kind: z.literal('yearly'),
    month: z.int().min(1).max(12),
    day: z.int().min(1).max(31),
  }),
]);
export type SeriesCadence = z.infer<typeof seriesCadenceSchema>;

/** A repeat as the app sends it. `endsOn` is its last day. */
export const createRepeatSchema = z.object({
  weekdays: z.array(weekdaySchema).min(1).max(7),
  endsOn: calendarDateSchema.nullable(),
});
export type CreateRepeat = z.infer<typeof createRepeatSchema>;

export const eventRepeatSchema = createRepeatSchema.extend({
  cadence: seriesCadenceSchema.nullable().default(null),
});
export type EventRepeat = z.infer<typeof eventRepeatSchema>;

export const recordPurchaseSchema = z.object({
  id: z.string(),
  title: z.string().max(MAX_EVENT_FIELD_LENGTH),
  boughtAt: instantSchema.nullable(),
});
export type RecordPurchase = z.infer<typeof recordPurchaseSchema>;

export const detailedCalendarEventSchema = calendarEntrySchema.extend({
  source: eventSourceSchema.nullable().default(null),
  repeat: eventRepeatSchema.nullable().default(null),
  purchases: z.array(recordPurchaseSchema).max(MAX_RECORD_PURCHASES).default([]),
});
export type CalendarEntryDetail = z.infer<typeof detailedCalendarEventSchema>;
export {
  detailedCalendarEventSchema as getEventResponseSchema,
  detailedCalendarEventSchema as updateEventResponseSchema,
};

export const listEventsResponseSchema = z.object({ events: z.array(calendarEntrySchema) });
export type ListEventsResponse = z.infer<typeof listEventsResponseSchema>;

export const listTasksResponseSchema = z.object({ tasks: z.array(calendarEntrySchema) });
export type ListTasksResponse = z.infer<typeof listTasksResponseSchema>;

// Requests

/** Fields that can be set when the record is created, and changed later. */
const recordFields = {
  endsAt: instantSchema.nullish(),
  allDay: z.boolean().optional(),
  location: typedText(MAX_EVENT_FIELD_LENGTH).nullish(),
  description: typedText(MAX_EVENT_DESCRIPTION_LENGTH).nullish(),
  participantIds: z.array(requestIdSchema).max(50).optional(),
  reminderOffsetsMin: reminderOffsetsInputSchema.optional(),
  rewardStars: rewardStarsSchema.nullish(),
  needsCheck: z.boolean().optional(),
};

export const createEventRequestSchema = z
  .object({
    requestKey: z.string().regex(/^app-[a-f0-9]{32}$/, 'requestKey — app- и 32 hex-символа'),
    recordType: calendarRecordTypeSchema.default('EVENT'),
    title: filledText(MAX_EVENT_FIELD_LENGTH),
    startsAt: instantSchema.nullable(),
    ...recordFields,
    visibility: eventVisibilitySchema.default('FAMILY'),
    repeat: createRepeatSchema.optional(),
    fromNoteId: requestIdSchema.optional(),
  })
  .refine(
    ({ recordType, rewardStars }) => recordType === 'TASK' || rewardStars == null,
    'Звёзды бывают только у дела',
  )
  .refine(
    ({ recordType, repeat, startsAt }) => !repeat || recordType === 'TASK' || startsAt,
    'Повтор бывает у события с датой и у дела',
  )
  .refine(
    ({ recordType, repeat }) => !repeat || recordType === 'TASK' || repeat.endsOn,
    'Повтору события нужен последний день',
  )
  .refine(
    ({ recordType, startsAt }) => recordType === 'TASK' || startsAt,
    'Событию нужен момент начала',
  )
  .refine(
    ({ recordType, endsAt }) => recordType === 'EVENT' || endsAt == null,
    'У задачи нет конца',
  )
  .refine(
    ({ recordType, startsAt, endsAt }) =>
      recordType === 'TASK' || !startsAt || !endsAt || Date.parse(startsAt) < Date.parse(endsAt),
    'Конец должен быть позже начала',
  );
export type CreateEventRequest = z.input<typeof createEventRequestSchema>;

export const updateEventRequestSchema = z
  .object({
    title: filledText(MAX_EVENT_FIELD_LENGTH).optional(),
    startsAt: instantSchema.nullish(),
    ...recordFields,
    /** Refers to the description. */
    replaces: replacedTextSchema,
    /** True: the task is done. False: it is open again. */
    done: z.boolean().optional(),
    visibility: eventVisibilitySchema.optional(),
    seriesScope: seriesScopeSchema.optional(),
    /** Null ends the repeat. */
    repeat: createRepeatSchema.nullish(),
  })
  .refine(editsSomething, NOTHING_TO_EDIT)
  .refine(
    // Without a new start only the service can check the end, because it knows the stored start.
    ({ startsAt, endsAt }) =>
      startsAt === undefined ||
      endsAt == null ||
      (startsAt !== null && Date.parse(startsAt) < Date.parse(endsAt)),
    'Конец должен быть позже начала',
  );
export type EventPatch = z.infer<typeof updateEventRequestSchema>;

export const cancelEventRequestSchema = z.object({ scope: seriesScopeSchema.optional() });
export type CancelEventRequest = z.infer<typeof cancelEventRequestSchema>;

export const cancelEventResponseSchema = z.object({
  event: detailedCalendarEventSchema,
  /** How many later records of the series were cancelled as well. */
  seriesCancelledCount: z.int().optional(),
});
export type CancelEventResponse = z.input<typeof cancelEventResponseSchema>;

/** `undo`: the author takes back a record that they have just created, so nobody is notified. */
export const deleteEventQuerySchema = z.object({ undo: z.literal('true').optional() });

export const listEventsQuerySchema = z
  .object({ from: instantSchema, to: instantSchema })
  .refine(({ from, to }) => Date.parse(from) < Date.parse(to), 'from должен быть раньше to')
  .refine(
    ({ from, to }) => Date.parse(to) - Date.parse(from) <= MAX_LIST_WINDOW_DAYS * MS_PER_DAY,
    `период не больше ${MAX_LIST_WINDOW_DAYS} дней`,
  )
  .refine(
    ({ to }) => Date.parse(to) <= Date.now() + MAX_CALENDAR_HORIZON_DAYS * MS_PER_DAY,
    'календарь смотрится не дальше двух лет вперёд',
  );
export type ListEventsQuery = z.infer<typeof listEventsQuerySchema>;
