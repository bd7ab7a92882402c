import { useQuery, useQueryClient } from '@tanstack/react-query';
import type {
  CalendarEntryDetail,
  CancelEventRequest,
  CreateEventRequest,
  EventPatch,
  GetEventResponse,
} from '@/contracts/calendar';
import { api } from '../api';
import { refreshKinds } from '../cache/familyData';
import {
  CALENDAR_ENTRY_KEY,
  CALENDAR_EVENTS_KEY,
  DEEDS_TASKS_KEY,
  REWARDS_KEY,
} from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { useAskingScreen } from '../cache/onScreen';
import { noteRefusal } from '../session/refusal';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';
import { reportRecordCreated } from './reportRecordCreated';
import { useFamilyChange } from './useFamilyChange';

/** Habits change slowly: what shows them needs no fresher records than these. */
const HABIT = { staleTime: 3600_000, meta: { isInFront: () => false } };

/** The events and tasks between two instants. */
export function useCalendarEvents(from: Date, to: Date, { isHabit = false } = {}) {
  const { familyId, memberId } = useMe();
  const meta = useAskingScreen();
  const period = { from: from.toISOString(), to: to.toISOString() };
  return useQuery({
    queryKey: [CALENDAR_EVENTS_KEY, familyId, memberId, period.from, period.to],
    // A window that nobody looks at any more is given up. No change would ask for it anew, and its
    // late answer would pass for the freshest.
    queryFn: async ({ signal }) =>
      (await api.listEvents(await requireToken(), familyId, period, signal)).events,
    enabled: familyId !== '',
    ...(isHabit ? HABIT : { meta }),
  });
}

export const cardKey = ({ familyId, memberId }: ReturnType<typeof useMe>, eventId: string) => [
  CALENDAR_ENTRY_KEY,
  familyId,
  memberId,
  eventId,
];

/** One record with all that belongs to it. */
export function useCalendarEntry(eventId: string) {
  const me = useMe();
  return useQuery({
    queryKey: cardKey(me, eventId),
    queryFn: async () => fillCard(await api.getEvent(await requireToken(), me.familyId, eventId)),
    enabled: me.familyId !== '' && eventId !== '',
    meta: useAskingScreen(),
  });
}

/** Older services leave out what a record doesn't have. */
const fillCard = ({
  source = null,
  repeat = null,
  purchases = [],
  ...record
}: GetEventResponse): CalendarEntryDetail => ({
  ...record,
  source,
  repeat: repeat && { ...repeat, cadence: repeat.cadence ?? null },
  purchases,
});

export const useCreateEvent = () =>
  useFamilyChange({
    send: ({ token, familyId }, record: CreateEventRequest) =>
      api.createEvent(token, familyId, record),
    report: (_created, record, ticket) => reportRecordCreated(record, ticket),
    refresh: [CALENDAR_EVENTS_KEY, DEEDS_TASKS_KEY, REWARDS_KEY],
  });

/** The answer to an edit is the record as it now stands: its card needn't wait for another. */
function useShowOnCard(eventId: string) {
  const client = useQueryClient();
  const queryKey = cardKey(useMe(), eventId);
  return (record: CalendarEntryDetail) => client.setQueryData(queryKey, record);
}

/** The same for a change that is mostly made in a list: only a card that was opened hears of it. */
export function useShowOnOpenedCard() {
  const client = useQueryClient();
  const me = useMe();
  return (record: GetEventResponse) => {
    const queryKey = cardKey(me, record.id);
    if (client.getQueryState(queryKey)) client.setQueryData(queryKey, fillCard(record));
  };
}

export function useUpdateEvent(eventId: string) {
  const show = useShowOnCard(eventId);
  return useFamilyChange({
    send: async ({ token, familyId }, patch: EventPatch) =>
      fillCard(await api.updateEvent(token, familyId, eventId, patch)),
    show,
    refresh: kindsChangedBy('record'),
    refreshIfMissing: [CALENDAR_ENTRY_KEY],
  });
}

export function useCancelEvent(eventId: string) {
  const show = useShowOnCard(eventId);
  return useFamilyChange({
    send: async ({ token, familyId }, scope: CancelEventRequest['scope']) => {
      const answer = await api.cancelEvent(token, familyId, eventId, scope);
      return { ...answer, event: fillCard(answer.event) };
    },
    show: ({ event }) => show(event),
    refresh: kindsChangedBy('record'),
    refreshIfMissing: [CALENDAR_ENTRY_KEY],
  });
}

export function useDeleteEvent(eventId: string) {
  const client = useQueryClient();
  const queryKey = cardKey(useMe(), eventId);
  return useFamilyChange({
    send: ({ token, familyId }) => api.deleteEvent(token, familyId, eventId),
    show: () => client.removeQueries({ queryKey }),
    refresh: kindsChangedBy('record'),
    refreshIfMissing: [CALENDAR_ENTRY_KEY],
  });
}

/** Takes back a record that was made a moment ago. */
export function useUndoCreate() {
  const client = useQueryClient();
  const { familyId } = useMe();

  return async (eventId: string) => {
    try {
      await api.deleteEvent(await requireToken(), familyId, eventId);
    } catch (error) {
      noteRefusal(error);
      throw error;
    }
    void refreshKinds(client, [CALENDAR_EVENTS_KEY, DEEDS_TASKS_KEY]);
  };
}
