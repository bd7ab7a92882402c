import type {
  CalendarEntry,
  cancelEventRequestSchema,
  cancelEventResponseSchema,
  createEventRequestSchema,
  getEventResponseSchema,
  listEventsResponseSchema,
  listTasksResponseSchema,
  updateEventRequestSchema,
} from '@/contracts/calendar';
import type {
  createNoteRequestSchema,
  createPurchasesBatchRequestSchema,
  createPurchasesBatchResponseSchema,
  listNotesResponseSchema,
  listPurchasesResponseSchema,
  updateNoteRequestSchema,
  updatePurchaseRequestSchema,
} from '@/contracts/lists';
import type {
  createFamilyMemoryRequestSchema,
  listFamilyMemoryResponseSchema,
  updateFamilyMemoryRequestSchema,
} from '@/contracts/memory';
import { path, query } from './path';
import { request } from './transport';
import type { Body, Reply } from './wire';

const POST = { method: 'POST' } as const;
const PATCH = { method: 'PATCH' } as const;
const DELETE = { method: 'DELETE' } as const;

const calendar = (familyId: string) => path`/calendar/families/${familyId}`;
const event = (familyId: string, eventId: string) => calendar(familyId) + path`/events/${eventId}`;
const purchase = (familyId: string, id: string) => calendar(familyId) + path`/purchases/${id}`;
const note = (familyId: string, noteId: string) => calendar(familyId) + path`/notes/${noteId}`;

/** Older services leave some of it out: whoever reads the answer fills it in. */
type EventDetail = Body<typeof getEventResponseSchema>;

/** Events and tasks, purchases, notes, and what the family wants remembered. */
export const records = {
  listEvents: (token: string, familyId: string, window: { from: string; to: string }) =>
    request<Reply<typeof listEventsResponseSchema>>({
      path: `${calendar(familyId)}/events${query(window)}`,
      token,
    }),
  getEvent: (token: string, familyId: string, eventId: string) =>
    request<EventDetail>({ path: event(familyId, eventId), token }),
  createEvent: (token: string, familyId: string, body: Body<typeof createEventRequestSchema>) =>
    request<CalendarEntry>({ ...POST, path: `${calendar(familyId)}/events`, token, body }),
  updateEvent: (
    token: string,
    familyId: string,
    eventId: string,
    body: Body<typeof updateEventRequestSchema>,
  ) => request<EventDetail>({ ...PATCH, path: event(familyId, eventId), token, body }),
  cancelEvent: (
    token: string,
    familyId: string,
    eventId: string,
    scope?: Body<typeof cancelEventRequestSchema>['scope'],
  ) =>
    request<Body<typeof cancelEventResponseSchema>>({
      ...POST,
      path: `${event(familyId, eventId)}/cancel`,
      token,
      body: scope && { scope },
    }),
  deleteEvent: (token: string, familyId: string, eventId: string) =>
    request<unknown>({ ...DELETE, path: event(familyId, eventId), token }),
  moveTaskToPurchases: (token: string, familyId: string, eventId: string) =>
    request<unknown>({ ...POST, path: `${event(familyId, eventId)}/to-purchase`, token }),
  listTasks: (token: string, familyId: string) =>
    request<Reply<typeof listTasksResponseSchema>>({
      path: `${calendar(familyId)}/tasks`,
      token,
    }),

  listPurchases: (token: string, familyId: string) =>
    request<Reply<typeof listPurchasesResponseSchema>>({
      path: `${calendar(familyId)}/purchases`,
      token,
    }),
  createPurchases: (
    token: string,
    familyId: string,
    body: Body<typeof createPurchasesBatchRequestSchema>,
  ) =>
    request<Reply<typeof createPurchasesBatchResponseSchema>>({
      ...POST,
      path: `${calendar(familyId)}/purchases/batch`,
      token,
      body,
    }),
  updatePurchase: (
    token: string,
    familyId: string,
    purchaseId: string,
    body: Body<typeof updatePurchaseRequestSchema>,
  ) => request<unknown>({ ...PATCH, path: purchase(familyId, purchaseId), token, body }),
  deletePurchase: (token: string, familyId: string, purchaseId: string) =>
    request<unknown>({ ...DELETE, path: purchase(familyId, purchaseId), token }),
  clearBoughtPurchases: (token: string, familyId: string) =>
    request<unknown>({ ...DELETE, path: `${calendar(familyId)}/purchases/bought`, token }),

  listNotes: (token: string, familyId: string) =>
    request<Reply<typeof listNotesResponseSchema>>({
      path: `${calendar(familyId)}/notes`,
      token,
    }),
  createNote: (token: string, familyId: string, body: Body<typeof createNoteRequestSchema>) =>
    request<unknown>({ ...POST, path: `${calendar(familyId)}/notes`, token, body }),
  updateNote: (
    token: string,
    familyId: string,
    noteId: string,
    body: Body<typeof updateNoteRequestSchema>,
  ) => request<unknown>({ ...PATCH, path: note(familyId, noteId), token, body }),
  deleteNote: (token: string, familyId: string, noteId: string) =>
    request<unknown>({ ...DELETE, path: note(familyId, noteId), token }),

  listMemory: (token: string) =>
    request<Reply<typeof listFamilyMemoryResponseSchema>>({ path: '/memory', token }),
  createMemory: (token: string, body: Body<typeof createFamilyMemoryRequestSchema>) =>
    request<unknown>({ ...POST, path: '/memory', token, body }),
  updateMemory: (
    token: string,
    itemId: string,
    body: Body<typeof updateFamilyMemoryRequestSchema>,
  ) => request<unknown>({ ...PATCH, path: path`/memory/${itemId}`, token, body }),
  deleteMemory: (token: string, itemId: string) =>
    request<unknown>({ ...DELETE, path: path`/memory/${itemId}`, token }),
};
