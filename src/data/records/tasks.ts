import type { CalendarEntry, CreateEventRequest, EventPatch } from '@/contracts/calendar';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { CALENDAR_EVENTS_KEY, DEEDS_NOTES_KEY, DEEDS_TASKS_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { useSession } from '../session/SessionProvider';
import { useShowOnOpenedCard } from './calendar';
import { reportRecordCreated } from './reportRecordCreated';
import { applyTaskPatch, optimisticDone } from './taskRules';
import { useDeedList } from './useDeedList';
import { useFamilyChange } from './useFamilyChange';
import { useListChange } from './useListChange';

export const useTasks = () =>
  useDeedList({
    kind: DEEDS_TASKS_KEY,
    fetch: async (token, familyId) => (await api.listTasks(token, familyId)).tasks,
  });

type Tick = { eventId: string; done: boolean };

export function useSetTaskDone() {
  const { member } = useSession();
  const role = member?.role ?? 'ADULT';
  const showOnCard = useShowOnOpenedCard();
  return useListChange<CalendarEntry, Tick>({
    list: DEEDS_TASKS_KEY,
    send: async ({ token, familyId }, { eventId, done }) =>
      showOnCard(await api.updateEvent(token, familyId, eventId, { done })),
    idOf: ({ eventId }) => eventId,
    apply: (task, { done }) => optimisticDone(task, done, role, new Date().toISOString()),
    refresh: kindsChangedBy('tick'),
  });
}

type TaskEdit = { eventId: string; patch: EventPatch };

export function useUpdateTask() {
  const showOnCard = useShowOnOpenedCard();
  return useListChange<CalendarEntry, TaskEdit>({
    list: DEEDS_TASKS_KEY,
    // The sheet saves its texts on the way to the card, whose own request may overtake this one.
    send: async ({ token, familyId }, { eventId, patch }) =>
      showOnCard(await api.updateEvent(token, familyId, eventId, patch)),
    idOf: ({ eventId }) => eventId,
    apply: (task, { patch }) => applyTaskPatch(task, patch, new Date().toISOString()),
    refresh: kindsChangedBy('record'),
  });
}

export const useDeleteTask = () =>
  useFamilyChange({
    send: ({ token, familyId }, eventId: string) => api.deleteEvent(token, familyId, eventId),
    idOf: (eventId) => eventId,
    refresh: kindsChangedBy('record'),
  });

/** «Купить лампочки» belongs on the shopping list after all. */
export const useMoveTaskToPurchases = () =>
  useFamilyChange({
    send: ({ token, familyId }, eventId: string) =>
      api.moveTaskToPurchases(token, familyId, eventId),
    idOf: (eventId) => eventId,
    report: (_moved, _eventId, ticket) =>
      reportProductAction({ event: 'record_created', kind: 'purchase' }, ticket),
    refresh: kindsChangedBy('record'),
  });

export const useCreateTaskFromNote = () =>
  useFamilyChange({
    send: ({ token, familyId }, record: CreateEventRequest) =>
      api.createEvent(token, familyId, record),
    report: (_created, record, ticket) => reportRecordCreated(record, ticket),
    refresh: [DEEDS_NOTES_KEY, DEEDS_TASKS_KEY, CALENDAR_EVENTS_KEY],
  });
