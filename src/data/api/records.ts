/*
 * Describes the requests for events, tasks, purchases, notes and memory, and passes them to
 * `request`. The calendar part lives under the path of a family, so those functions take a
 * `familyId`, and four small helpers build the paths of the family and of single records. Memory
 * has paths of its own without a family id. Several changes name no `answer`, while those to
 * events mostly return the record or entry concerned.
 */
import type { CancelEventRequest, CreateEventRequest, EventPatch } from '@/contracts/calendar';
import type {
  CreateNoteRequest,
  CreatePurchasesBatchRequest,
  UpdateNoteRequest,
  UpdatePurchaseRequest,
} from '@/contracts/lists';
import type { CreateFamilyMemoryRequest, UpdateFamilyMemoryRequest } from '@/contracts/memory';
import { path, query } from './path';
import { request } from './transport';

const POST = { method: 'POST' } as const;
const PATCH = { method: 'PATCH' } as const;
const DELETE = { method: 'DELETE' } as const;

/**
 * The base of the paths below, with the id already encoded: 'f1' gives "/calendar/families/f1".
 */
const calendar = (familyId: string) => path`/calendar/families/${familyId}`;
/**
 * The base is joined with `+` and not put inside the `path` tag, which would encode it a second
 * time and turn its slashes into %2F. For 'f1' and 'e1' the result is
 * "/calendar/families/f1/events/e1".
 */
const event = (familyId: string, eventId: string) => calendar(familyId) + path`/events/${eventId}`;
const purchase = (familyId: string, id: string) => calendar(familyId) + path`/purchases/${id}`;
const note = (familyId: string, noteId: string) => calendar(familyId) + path`/notes/${noteId}`;

/** Events and tasks, purchases, notes, and the family's memory. */
export const records = {
  // Both ends of the window are required. The colons of an ISO time are encoded by `query`. The
  // signal lets a caller abort a fetch whose window is no longer wanted.
  listEvents: (
    token: string,
    familyId: string,
    window: { from: string; to: string },
    signal?: AbortSignal,
  ) =>
    request({
      path: `${calendar(familyId)}/events${query(window)}`,
      token,
      signal,
      answer: 'events',
    }),
  // The answer is the detailed `record`, as after `updateEvent`, whereas `createEvent` and the
  // lists work with the shorter calendar entry.
  getEvent: (token: string, familyId: string, eventId: string) =>
    request({ path: event(familyId, eventId), token, answer: 'record' }),
  createEvent: (token: string, familyId: string, body: CreateEventRequest) =>
    request({ ...POST, path: `${calendar(familyId)}/events`, token, body, answer: 'event' }),
  updateEvent: (token: string, familyId: string, eventId: string, body: EventPatch) =>
    request({ ...PATCH, path: event(familyId, eventId), token, body, answer: 'record' }),
  // Without a scope the body is undefined, not an object with an undefined field. With one it is
  // `{ scope }`.
  cancelEvent: (
    token: string,
    familyId: string,
    eventId: string,
    scope?: CancelEventRequest['scope'],
  ) =>
    request({
      ...POST,
      path: `${event(familyId, eventId)}/cancel`,
      token,
      body: scope && { scope },
      answer: 'cancellation',
    }),
  // `undo` is the text 'true' or absent, so there is no way to send "false": the path ends in
  // "?undo=true" or has no query at all.
  deleteEvent: (token: string, familyId: string, eventId: string, undo?: 'true') =>
    request({ ...DELETE, path: `${event(familyId, eventId)}${query({ undo })}`, token }),
  // The event is named by the path alone, so no text of the purchase is sent along.
  moveTaskToPurchases: (token: string, familyId: string, eventId: string) =>
    request({ ...POST, path: `${event(familyId, eventId)}/to-purchase`, token }),
  listTasks: (token: string, familyId: string) =>
    request({ path: `${calendar(familyId)}/tasks`, token, answer: 'tasks' }),

  listPurchases: (token: string, familyId: string) =>
    request({ path: `${calendar(familyId)}/purchases`, token, answer: 'purchases' }),
  // Sends several purchases in one request, and `newPurchases` is the format of the batch's
  // answer.
  createPurchases: (token: string, familyId: string, body: CreatePurchasesBatchRequest) =>
    request({
      ...POST,
      path: `${calendar(familyId)}/purchases/batch`,
      token,
      body,
      answer: 'newPurchases',
    }),
  updatePurchase: (
    token: string,
    familyId: string,
    purchaseId: string,
    body: UpdatePurchaseRequest,
  ) => request({ ...PATCH, path: purchase(familyId, purchaseId), token, body }),
  deletePurchase: (token: string, familyId: string, purchaseId: string) =>
    request({ ...DELETE, path: purchase(familyId, purchaseId), token }),
  // `bought` is a fixed word in the place where `deletePurchase` has an id, and the request
  // carries no list of what to clear.
  clearBoughtPurchases: (token: string, familyId: string) =>
    request({ ...DELETE, path: `${calendar(familyId)}/purchases/bought`, token }),

  listNotes: (token: string, familyId: string) =>
    request({ path: `${calendar(familyId)}/notes`, token, answer: 'notes' }),
  createNote: (token: string, familyId: string, body: CreateNoteRequest) =>
    request({ ...POST, path: `${calendar(familyId)}/notes`, token, body }),
  updateNote: (token: string, familyId: string, noteId: string, body: UpdateNoteRequest) =>
    request({ ...PATCH, path: note(familyId, noteId), token, body }),
  deleteNote: (token: string, familyId: string, noteId: string) =>
    request({ ...DELETE, path: note(familyId, noteId), token }),

  // No family is named, unlike in the calendar paths, so the token alone tells whose memory is
  // meant.
  listMemory: (token: string) => request({ path: '/memory', token, answer: 'memory' }),
  createMemory: (token: string, body: CreateFamilyMemoryRequest) =>
    request({ ...POST, path: '/memory', token, body }),
  updateMemory: (token: string, itemId: string, body: UpdateFamilyMemoryRequest) =>
    request({ ...PATCH, path: path`/memory/${itemId}`, token, body }),
  deleteMemory: (token: string, itemId: string) =>
    request({ ...DELETE, path: path`/memory/${itemId}`, token }),
};
