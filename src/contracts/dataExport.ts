/*
 * Defines the shape of a member's exported data, built from small schemas for each section that
 * meet in personalDataExportSchema. Records and series share one set of plan fields and differ in
 * how they state time. The version is a literal, so raising the constant makes archives with the
 * earlier number fail to parse. Unknown keys are dropped on parsing, apart from what sits under
 * `modules`.
 */
import { z } from 'zod';
import { eventStatusSchema } from './calendar';
import { recordTypeSchema } from './chat/records';
import { PERSONAL_DATA_EXPORT_VERSION } from './exportArchive';
import { memberSettingsSchema } from './members';
import { familyMemoryKindSchema } from './memory';
import {
  eventVisibilitySchema,
  incomingMessageTypeSchema,
  instantSchema,
  memberRoleSchema,
  messengerSchema,
  timezoneSchema,
} from './values';

// The export contains no ids: it names people and records in words.

const text = z.string();

/**
 * Built on the live member settings, so a required setting added there becomes required here too.
 * Unless it also joins the partial list, archives written before it existed stop parsing.
 */
const profileSchema = memberSettingsSchema
  // Older services leave these out.
  .partial({
    notifyMessenger: true,
    defaultRecordVisibility: true,
    snoozeDelayMin: true,
    defaultReminderOffsetsMin: true,
  })
  .extend({
    displayName: text,
    aliases: z.array(text),
    role: memberRoleSchema,
    email: text.nullable(),
    emailVerified: z.boolean(),
    createdAt: instantSchema,
    messengers: z.array(
      z.object({
        messenger: messengerSchema,
        userId: text,
        username: text.nullable(),
        linkedAt: instantSchema,
      }),
    ),
  });

/**
 * The policy version is plain text rather than a literal, so consents to earlier versions of the
 * text remain valid entries.
 */
const consentSchema = z.object({
  policyVersion: text,
  grantedAt: instantSchema,
  /** Given by an adult on a child's behalf. */
  byGuardian: z.boolean(),
});

/**
 * `messageType` may be null but its key must be present. The same holds for the other nullable
 * fields here: a missing key fails, unlike the optional settings of the profile.
 */
const conversationMessageSchema = z.object({
  at: instantSchema,
  from: z.enum(['member', 'tamiro']),
  messageType: incomingMessageTypeSchema.nullable(),
  text,
});

/** A reminder in readable form instead of its stored number. */
const reminderSchema = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('offset'), minutes: z.int() }),
  z.object({ kind: z.literal('at'), daysBefore: z.int(), minuteOfDay: z.int() }),
]);

/** What a record and a series have in common. */
const planFields = {
  type: recordTypeSchema,
  title: text,
  timezone: timezoneSchema,
  location: text.nullable(),
  description: text.nullable(),
  visibility: eventVisibilitySchema,
  participants: z.array(text),
  reminders: z.array(reminderSchema),
  rewardStars: z.int().nullable(),
  createdAt: instantSchema,
};

/**
 * One dated entry. Both instants can be null, so code that reads them must cope with a record
 * without a start or an end.
 */
const recordSchema = z.object({
  ...planFields,
  startsAt: instantSchema.nullable(),
  endsAt: instantSchema.nullable(),
  allDay: z.boolean(),
  status: eventStatusSchema,
  completedAt: instantSchema.nullable(),
  fromSeries: z.boolean(),
});

/**
 * A series has no start instant. It gives a time as a number of minutes and a duration, both
 * nullable, and its repeat is a ready text, not a rule that can be computed with.
 */
const seriesSchema = z.object({
  ...planFields,
  repeats: text,
  timeMinutes: z.int().nullable(),
  durationMin: z.int().nullable(),
  endsOn: instantSchema.nullable(),
});

/**
 * Visibility is kept with the entry here, as it is for plans, purchases and memories.
 */
const noteSchema = z.object({
  text,
  visibility: eventVisibilitySchema,
  createdAt: instantSchema,
});

const purchaseSchema = z.object({
  title: text,
  details: text.nullable(),
  boughtAt: instantSchema.nullable(),
  visibility: eventVisibilitySchema,
  createdAt: instantSchema,
});

/**
 * `about` and `hidden` must both be present; `about` may be null.
 */
const memorySchema = z.object({
  kind: familyMemoryKindSchema,
  about: text.nullable(),
  text,
  visibility: eventVisibilitySchema,
  hidden: z.boolean(),
  createdAt: instantSchema,
});

/**
 * The category is free text, so a new or retired category doesn't invalidate an archive.
 */
const feedbackSchema = z.object({
  category: text,
  note: text.nullable(),
  createdAt: instantSchema,
});

/** The content of the archive's `data.json`. */
export const personalDataExportSchema = z.object({
  schemaVersion: z.literal(PERSONAL_DATA_EXPORT_VERSION),
  exportedAt: instantSchema,
  family: z.object({ name: text, timezone: timezoneSchema }),
  profile: profileSchema,
  consents: z.array(consentSchema),
  conversation: z.array(conversationMessageSchema),
  conversationSummary: z.object({ text, throughAt: instantSchema }).nullable(),
  records: z.array(recordSchema),
  series: z.array(seriesSchema),
  notes: z.array(noteSchema),
  purchases: z.array(purchaseSchema),
  memories: z.array(memorySchema),
  feedback: z.array(feedbackSchema),
  activity: z.array(z.object({ at: instantSchema, type: text })),
  /** Room for further sections. */
  modules: z.record(text, z.unknown()).optional(),
});
export type PersonalDataExport = z.infer<typeof personalDataExportSchema>;
/**
 * Two more names for the same schema object, so a change to the export's shape reaches both
 * responses at once.
 */
export {
  personalDataExportSchema as adapterMemberExportResponseSchema,
  personalDataExportSchema as memberExportResponseSchema,
};

/**
 * Not a field of personalDataExportSchema. If such data is placed under `modules`, it is accepted
 * there as unknown and must be checked against this schema separately. `delta` has no lower bound,
 * so it can be negative.
 */
export const rewardsExportSchema = z.object({
  goal: z.object({ prize: text, since: instantSchema }).nullable(),
  stars: z.array(z.object({ delta: z.int(), kind: text, createdAt: instantSchema })),
  prizeRequests: z.array(
    z.object({
      prize: text,
      price: z.int(),
      status: text,
      createdAt: instantSchema,
      decidedAt: instantSchema.nullable(),
    }),
  ),
});
export type RewardsExport = z.infer<typeof rewardsExportSchema>;
