import { useQueryClient } from '@tanstack/react-query';
import type { CalendarEntry, CreateEventRequest, EventPatch } from '@/contracts/calendar';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { peopleNow } from '@/time/recordForm/toggledPerson';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { ApiError } from '../api/errors';
import { refreshKinds } from '../cache/familyData';
import { CALENDAR_EVENTS_KEY, NOTES_KEY, REWARDS_KEY, TASKS_KEY } from '../cache/keys';
import { kindsChangedBy, queryKeyOf } from '../cache/kinds';
import { holds, type Requester } from '../cache/sendOnce';
import { useSession } from '../session/SessionProvider';
import { useMe } from '../session/useMe';
import { tickUnsaved } from '../stores/tellUnsaved';
import { useChange } from '../sync/useChange';
import { useShowOnOpenedCard } from './calendar';
import { reportRecordCreated } from './reportRecordCreated';
import { mergeAgain, saveWithNote, type TypedText, withOthersLines } from './sharedText';
import { applyTaskPatch, hasCounted, optimisticDone } from './taskRules';
import { lookUp, useFamilyList } from './useFamilyList';

const TASKS = {
  kind: TASKS_KEY,
  fetch: async ({ token, familyId }: Requester) => (await api.listTasks(token, familyId)).tasks,
} as const;

export const useTasks = () => useFamilyList(TASKS);

type Tick = {
  eventId: string;
  done: boolean;
  /** An adult's answer to a child who has reported the task as done. */
  isAnswer?: boolean;
};

export function useSetTaskDone() {
  const client = useQueryClient();
  const me = useMe();
  const { member } = useSession();
  const role = member?.role ?? 'ADULT';

  /** Another adult may have confirmed the task just now: «Вернуть» would take its stars back. */
  const checkUnanswered = async ({ token, familyId }: Requester, eventId: string) => {
    const latest = await api.getEvent(token, familyId, eventId);
    if (awaitsCheck(latest)) return;
    // Otherwise the task would be offered for a check again until the next refetch.
    client.setQueryData<CalendarEntry[]>(queryKeyOf(TASKS_KEY, me), (tasks) =>
      tasks?.map((task) => (task.id === eventId ? latest : task)),
    );
    throw new ApiError(409, 'Уже решено');
  };

  return useChange({
    async send(by, { eventId, done, isAnswer }: Tick) {
      if (isAnswer) await checkUnanswered(by, eventId);
      return api.updateEvent(by.token, by.familyId, eventId, { done });
    },
    look: async ({ token, familyId }, { eventId, done }) => {
      const task = await api.getEvent(token, familyId, eventId);
      return hasCounted(task, done, role) ? task : null;
    },
    idOf: ({ eventId }) => eventId,
    ifGone: () => null,
    apply: (task: CalendarEntry, { done }) =>
      optimisticDone(task, done, role, new Date().toISOString()),
    after: useShowOnOpenedCard(),
    refresh: kindsChangedBy('tick'),
    unsaved: (_tick, task) => tickUnsaved(task?.title),
  });
}

type TaskEdit = {
  eventId: string;
  patch: EventPatch;
  /** What its people and description were before this edit. Not needed for a new task. */
  over?: Pick<CalendarEntry, 'participantIds'> & { description: TypedText['over'] };
};

/** Merges the chosen people with what others have changed meanwhile. */
function withPeopleNow({ patch, over }: TaskEdit, stored: CalendarEntry | undefined): EventPatch {
  const { participantIds: chosen } = patch;
  if (!chosen || !over || !stored) return patch;
  const participantIds = peopleNow({ chosen, over: over.participantIds }, stored.participantIds);
  return { ...patch, participantIds };
}

/** The patch as it will be saved, judging by the cached task. */
function patchOn(task: CalendarEntry, edit: TaskEdit): EventPatch {
  const patch = withPeopleNow(edit, task);
  if (!edit.over || patch.description === undefined) return patch;
  const typed = { text: patch.description ?? '', over: edit.over.description };
  return { ...patch, description: withOthersLines(typed, task.description ?? '') || null };
}

export function useUpdateTask() {
  return useChange({
    async send(by, edit: TaskEdit) {
      const { eventId, patch, over } = edit;
      const update = (changes: EventPatch) =>
        api.updateEvent(by.token, by.familyId, eventId, changes);
      const isShared = patch.participantIds || patch.description !== undefined;
      if (!over || !isShared) return update(patch);

      return mergeAgain(async () => {
        const stored = await lookUp(TASKS, by, eventId);
        const note = { over: over.description, stored: stored?.description };
        return saveWithNote(withPeopleNow(edit, stored), note, update);
      });
    },
    async look({ token, familyId }, edit) {
      const task = await api.getEvent(token, familyId, edit.eventId);
      return holds(task, patchOn(task, edit)) ? task : null;
    },
    idOf: ({ eventId }) => eventId,
    // Typed text must not be lost without a message.
    ifGone: ({ patch }) => (patch.title || patch.description ? undefined : null),
    apply: (task: CalendarEntry, edit) =>
      applyTaskPatch(task, patchOn(task, edit), new Date().toISOString()),
    // The sheet saves its text while the card opens, whose own fetch may be faster than this.
    after: useShowOnOpenedCard(),
    refresh: kindsChangedBy('record'),
    unsaved: ({ patch }) => {
      if ('description' in patch) return 'Заметка не сохранилась';
      return 'title' in patch ? 'Название не сохранилось' : 'Изменение не сохранилось';
    },
  });
}

/** Moves a task such as «Купить лампочки» to the shopping list. */
export const useMoveTaskToPurchases = () =>
  useChange({
    send: ({ token, familyId }, eventId: string) =>
      api.moveTaskToPurchases(token, familyId, eventId),
    idOf: (eventId) => eventId,
    after: (_moved, _eventId, ticket) =>
      reportProductAction({ event: 'record_created', kind: 'purchase' }, ticket),
    refresh: kindsChangedBy('record'),
    unsaved: 'Задача не перенеслась в покупки',
  });

export function useCreateTaskFromNote() {
  const client = useQueryClient();
  return useChange({
    send: ({ token, familyId }, record: CreateEventRequest) =>
      api.createEvent(token, familyId, record),
    once: {
      ...TASKS,
      // The note's reminder may have the same title, but it has a time.
      tracesOf: (tasks, { title, startsAt }) =>
        tasks.filter((task) => task.title === title && !task.startsAt === !startsAt),
    },
    after(_created, record, ticket) {
      reportRecordCreated(record, ticket);
      // Only after success: the note may have become the task, and would take its form with it.
      void refreshKinds(client, [NOTES_KEY]);
    },
    refresh: [TASKS_KEY, CALENDAR_EVENTS_KEY],
    unsaved: 'Задача не создана',
  });
}

type Chore = { requestKey: string; childId: string; title: string; stars: number };

/** An adult gives a child one of the suggested chores. */
export const useGiveChore = () =>
  useChange({
    send: ({ token, familyId }, { requestKey, childId, title, stars }: Chore) =>
      api.createEvent(token, familyId, {
        requestKey,
        recordType: 'TASK',
        title,
        startsAt: null,
        participantIds: [childId],
        visibility: 'FAMILY',
        rewardStars: stars,
        needsCheck: true,
      }),
    once: {
      ...TASKS,
      tracesOf: (tasks, { childId, title }) =>
        tasks.filter((task) => task.title === title && task.participantIds.includes(childId)),
    },
    after: (_created, { requestKey }, ticket) =>
      reportRecordCreated({ requestKey, recordType: 'TASK' }, ticket),
    refresh: [TASKS_KEY, CALENDAR_EVENTS_KEY, REWARDS_KEY],
    unsaved: 'Задание не сохранилось',
  });
