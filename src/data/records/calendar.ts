import { useQuery, useQueryClient } from '@tanstack/react-query';
import type {
  CalendarEntry,
  CalendarEntryDetail,
  CancelEventRequest,
  CreateEventRequest,
  EventPatch,
} from '@/contracts/calendar';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { api } from '../api';
import { requireToken } from '../api/tokenStore';
import { holds } from '../cache/askOnce';
import {
  CALENDAR_ENTRY_KEY,
  CALENDAR_EVENTS_KEY,
  DEEDS_TASKS_KEY,
  REWARDS_KEY,
} from '../cache/keys';
import { kindsChangedBy, type Owner, queryKeyOf } from '../cache/kinds';
import { useAskingScreen } from '../cache/onScreen';
import { useMe } from '../session/useMe';
import { useChange } from '../sync/useChange';
import { lookNow, whetherGone } from './lookNow';
import { reportRecordCreated } from './reportRecordCreated';

/** Habits change slowly: what shows them needs no fresher records than these. */
const HABIT = { staleTime: 3600_000, meta: { isInFront: () => false } };

/** A whole day of another zone may begin so much earlier than the same day here, or later. */
const ZONES_APART_MS = 26 * 60 * MS_PER_MINUTE;

const withOtherZones = (from: Date, to: Date) => ({
  from: new Date(from.getTime() - ZONES_APART_MS).toISOString(),
  to: new Date(to.getTime() + ZONES_APART_MS).toISOString(),
});

/** The events and tasks between two instants, and some around them. */
export function useCalendarEvents(from: Date, to: Date, { isHabit = false } = {}) {
  const me = useMe();
  const meta = useAskingScreen();
  return useQuery({
    queryKey: queryKeyOf(CALENDAR_EVENTS_KEY, me, from.toISOString(), to.toISOString()),
    // A window that nobody looks at any more is given up. No change would ask for it anew, and its
    // late answer would pass for the freshest.
    queryFn: async ({ signal }) =>
      (await api.listEvents(await requireToken(), me.familyId, withOtherZones(from, to), signal))
        .events,
    enabled: me.familyId !== '',
    ...(isHabit ? HABIT : { meta }),
  });
}

export const cardKey = (me: Owner, eventId: string) => queryKeyOf(CALENDAR_ENTRY_KEY, me, eventId);

/** One record with all that belongs to it. */
export function useCalendarEntry(eventId: string) {
  const me = useMe();
  return useQuery({
    queryKey: cardKey(me, eventId),
    queryFn: async () => api.getEvent(await requireToken(), me.familyId, eventId),
    enabled: me.familyId !== '' && eventId !== '',
    meta: useAskingScreen(),
  });
}

export const useCreateEvent = () =>
  useChange({
    send: ({ token, familyId }, record: CreateEventRequest) =>
      api.createEvent(token, familyId, record),
    after: (_created, record, ticket) => reportRecordCreated(record, ticket),
    refresh: [CALENDAR_EVENTS_KEY, DEEDS_TASKS_KEY, REWARDS_KEY],
    unsaved: 'Не записано',
  });

/** The answer to a change is the record as it now stands: its card needn't wait for another. */
export function useShowOnOpenedCard() {
  const client = useQueryClient();
  const me = useMe();
  return (record: CalendarEntryDetail) => {
    const queryKey = cardKey(me, record.id);
    if (client.getQueryState(queryKey)) client.setQueryData(queryKey, record);
  };
}

/** The record as it is now: another phone may have changed it since it was opened. */
export function useLatestEntry(entry: CalendarEntryDetail) {
  const { familyId } = useMe();
  const show = useShowOnOpenedCard();
  const ask = async () => {
    const latest = await api.getEvent(await requireToken(), familyId, entry.id);
    show(latest);
    return latest;
  };
  return () => lookNow(ask(), () => entry);
}

export const useUpdateEvent = (eventId: string) =>
  useChange({
    send: ({ token, familyId }, patch: EventPatch) =>
      api.updateEvent(token, familyId, eventId, patch),
    async look({ token, familyId }, patch) {
      const event = await api.getEvent(token, familyId, eventId);
      return holds(event, patch) ? event : null;
    },
    idOf: () => eventId,
    after: useShowOnOpenedCard(),
    refresh: kindsChangedBy('record'),
    unsaved: (patch) =>
      'reminderOffsetsMin' in patch ? 'Напоминание не изменилось' : 'Изменения не сохранились',
  });

export function useCancelEvent(eventId: string) {
  const show = useShowOnOpenedCard();
  return useChange({
    send: ({ token, familyId }, scope: CancelEventRequest['scope']) =>
      api.cancelEvent(token, familyId, eventId, scope),
    async look({ token, familyId }) {
      const event = await api.getEvent(token, familyId, eventId);
      return event.status === 'CANCELLED' ? { event, seriesCancelledCount: undefined } : null;
    },
    idOf: () => eventId,
    after: ({ event }) => show(event),
    refresh: kindsChangedBy('record'),
    unsaved: 'Событие не отменилось',
  });
}

/**
 * An event or a task, from its card, its sheet or, as `isUndo`, the toast that has just told of it.
 * `orGone`: what another phone has deleted is deleted here, too. A card says itself what has become of
 * its record.
 */
export function useDeleteRecord({ orGone = false, isUndo = false } = {}) {
  const client = useQueryClient();
  const me = useMe();
  return useChange({
    send: ({ token, familyId }, eventId: string) =>
      api.deleteEvent(token, familyId, eventId, isUndo ? 'true' : undefined),
    look: ({ token, familyId }, eventId) => whetherGone(api.getEvent(token, familyId, eventId)),
    idOf: (eventId) => eventId,
    ifGone: () => (orGone ? null : undefined),
    after: (_answer, eventId) => client.removeQueries({ queryKey: cardKey(me, eventId) }),
    refresh: kindsChangedBy('record'),
    unsaved: (_eventId, record?: CalendarEntry) =>
      record?.recordType === 'EVENT' ? 'Событие не удалилось' : 'Задача не удалилась',
  });
}
