/*
 * Serves a family's calendar over HTTP: lists of events and tasks, and creating, reading, editing,
 * cancelling and deleting a record, or turning it into a purchase. The handlers stay thin: the
 * lists are filtered here from the store, while changes go to the record functions together with
 * the member who asks. Routes that name a record look it up with findRecord first and pass the row
 * on.
 */
import {
  calendarEntrySchema,
  cancelEventRequestSchema,
  cancelEventResponseSchema,
  createEventRequestSchema,
  detailedCalendarEventSchema,
  listEventsQuerySchema,
  listEventsResponseSchema,
  listTasksResponseSchema,
  updateEventRequestSchema,
} from '@/contracts/calendar';
import { COMPLETED_TASKS_LIMIT } from '@/contracts/constants';
import type { Endpoints } from './endpoints';
import { addPurchase } from './lists';
import {
  cancelRecord,
  canSee,
  createRecord,
  deleteRecord,
  detailOf,
  editRecord,
  findRecord,
} from './records';
import { Refusal } from './refusal';
import type { EventRow, MemberRow } from './rows';
import type { Service } from './service';

/** The paths carry the family's id, and only one's own opens. */
export const FAMILY = '/calendar/families/:familyId';
/**
 * Returns the id so that a caller can check and query in one expression. Any other family's id
 * ends the request with a 403.
 */
export function ownFamily(me: MemberRow, part: (name: string) => string) {
  if (part('familyId') !== me.familyId) throw new Refusal(403, 'Это календарь другой семьи');
  return me.familyId;
}

/**
 * The window includes its start but not its end. For a window from 11:00, a record of 10:00–11:00
 * is out, while one at 11:00 with no end is in. A record without a start is never listed.
 */
const touches = ({ startsAt, endsAt }: EventRow, from: number, to: number) => {
  if (!startsAt) return false;
  const start = Date.parse(startsAt);
  return start < to && (endsAt ? Date.parse(endsAt) > from : start >= from);
};

export function calendarEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  member(
    `GET ${FAMILY}/events`,
    { query: listEventsQuerySchema, reply: listEventsResponseSchema },
    ({ me, query, part }) => {
      const from = Date.parse(query.from);
      const to = Date.parse(query.to);
      const events = store.events
        .ofFamily(ownFamily(me, part))
        .filter((row) => touches(row, from, to) && canSee(me, row));
      return { events };
    },
  );

  member(`GET ${FAMILY}/tasks`, { reply: listTasksResponseSchema }, ({ me, part }) => {
    const tasks = store.events
      .ofFamily(ownFamily(me, part))
      .filter((row) => row.recordType === 'TASK' && row.status === 'CONFIRMED' && canSee(me, row));
    // Only finished tasks are cut to the limit, latest first, so the oldest completions drop out.
    // Open tasks are all returned, ahead of them.
    const done = tasks
      .filter((task) => task.completedAt)
      .sort((a, b) => Date.parse(b.completedAt ?? '') - Date.parse(a.completedAt ?? ''))
      .slice(0, COMPLETED_TASKS_LIMIT);
    return { tasks: [...tasks.filter((task) => !task.completedAt), ...done] };
  });

  member(
    `POST ${FAMILY}/events`,
    { body: createEventRequestSchema, reply: calendarEntrySchema },
    ({ me, body, part }) => {
      // Called only for its refusal: createRecord gets the member, not the id from the path.
      ownFamily(me, part);
      // A request without a repeat passes its empty value through; otherwise cadence is filled in
      // as null.
      const repeat = body.repeat && { ...body.repeat, cadence: null };
      return createRecord(service, me, { ...body, repeat });
    },
  );

  member(`GET ${FAMILY}/events/:eventId`, { reply: detailedCalendarEventSchema }, ({ me, part }) =>
    detailOf(service, findRecord(service, me, part('eventId'))),
  );

  member(
    `PATCH ${FAMILY}/events/:eventId`,
    { body: updateEventRequestSchema, reply: detailedCalendarEventSchema },
    ({ me, body, part }) =>
      detailOf(service, editRecord(service, me, findRecord(service, me, part('eventId')), body)),
  );

  member(
    `POST ${FAMILY}/events/:eventId/cancel`,
    { body: cancelEventRequestSchema, reply: cancelEventResponseSchema },
    ({ me, body: { scope }, part }) => {
      const row = findRecord(service, me, part('eventId'));
      const { event, laterCount } = cancelRecord(service, me, row, scope);
      // The count is sent only when the whole series was cancelled; for another scope the spread
      // adds no field.
      return {
        event: detailOf(service, event),
        ...(scope === 'series' && { seriesCancelledCount: laterCount }),
      };
    },
  );

  member(`DELETE ${FAMILY}/events/:eventId`, {}, ({ me, part }) =>
    deleteRecord(service, me, findRecord(service, me, part('eventId'))),
  );

  member(`POST ${FAMILY}/events/:eventId/to-purchase`, {}, ({ me, part }) => {
    const task = findRecord(service, me, part('eventId'));
    const { title, description, visibility } = task;
    // The purchase is added before the task is deleted, so if adding throws, the task is still
    // there. Visibility goes along, so the purchase is created with the same setting as the task.
    addPurchase(service, me, { title, details: description, visibility });
    deleteRecord(service, me, task);
  });
}
