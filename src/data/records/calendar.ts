import { useQuery, useQueryClient } from '@tanstack/react-query';
import type {
  CalendarEntry,
  CalendarEntryDetail,
  CancelEventRequest,
  CreateEventRequest,
  EventPatch,
} from '@/contracts/calendar';
import { formatTime } from '@/contracts/rules/formats';
import { wordsKey } from '@/contracts/rules/nameKey';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { isAllDayEvent } from '@/time/recordTiming';
import { dayKeyOfInstant } from '@/time/wallDate';
import { api } from '../api';
import { requireToken } from '../api/tokenStore';
import { CALENDAR_ENTRY_KEY, CALENDAR_EVENTS_KEY, REWARDS_KEY, TASKS_KEY } from '../cache/keys';
import { kindsChangedBy, type Owner, queryKeyOf } from '../cache/kinds';
import { useCurrentScreen } from '../cache/onScreen';
import { holds } from '../cache/sendOnce';
import { useSession } from '../session/SessionProvider';
import { useMe } from '../session/useMe';
import { recordUnsaved } from '../stores/tellUnsaved';
import { useChange } from '../sync/useChange';
import { correctionOf } from './correctionOf';
import { reportRecordCreated } from './reportRecordCreated';
import { whetherGone } from './whetherGone';

/** For suggestions based on past records, which may be an hour old and need no refetch. */
const HABIT = { staleTime: 3600_000, meta: { isInFront: () => false } };

/** An all-day record of another time zone may begin this much earlier or later than a day here. */
const ZONES_APART_MS = 26 * 60 * MS_PER_MINUTE;

const withOtherZones = (from: Date, to: Date) => ({
  from: new Date(from.getTime() - ZONES_APART_MS).toISOString(),
  to: new Date(to.getTime() + ZONES_APART_MS).toISOString(),
});

/** The events and tasks of a period, and some from the hours around it. */
export function useCalendarEvents(from: Date, to: Date, { isHabit = false } = {}) {
  const me = useMe();
  const meta = useCurrentScreen();
  return useQuery({
    queryKey: queryKeyOf(CALENDAR_EVENTS_KEY, me, from.toISOString(), to.toISOString()),
    // `signal` aborts a request whose period is no longer shown. Later changes wouldn't refetch
    // that period, and yet a late response would count as the freshest data.
    queryFn: async ({ signal }) =>
      (await api.listEvents(await requireToken(), me.familyId, withOtherZones(from, to), signal))
        .events,
    enabled: me.familyId !== '',
    ...(isHabit ? HABIT : { meta }),
  });
}

/** Returns the records that have been loaded so far, for whatever period. */
export function useKnownEvents(): () => CalendarEntry[] {
  const client = useQueryClient();
  return () =>
    client
      .getQueriesData<CalendarEntry[]>({ queryKey: [CALENDAR_EVENTS_KEY] })
      .flatMap(([, records = []]) => records);
}

export const cardKey = (me: Owner, eventId: string) => queryKeyOf(CALENDAR_ENTRY_KEY, me, eventId);

/** One record with all its details. */
export function useCalendarEntry(eventId: string) {
  const me = useMe();
  return useQuery({
    queryKey: cardKey(me, eventId),
    queryFn: async () => api.getEvent(await requireToken(), me.familyId, eventId),
    enabled: me.familyId !== '' && eventId !== '',
    meta: useCurrentScreen(),
  });
}

export type SentRecord = CreateEventRequest & {
  /** The key of an earlier version that may have arrived. */
  firstKey?: string;
  /** That one had another hour. */
  isCorrected?: boolean;
  /** That one was visible to the whole family. */
  isExposed?: boolean;
};

/** When a record begins. Of a series, only the hour: the service chooses its first day. */
function startOf(record: CreateEventRequest | CalendarEntry, timeZone: string, isSeries: boolean) {
  const { startsAt } = record;
  if (!startsAt) return '';
  const hour = isAllDayEvent(record, timeZone) ? '' : formatTime(startsAt, timeZone);
  return isSeries ? hour : `${dayKeyOfInstant(startsAt, { timeZone })} ${hour}`;
}

/** Once a record is done, renamed or moved, the words that it was made of mean another one. */
const isOver = ({ completedAt, status }: CalendarEntry) =>
  Boolean(completedAt) || status === 'CANCELLED';
const hasSameWords = (stored: CalendarEntry, wanted: CreateEventRequest) =>
  wordsKey(stored.title) === wordsKey(wanted.title);
function hasSameStart(stored: CalendarEntry, wanted: CreateEventRequest) {
  const [before, now] = [stored, wanted].map((one) =>
    startOf(one, stored.timezone, wanted.repeat !== undefined),
  );
  return before === now;
}

export function useCreateEvent() {
  const { member } = useSession();
  return useChange({
    async send({ token, familyId }, { firstKey, isCorrected, isExposed, ...record }: SentRecord) {
      const create = (requestKey: string) =>
        api.createEvent(token, familyId, { ...record, requestKey });
      const createAnother = () => create(record.requestKey);
      if (!firstKey) return createAnother();

      // Under a known key, the service returns the stored record as it is.
      const stored = await create(firstKey);
      const edit = (patch: EventPatch) =>
        api.updateEvent(token, familyId, stored.id, {
          ...patch,
          ...(stored.seriesId && { seriesScope: 'series' }),
        });
      const isMeant = isCorrected || hasSameStart(stored, record);
      if (isOver(stored) || !hasSameWords(stored, record) || !isMeant) {
        if (isExposed) await edit({ visibility: 'PRIVATE' });
        return createAnother();
      }
      if (!isCorrected && !isExposed) return stored;
      if (stored.recordType === (record.recordType ?? 'EVENT')) {
        const reminderOffsetsMin = record.reminderOffsetsMin ?? member?.defaultReminderOffsetsMin;
        const { startsAt, endsAt } = stored.seriesId ? stored : record;
        const wanted = { ...record, startsAt, endsAt, reminderOffsetsMin };
        const patch = correctionOf(stored, wanted);
        return patch ? edit(patch) : stored;
      }
      // No patch turns a task into an event.
      await api.deleteEvent(token, familyId, stored.id, 'true');
      return createAnother();
    },
    // What corrects or hides a record has to find it.
    idsOf: ({ firstKey, requestKey }) => [firstKey ?? requestKey],
    after: (_created, record, ticket) => reportRecordCreated(record, ticket),
    refresh: [CALENDAR_EVENTS_KEY, TASKS_KEY, REWARDS_KEY],
    unsaved: ({ title }) => recordUnsaved(title),
  });
}

/** A change returns the updated record, so its open card needn't wait for a refetch. */
export function useShowOnOpenedCard() {
  const client = useQueryClient();
  const me = useMe();
  return (record: CalendarEntryDetail) => {
    const queryKey = cardKey(me, record.id);
    if (client.getQueryState(queryKey)) client.setQueryData(queryKey, record);
  };
}

/** Fetches the record again: another phone may have changed it since it was opened. */
export function useLatestEntry(eventId: string) {
  const { familyId } = useMe();
  const show = useShowOnOpenedCard();
  return async () => {
    const latest = await api.getEvent(await requireToken(), familyId, eventId);
    show(latest);
    return latest;
  };
}

export const useUpdateEvent = (eventId: string) =>
  useChange({
    send: ({ token, familyId }, patch: EventPatch) =>
      api.updateEvent(token, familyId, eventId, patch),
    async look({ token, familyId }, { replaces: _, ...patch }) {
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
    async look({ token, familyId }, scope) {
      const event = await api.getEvent(token, familyId, eventId);
      if (event.status !== 'CANCELLED') return null;
      // Another phone may have cancelled only this lesson. Sent again, the request cancels the rest.
      return scope === 'series' ? api.cancelEvent(token, familyId, eventId, scope) : { event };
    },
    idOf: () => eventId,
    after: ({ event }) => show(event),
    refresh: kindsChangedBy('record'),
    unsaved: 'Событие не отменилось',
  });
}

/**
 * Deletes an event or a task. `isUndo`: from the toast that has just confirmed the new record.
 * `orGone`: if another phone has already deleted it, that counts as success. Cards leave it out,
 * since they show such a record's state themselves.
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
