import { useQuery, useQueryClient } from '@tanstack/react-query';
import type {
  AppReminder,
  AppReminderActionRequest,
  AppRemindersResponse,
} from '@/contracts/appReminders';
import { api } from '../api';
import { requireToken } from '../api/tokenStore';
import { refreshKinds } from '../cache/familyData';
import { APP_REMINDERS_KEY } from '../cache/keys';
import { kindsChangedBy, queryKeyOf } from '../cache/kinds';
import { useAskingScreen } from '../cache/onScreen';
import { reportShown } from '../chat/reportShown';
import { useMe } from '../session/useMe';
import { useChange } from '../sync/useChange';

/** What the member is being reminded of right now. */
export function useAppReminders() {
  const me = useMe();
  return useQuery({
    queryKey: queryKeyOf(APP_REMINDERS_KEY, me),
    queryFn: async () => api.reminders(await requireToken()),
    enabled: me.memberId !== '',
    meta: useAskingScreen(),
  });
}

type ReminderAnswer = { deliveryId: string; action: AppReminderActionRequest['action'] };

/** «Понятно», «Позже», «Сделано» */
export function useReminderAction() {
  const client = useQueryClient();
  const me = useMe();

  const takeOut = ({ deliveryId, action }: ReminderAnswer) =>
    client.setQueryData<AppRemindersResponse>(queryKeyOf(APP_REMINDERS_KEY, me), (list) => {
      const answered = list?.reminders.find(({ id }) => id === deliveryId);
      // What is done needs none of its other reminders either.
      const isSettled = ({ id, eventId }: AppReminder) =>
        id === deliveryId || (action === 'done' && eventId === answered?.eventId);
      return list && { reminders: list.reminders.filter((one) => !isSettled(one)) };
    });

  return useChange({
    send: ({ token }, { deliveryId, action }: ReminderAnswer) =>
      api.reminderAction(token, deliveryId, { action }),
    after: (_answer, answer) => {
      // Until the list has been fetched anew, a second tap would answer again.
      takeOut(answer);
      if (answer.action === 'done') void refreshKinds(client, kindsChangedBy('tick'));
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
