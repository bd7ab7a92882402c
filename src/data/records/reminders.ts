import { useQuery, useQueryClient } from '@tanstack/react-query';
import type {
  AppReminder,
  AppReminderActionRequest,
  AppReminderActionResponse,
  AppRemindersResponse,
} from '@/contracts/appReminders';
import { api } from '../api';
import { isMissingError } from '../api/errors';
import { requireToken } from '../api/tokenStore';
import { refreshKinds } from '../cache/familyData';
import { APP_REMINDERS_KEY } from '../cache/keys';
import { kindsChangedBy, queryKeyOf } from '../cache/kinds';
import { useCurrentScreen } from '../cache/onScreen';
import { sendAndLook } from '../cache/sendOnce';
import { reportShown } from '../chat/reportShown';
import { useMe } from '../session/useMe';
import { useChange } from '../sync/useChange';

/** The reminders that are due for the member right now. */
export function useAppReminders() {
  const me = useMe();
  return useQuery({
    queryKey: queryKeyOf(APP_REMINDERS_KEY, me),
    queryFn: async () => api.reminders(await requireToken()),
    enabled: me.memberId !== '',
    meta: useCurrentScreen(),
  });
}

type Action = AppReminderActionRequest['action'];
type ReminderAnswer = { deliveryId: string; action: Action };

/** An older list is refetched first: a notification may be tapped long after the last fetch. */
const STILL_DUE_MS = 60_000;

const SETTLED: AppReminderActionResponse = { result: 'acknowledged' };

/** Answers a reminder. If it no longer exists or is no longer due, that counts as success. */
const settle = (token: string, deliveryId: string, action: Action) =>
  sendAndLook(
    () => api.reminderAction(token, deliveryId, { action }),
    async () => {
      const { reminders } = await api.reminders(token);
      return reminders.some(({ id }) => id === deliveryId) ? null : SETTLED;
    },
  ).catch((error) => {
    if (isMissingError(error)) return SETTLED;
    throw error;
  });

/** The reminder, and all others that are due for the same record. */
function dueWith(deliveryId: string, reminders: readonly AppReminder[]) {
  const record = reminders.find(({ id }) => id === deliveryId)?.eventId;
  return reminders.filter(({ eventId }) => eventId === record);
}

/** Sends «Понятно», «Позже» or «Сделано». One answer settles all due reminders of a record. */
export function useReminderAction() {
  const client = useQueryClient();
  const me = useMe();
  const queryKey = queryKeyOf(APP_REMINDERS_KEY, me);

  const takeOut = (deliveryId: string) =>
    client.setQueryData<AppRemindersResponse>(queryKey, (list) => {
      const settled = list && dueWith(deliveryId, list.reminders);
      return list && { reminders: list.reminders.filter((one) => !settled?.includes(one)) };
    });

  return useChange({
    send: async ({ token }, { deliveryId, action }: ReminderAnswer) => {
      // After «Сделано» the record's other reminders are no longer due.
      if (action !== 'done') {
        const { reminders } = await client.fetchQuery({
          queryKey,
          queryFn: () => api.reminders(token),
          staleTime: STILL_DUE_MS,
          retry: false,
        });
        const others = dueWith(deliveryId, reminders).filter(({ id }) => id !== deliveryId);
        // The answered reminder comes last: if anything fails, it is still there for a retry.
        await Promise.all(others.map(({ id }) => settle(token, id, 'ack')));
      }
      return settle(token, deliveryId, action);
    },
    after: (_answer, { deliveryId, action }) => {
      // During the refetch a second tap would send the answer again.
      takeOut(deliveryId);
      if (action === 'done') void refreshKinds(client, kindsChangedBy('tick'));
    },
    refresh: [APP_REMINDERS_KEY],
    unsaved: ({ action }) =>
      action === 'later' ? 'Напоминание не отложилось' : 'Ответ на напоминание не отправился',
  });
}

export const markRemindersShownBestEffort = (reminders: readonly AppReminder[]) =>
  reportShown(
    reminders.map(({ id }) => id),
    api.remindersMarkShown,
    'Не удалось отметить показ напоминаний:',
  );
