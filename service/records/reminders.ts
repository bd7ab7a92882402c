/*
 * Decides whom a record reminds, and serves the reminders to the members' phones. Nothing here
 * runs on a timer: `GET /reminders` first stores what has become due for the member who asks, then
 * lists what is still open. Stored reminders move between PENDING, SHOWN and DONE, and each
 * belongs to a single member. Whether one is listed is judged anew from its record on each
 * request, so changes to the record take effect at once.
 */
import {
  appReminderActionRequestSchema,
  appReminderActionResponseSchema,
  appRemindersResponseSchema,
  appRemindersShownRequestSchema,
  appRemindersShownResponseSchema,
} from '@/contracts/appReminders';
import { MS_PER_DAY, MS_PER_MINUTE, toMs } from '@/contracts/rules/zonedTime';
import { remindersFor } from '@/time/recordForm/timelyReminders';
import { isAllDayEvent, standsIn } from '@/time/recordTiming';
import { reminderMoment } from '@/time/reminderMoment';
import type { Endpoints } from '../endpoints';
import { canSee } from '../members/visibility';
import { Refusal } from '../store/refusal';
import type { EventRow, MemberRow, ReminderRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { setDone } from './taskDone';

/** A record that started longer ago no longer reminds anybody. */
const REMINDS_FOR_MS = MS_PER_DAY;

/**
 * Whether the record reminds this member: its participants, or else its author. If the author has
 * left the family, all adults take their place.
 */
export function isReminded({ store }: Service, me: MemberRow, row: EventRow): boolean {
  const { recordType, visibility, participantIds, authorId } = row;
  // A private record skips this line, so its participants hear nothing unless one of them is the
  // author.
  if (visibility === 'FAMILY' && participantIds.includes(me.id)) return true;
  const isLeftBehind = visibility === 'FAMILY' && !store.members.get(authorId ?? '');
  if (authorId !== me.id && !(isLeftBehind && me.profile.role === 'ADULT')) return false;
  // Children are brought to an event, and may have no phone to be reminded on. If no participant
  // can be reminded, the author is.
  const mindsIt = (id: string) =>
    store.members.get(id)?.profile.role === 'ADULT' ||
    (recordType === 'TASK' && store.sessions.where('memberId', id).length > 0);
  // The author of a child's task stays silent if the child has a session, but the author of a
  // child's event is reminded as well. With no participants, `some` is false and the author is
  // reminded.
  return visibility === 'PRIVATE' || !participantIds.some(mindsIt);
}

/** Whether the record is still open, and this member's to remember. */
const concerns = (service: Service, me: MemberRow, row: EventRow) =>
  row.status === 'CONFIRMED' &&
  !row.completedAt &&
  !row.checkRequestedAt &&
  isReminded(service, me, row);

/** Creates the reminders that have become due since the last request. */
function bringDue(service: Service, me: MemberRow) {
  const { store } = service;
  const at = service.now();
  // Includes reminders that are DONE, or an answered one would come back with the next request.
  const made = new Set(store.reminders.where('memberId', me.id).map((one) => one.cause));
  for (const row of store.events.ofFamily(me.familyId)) {
    const { id, startsAt } = row;
    if (!startsAt) continue;
    // The start as it falls in this member's own time zone, which may differ from the record's.
    const begins = standsIn(row, me.profile.timezone).startsAt ?? startsAt;
    if (at.getTime() - toMs(begins) > REMINDS_FOR_MS) continue;
    for (const value of remindersFor(me.profile, row, row.remindFrom)) {
      const moment = reminderMoment(value, row, me.profile);
      // A moment before `remindFrom` is dropped, not delivered late: a task that counts from noon
      // doesn't bring up a reminder meant for ten that morning.
      const isDue = moment !== null && moment <= at && moment >= new Date(row.remindFrom);
      // The start is part of the cause, so a record moved to another time reminds again, while
      // asking twice about the same start creates nothing new.
      const cause = `${id} ${value} ${startsAt}`;
      if (isDue && !made.has(cause) && concerns(service, me, row)) {
        remind(service, me, { ...row, startsAt }, { cause, sendAt: moment.toISOString() });
      }
    }
  }
}

function remind(
  { store, now }: Service,
  me: MemberRow,
  row: EventRow & { startsAt: string },
  due: Pick<ReminderRow, 'cause' | 'sendAt'>,
) {
  // The reminder of a turn that was missed yesterday would look like a second task.
  for (const one of store.reminders.where('memberId', me.id)) {
    // Only this member's reminders are closed. A record that follows no other has no `followsId`,
    // which matches no event.
    if (one.payload.eventId === row.followsId) store.reminders.put({ ...one, status: 'DONE' });
  }
  const { id: eventId, recordType, title, startsAt, timezone, location } = row;
  const id = newId();
  // The payload is a copy from this moment. When listed, its title and place are replaced by the
  // record's current ones, while `startsAt` stays beside `currentStartsAt`.
  store.reminders.put({
    ...due,
    id,
    familyId: me.familyId,
    memberId: me.id,
    status: 'PENDING',
    createdAt: now().toISOString(),
    payload: {
      reminderId: id,
      eventId,
      recordType,
      title,
      startsAt,
      hasExplicitTime: !isAllDayEvent(row, timezone),
      timezone,
      location,
      followUp: false,
      snoozeDelayMin: me.profile.snoozeDelayMin,
    },
  });
}

export function remindersEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  member('GET /reminders', { reply: appRemindersResponseSchema }, ({ me, now }) => {
    // Has to run before the list is read, so that what has just become due is in this very reply.
    bringDue(service, me);
    const reminders = store.reminders.where('memberId', me.id).flatMap((one) => {
      const { id, status, createdAt, payload } = one;
      const event = store.events.get(payload.eventId);
      // A reminder that was put off has its `sendAt` in the future and is hidden until then. SHOWN
      // ones are still listed, as they haven't been answered.
      if (status === 'DONE' || new Date(one.sendAt) > now) return [];
      // A record without a day has no reminders.
      if (!event?.startsAt || !concerns(service, me, event)) return [];
      const { title, location, startsAt: currentStartsAt } = event;
      return [{ ...payload, title, location, id, status, createdAt, currentStartsAt }];
    });
    return { reminders };
  });

  const settle = (me: MemberRow, row: ReminderRow, action: 'ack' | 'later' | 'done', now: Date) => {
    if (action === 'later') {
      const sendAt = new Date(now.getTime() + me.profile.snoozeDelayMin * MS_PER_MINUTE);
      const nextSendAt = sendAt.toISOString();
      // Back to PENDING even if it was shown, so that it can be reported as shown once more. The
      // row keeps its cause, which stops `bringDue` from creating a second one meanwhile.
      store.reminders.put({ ...row, status: 'PENDING', sendAt: nextSendAt });
      return { result: 'snoozed' as const, nextSendAt };
    }
    // Closed before the record is looked at: whatever becomes of the task, an answered reminder
    // doesn't return.
    store.reminders.put({ ...row, status: 'DONE' });
    const event = store.events.get(row.payload.eventId);
    // Since the reminder came, the task may have become somebody else's secret.
    if (action === 'ack' || event?.recordType !== 'TASK' || !canSee(me, event))
      return { result: 'acknowledged' as const };
    // Another phone or person may have completed it first. The answer then says so and leaves the
    // task alone.
    if (event.completedAt) return { result: 'already_done' as const };
    setDone(service, me, event, true);
    return { result: 'completed' as const };
  };

  member(
    'POST /reminders/deliveries/shown',
    { body: appRemindersShownRequestSchema, reply: appRemindersShownResponseSchema },
    ({ me, body }) => {
      // Ids of other members, and of reminders already shown or done, are passed over without an
      // error and don't count. A late report thus can't reopen a DONE one.
      const shown = store.reminders
        .where('memberId', me.id)
        .filter((one) => one.status === 'PENDING' && body.ids.includes(one.id));
      for (const one of shown) store.reminders.put({ ...one, status: 'SHOWN' });
      return { shown: shown.length };
    },
  );

  member(
    'POST /reminders/deliveries/:deliveryId/action',
    { body: appReminderActionRequestSchema, reply: appReminderActionResponseSchema },
    ({ me, body, part, now }) => {
      const row = store.reminders.get(part('deliveryId'));
      // An unknown id and somebody else's reminder get the same answer, so nobody learns which ids
      // exist.
      if (row?.memberId !== me.id) throw new Refusal(404, 'Этого напоминания уже нет');
      return settle(me, row, body.action, now);
    },
  );
}
