/*
 * Ties response names and kinds of persisted queries to their zod schemas, and derives the static
 * types from the same maps. Functions in the api modules pass such a name as `answer`, for example
 * `chatSent`, and `Answers` gives the type that belongs to it. `parts` is spread into `answers`,
 * so `event` or `note` can be named directly as well as occur inside a list. An edit to a schema
 * changes the types at once, but the running app sees it only after `formats.json` has been
 * generated again.
 */
import { z } from 'zod';
import {
  appReminderActionResponseSchema,
  appRemindersResponseSchema,
} from '@/contracts/appReminders';
import {
  adapterInviteResponseSchema,
  inviteCheckResponseSchema,
  joinResponseSchema,
  meResponseSchema,
  passwordResetCheckResponseSchema,
} from '@/contracts/auth';
import {
  calendarEntrySchema,
  cancelEventResponseSchema,
  detailedCalendarEventSchema,
  listEventsResponseSchema,
  listTasksResponseSchema,
} from '@/contracts/calendar';
import { adapterDeliveryActionResponseSchema } from '@/contracts/chat/actionReply';
import { cardPayloadSchema } from '@/contracts/chat/cards';
import { assistantMessagePayloadSchema } from '@/contracts/chat/messages';
import {
  chatHistoryResponseSchema,
  chatSendResponseSchema,
  chatUpdatesResponseSchema,
} from '@/contracts/chat/requests';
import {
  childJoinCreatedSchema,
  childJoinStatusResponseSchema,
  pendingChildJoinsResponseSchema,
} from '@/contracts/childJoin';
import {
  consentStatusResponseSchema,
  createChildResponseSchema,
  memberChangeRequestsResponseSchema,
  memberChangeResultSchema,
  removeMemberResponseSchema,
  selfMessengerCodeResponseSchema,
} from '@/contracts/family';
import { familyDeletionScheduleResponseSchema } from '@/contracts/familyDeletion';
import { hintsResponseSchema } from '@/contracts/hints';
import {
  createPurchasesBatchResponseSchema,
  listNotesResponseSchema,
  listPurchasesResponseSchema,
  noteSchema,
  purchaseSchema,
} from '@/contracts/lists';
import { familyMemberSchema, familySchema } from '@/contracts/members';
import { familyMemoryItemSchema, listFamilyMemoryResponseSchema } from '@/contracts/memory';
import { rewardsOverviewSchema } from '@/contracts/rewards';

/** Schemas that several answers have in common. Each is written to `formats.json` only once. */
export const parts = {
  member: familyMemberSchema,
  family: familySchema,
  event: calendarEntrySchema,
  record: detailedCalendarEventSchema,
  purchase: purchaseSchema,
  note: noteSchema,
  memoryItem: familyMemoryItemSchema,
  card: cardPayloadSchema,
  assistantMessage: assistantMessagePayloadSchema,
};

/**
 * The schema of every response that the app reads, by its name in `request`. The app never loads
 * this file, since the schemas would delay its start: it reads `formats.json`, generated from them.
 */
export const answers = {
  ...parts,
  me: meResponseSchema,
  session: joinResponseSchema,
  invite: inviteCheckResponseSchema,
  issuedCode: adapterInviteResponseSchema,
  messengerCode: selfMessengerCodeResponseSchema,
  passwordReset: passwordResetCheckResponseSchema,
  joinRequest: childJoinCreatedSchema,
  joinStatus: childJoinStatusResponseSchema,

  // The body of these responses may be empty.
  changedMember: familyMemberSchema.nullable(),
  changedFamily: familySchema.nullable(),
  changedRole: memberChangeResultSchema.nullable(),
  familyDeletion: familyDeletionScheduleResponseSchema.nullable(),

  newChild: createChildResponseSchema,
  removal: removeMemberResponseSchema,
  consent: consentStatusResponseSchema,
  memberRequests: memberChangeRequestsResponseSchema,
  childJoins: pendingChildJoinsResponseSchema,

  events: listEventsResponseSchema,
  cancellation: cancelEventResponseSchema,
  tasks: listTasksResponseSchema,
  purchases: listPurchasesResponseSchema,
  newPurchases: createPurchasesBatchResponseSchema,
  notes: listNotesResponseSchema,
  memory: listFamilyMemoryResponseSchema,
  rewards: rewardsOverviewSchema,

  hints: hintsResponseSchema,
  reminders: appRemindersResponseSchema,
  reminderAction: appReminderActionResponseSchema,

  chat: chatHistoryResponseSchema,
  chatNews: chatUpdatesResponseSchema,
  chatSent: chatSendResponseSchema,
  chatAction: adapterDeliveryActionResponseSchema,
};

/** Data that is persisted for an offline start, by the kind of its query. */
export const kept = {
  'calendar-events': z.array(calendarEntrySchema),
  'calendar-entry': detailedCalendarEventSchema,
  'deeds-tasks': z.array(calendarEntrySchema),
  'deeds-purchases': z.array(purchaseSchema),
  'deeds-notes': z.array(noteSchema),
  'family-memory': z.array(familyMemoryItemSchema),
  'app-reminders': appRemindersResponseSchema,
  'chat-history': z.object({
    pages: z.array(chatHistoryResponseSchema).min(1),
    pageParams: z.array(z.unknown()),
  }),
  hints: hintsResponseSchema,
};

/**
 * Both maps share one set of names. `hints` stands in both with the same schema, so the
 * intersection leaves its type as it is. A name given to two different schemas would get the
 * intersection of their types, which describes neither of them, so a new key has to be unique or
 * reuse the same schema.
 */
type Formats = typeof answers & typeof kept;
/**
 * `z.output` is the type after parsing, with defaults and transforms applied. Nullable schemas
 * keep their null: `Answers['changedMember']` is a member or null, so a caller must handle the
 * empty body. A runtime check such as `min(1)` on the pages of `chat-history` doesn't show here,
 * the type is still a plain array. An `import type` of this vanishes on compilation and loads no
 * schema.
 */
export type Answers = { [Name in keyof Formats]: z.output<Formats[Name]> };
