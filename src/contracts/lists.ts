/*
 * Defines the data exchanged about two lists, purchases and notes: the items themselves, the
 * responses that wrap them and the requests that create or change them. Text in requests goes
 * through `filledText` or `typedText`, while text in returned items is only checked for length.
 * The purchase batch is built from the schemas for a single purchase, so a change to those reaches
 * it too. Both update requests are partial and share the refinement that refuses a request with
 * nothing to edit.
 */
import { z } from 'zod';
import { calendarRecordTypeSchema } from './calendar';
import { CREATE_PURCHASES_BATCH_MAX, MAX_EVENT_FIELD_LENGTH, MAX_NOTE_LENGTH } from './constants';
import {
  editsSomething,
  eventVisibilitySchema,
  filledText,
  instantSchema,
  NOTHING_TO_EDIT,
  replacedTextSchema,
  timezoneSchema,
  typedText,
} from './values';

// Purchases

/** The calendar record that a purchase is for. */
export const purchaseRecordRefSchema = z.object({
  eventId: z.string(),
  recordType: calendarRecordTypeSchema,
  title: z.string().max(MAX_EVENT_FIELD_LENGTH),
  startsAt: instantSchema.nullable(),
  allDay: z.boolean(),
  timezone: timezoneSchema,
});
export type PurchaseRecordRef = z.infer<typeof purchaseRecordRefSchema>;

/**
 * `boughtAt` holds a time, whereas an update sends the boolean `bought`, so the client never
 * supplies the moment itself. Code that shows the author must cope with null, and `forRecord` can
 * be either null or absent.
 */
export const purchaseSchema = z.object({
  id: z.string(),
  title: z.string().max(MAX_EVENT_FIELD_LENGTH),
  /** The amount or the brand, for example. */
  details: z.string().max(MAX_EVENT_FIELD_LENGTH).nullable(),
  boughtAt: instantSchema.nullable(),
  authorMemberId: z.string().nullable(),
  visibility: eventVisibilitySchema,
  createdAt: instantSchema,
  forRecord: purchaseRecordRefSchema.nullish(),
});
export type Purchase = z.infer<typeof purchaseSchema>;

export const listPurchasesResponseSchema = z.object({ purchases: z.array(purchaseSchema) });
export type ListPurchasesResponse = z.infer<typeof listPurchasesResponseSchema>;

/**
 * No default is filled in for `visibility`: if it's left out, it stays undefined after parsing,
 * and the handler has to choose one.
 */
export const createPurchaseRequestSchema = z.object({
  title: filledText(MAX_EVENT_FIELD_LENGTH),
  details: typedText(MAX_EVENT_FIELD_LENGTH).nullish(),
  visibility: eventVisibilitySchema.optional(),
});
export type CreatePurchaseRequest = z.infer<typeof createPurchaseRequestSchema>;

/**
 * The full purchase is returned in both cases, so the caller can show it without checking the flag
 * first. An absent flag has to be read like false.
 */
export const createPurchaseResponseSchema = purchaseSchema.extend({
  /** The purchase was already on the list, so nothing was added. */
  alreadyListed: z.boolean().optional(),
});
export type CreatePurchaseResponse = z.infer<typeof createPurchaseResponseSchema>;

/**
 * One invalid item refuses the whole request, and so does an empty list.
 */
export const createPurchasesBatchRequestSchema = z.object({
  items: z.array(createPurchaseRequestSchema).min(1).max(CREATE_PURCHASES_BATCH_MAX),
});
export type CreatePurchasesBatchRequest = z.infer<typeof createPurchasesBatchRequestSchema>;

/**
 * The schema doesn't compare the number of results with the number of items sent, and a result has
 * no field that points back to its item.
 */
export const createPurchasesBatchResponseSchema = z.object({
  results: z.array(createPurchaseResponseSchema),
});
export type CreatePurchasesBatchResponse = z.infer<typeof createPurchasesBatchResponseSchema>;

/**
 * `title` may be left out but can't be null or blank, because a purchase must keep a title.
 * `details` also accepts null, which is distinct from leaving the key out.
 */
export const updatePurchaseRequestSchema = z
  .object({
    title: filledText(MAX_EVENT_FIELD_LENGTH).optional(),
    details: typedText(MAX_EVENT_FIELD_LENGTH).nullish(),
    bought: z.boolean().optional(),
    visibility: eventVisibilitySchema.optional(),
  })
  .refine(editsSomething, NOTHING_TO_EDIT);
export type UpdatePurchaseRequest = z.infer<typeof updatePurchaseRequestSchema>;

/**
 * Zero is a valid result, for a list with nothing to clear.
 */
export const clearBoughtPurchasesResponseSchema = z.object({ removed: z.int().min(0) });
export type ClearBoughtPurchasesResponse = z.infer<typeof clearBoughtPurchasesResponseSchema>;

// Notes

export const noteSchema = z.object({
  id: z.string(),
  text: z.string().min(1).max(MAX_NOTE_LENGTH),
  authorMemberId: z.string().nullable(),
  visibility: eventVisibilitySchema,
  pinnedAt: instantSchema.nullable().default(null),
  createdAt: instantSchema,
});
export type Note = z.infer<typeof noteSchema>;

export const listNotesResponseSchema = z.object({ notes: z.array(noteSchema) });
export type ListNotesResponse = z.infer<typeof listNotesResponseSchema>;

export const createNoteRequestSchema = z.object({
  text: filledText(MAX_NOTE_LENGTH),
  visibility: eventVisibilitySchema.optional(),
});
export type CreateNoteRequest = z.infer<typeof createNoteRequestSchema>;

/**
 * As with purchases, the request carries a boolean, `pinned`, while the note itself holds the time
 * in `pinnedAt`.
 */
export const updateNoteRequestSchema = z
  .object({
    text: filledText(MAX_NOTE_LENGTH).optional(),
    replaces: replacedTextSchema,
    pinned: z.boolean().optional(),
    visibility: eventVisibilitySchema.optional(),
  })
  .refine(editsSomething, NOTHING_TO_EDIT);
export type UpdateNoteRequest = z.infer<typeof updateNoteRequestSchema>;
