import type {
  CalendarEntry,
  CancelEventRequest,
  CancelEventResponse,
  CreateEventRequest,
  EventPatch,
  GetEventResponse,
  ListEventsResponse,
  ListTasksResponse,
} from '@/contracts/calendar';
import type {
  CreateNoteRequest,
  CreatePurchasesBatchRequest,
  CreatePurchasesBatchResponse,
  ListNotesResponse,
  ListPurchasesResponse,
  UpdateNoteRequest,
  UpdatePurchaseRequest,
} from '@/contracts/lists';
import type {
  CreateFamilyMemoryRequest,
  ListFamilyMemoryResponse,
  UpdateFamilyMemoryRequest,
} from '@/contracts/memory';
import { path, query } from './path';
import { request } from './transport';

const POST = { method: 'POST' } as const;
const PATCH = { method: 'PATCH' } as const;
const DELETE = { method: 'DELETE' } as const;

const calendar = (familyId: string) => path`/calendar/families/${familyId}`;
const event = (familyId: string, eventId: string) => calendar(familyId) + path`/events/${eventId}`;
const purchase = (familyId: string, id: string) => calendar(familyId) + path`/purchases/${id}`;
const note = (familyId: string, noteId: string) => calendar(familyId) + path`/notes/${noteId}`;

/** Events and tasks, purchases, notes, and what the family wants remembered. */
export const records = {
  listEvents: (
    token: string,
    familyId: string,
    window: { from: string; to: string },
    signal?: AbortSignal,
  ) =>
    request<ListEventsResponse>({
      path: `${calendar(familyId)}/events${query(window)}`,
      token,
      signal,
    }),
  getEvent: (token: string, familyId: string, eventId: string) =>
    request<GetEventResponse>({ path: event(familyId, eventId), token }),
  createEvent: (token: string, familyId: string, body: CreateEventRequest) =>
    request<CalendarEntry>({ ...POST, path: `${calendar(familyId)}/events`, token, body }),
  updateEvent: (token: string, familyId: string, eventId: string, body: EventPatch) =>
    request<GetEventResponse>({ ...PATCH, path: event(familyId, eventId), token, body }),
  cancelEvent: (
    token: string,
    familyId: string,
    eventId: string,
    scope?: CancelEventRequest['scope'],
  ) =>
    request<CancelEventResponse>({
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
    request<ListTasksResponse>({ path: `${calendar(familyId)}/tasks`, token }),

  listPurchases: (token: string, familyId: string) =>
    request<ListPurchasesResponse>({ path: `${calendar(familyId)}/purchases`, token }),
  createPurchases: (token: string, familyId: string, body: CreatePurchasesBatchRequest) =>
    request<CreatePurchasesBatchResponse>({
      ...POST,
      path: `${calendar(familyId)}/purchases/batch`,
      token,
      body,
    }),
  updatePurchase: (
    token: string,
    familyId: string,
    purchaseId: string,
    body: UpdatePurchaseRequest,
  ) => request<unknown>({ ...PATCH, path: purchase(familyId, purchaseId), token, body }),
  deletePurchase: (token: string, familyId: string, purchaseId: string) =>
    request<unknown>({ ...DELETE, path: purchase(familyId, purchaseId), token }),
  clearBoughtPurchases: (token: string, familyId: string) =>
    request<unknown>({ ...DELETE, path: `${calendar(familyId)}/purchases/bought`, token }),

  listNotes: (token: string, familyId: string) =>
    request<ListNotesResponse>({ path: `${calendar(familyId)}/notes`, token }),
  createNote: (token: string, familyId: string, body: CreateNoteRequest) =>
    request<unknown>({ ...POST, path: `${calendar(familyId)}/notes`, token, body }),
  updateNote: (token: string, familyId: string, noteId: string, body: UpdateNoteRequest) =>
    request<unknown>({ ...PATCH, path: note(familyId, noteId), token, body }),
  deleteNote: (token: string, familyId: string, noteId: string) =>
    request<unknown>({ ...DELETE, path: note(familyId, noteId), token }),

  listMemory: (token: string) => request<ListFamilyMemoryResponse>({ path: '/memory', token }),
  createMemory: (token: string, body: CreateFamilyMemoryRequest) =>
    request<unknown>({ ...POST, path: '/memory', token, body }),
  updateMemory: (token: string, itemId: string, body: UpdateFamilyMemoryRequest) =>
    request<unknown>({ ...PATCH, path: path`/memory/${itemId}`, token, body }),
  deleteMemory: (token: string, itemId: string) =>
    request<unknown>({ ...DELETE, path: path`/memory/${itemId}`, token }),
};
