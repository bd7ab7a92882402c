/*
 * Registers the family's calendar endpoints: listing events and tasks, and creating, reading,
 * changing, cancelling and deleting records. Handlers for a single record first look it up with
 * `findRecord` as the asking member, then leave the change to the record functions. What is
 * decided here is what belongs to the request: which rows a list shows, whether a deletion is
 * news, and how a task becomes a purchase.
 */
import {
  calendarEntrySchema,
  cancelEventRequestSchema,
  cancelEventResponseSchema,
  createEventRequestSchema,
  deleteEventQuerySchema,
  detailedCalendarEventSchema,
  listEventsQuerySchema,
  listEventsResponseSchema,
  listTasksResponseSchema,
  updateEventRequestSchema,
} from '@/contracts/calendar';
import { truncateUnits } from '@/contracts/chat/truncate';
import { COMPLETED_TASKS_LIMIT, MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';
import { undoMomentOf } from '@/contracts/rules/undoWindow';
import { isActive } from '@/time/recordTiming';
import type { Endpoints } from '../endpoints';
import { addPurchase } from '../lists/purchases';
import { FAMILY, ownFamily } from '../members/relatives';
import { canSee } from '../members/visibility';
import { Refusal } from '../store/refusal';
import { refuseOverwriting } from '../store/refuseOverwriting';
import type { EventRow } from '../store/rows';
import type { Service } from '../store/service';
import { editRecord } from './editRecord';
import { endTurns } from './missedTurns';
import {
  cancelRecord,
  createRecord,
  deleteRecord,
  detailOf,
  findRecord,
  isTakenBack,
} from './records';

/**
 * The range includes its start and excludes its end. A record that ends exactly at `from` is left
 * out, while one without an end that starts at `from` is in. A longer one that began earlier
 * counts as long as it ends after `from`.
 */
const touches = ({ startsAt, endsAt }: EventRow, from: number, to: number) => {
  // Tasks without a date have no place in a range and are found through the task list.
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
    // Sorted by latest completion before the cut, so that the oldest ones drop out. Open tasks
    // aren't limited.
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
      ownFamily(me, part);
      const repeat = body.repeat && { ...body.repeat, cadence: null };
      return createRecord(service, me, { ...body, repeat });
    },
  );

  member(`GET ${FAMILY}/events/:eventId`, { reply: detailedCalendarEventSchema }, ({ me, part }) =>
    detailOf(service, me, findRecord(service, me, part('eventId'))),
  );

  member(
    `PATCH ${FAMILY}/events/:eventId`,
    { body: updateEventRequestSchema, reply: detailedCalendarEventSchema },
    ({ me, body: { replaces, ...patch }, part }) => {
      const row = findRecord(service, me, part('eventId'));
      // Compared with the stored description before the edit, while the old text is still there.
      // `replaces` serves this check alone and is kept out of the patch.
      refuseOverwriting(row.description, { text: patch.description, replaces });
      return detailOf(service, me, editRecord(service, me, row, patch));
    },
  );

  member(
    `POST ${FAMILY}/events/:eventId/cancel`,
    { body: cancelEventRequestSchema, reply: cancelEventResponseSchema },
    ({ me, body: { scope }, part }) => {
      const row = findRecord(service, me, part('eventId'));
      const { event, laterCount } = cancelRecord(service, me, row, scope);
      // Without the series scope the count is absent from the reply, not zero: spreading `false`
      // adds no key.
      return {
        event: detailOf(service, me, event),
        ...(scope === 'series' && { seriesCancelledCount: laterCount }),
      };
    },
  );

  member(
    `DELETE ${FAMILY}/events/:eventId`,
    { query: deleteEventQuerySchema },
    ({ me, query, part, now }) => {
      const row = findRecord(service, me, part('eventId'));
      const over = undoMomentOf(row.startsAt, !row.allDay, row.timezone);
      // Only the author's own undo is silent: anybody could send the parameter.
      const isUndo = query.undo && isTakenBack(service, me, row);
      // Deleting a record that is over or no longer active is no news. If `over` is null, it
      // doesn't count as ahead either.
      const isAhead = isActive(row) && over !== null && over > now;
      deleteRecord(service, me, row, { isNews: isAhead && !isUndo });
      // Runs after the deletion and gets the same `isUndo`, which had to be worked out while the
      // record was still there.
      endTurns(service, row, isUndo);
    },
  );

  member(`POST ${FAMILY}/events/:eventId/to-purchase`, {}, ({ me, part }) => {
    const task = findRecord(service, me, part('eventId'));
    const { title, description, visibility } = task;
    // Refused before anything is written, so an event stays untouched.
    if (task.recordType !== 'TASK') throw new Refusal(400, 'В покупки уходят только дела');
    // A task's description may be longer than a purchase's details. An empty or null one passes
    // through as it is.
    const details = description && truncateUnits(description, MAX_EVENT_FIELD_LENGTH);
    // The purchase comes first: if adding it throws, the task hasn't been deleted yet.
    addPurchase(service, me, { title, details, visibility });
    deleteRecord(service, me, task, { fate: 'теперь в покупках' });
    endTurns(service, task);
  });
}
