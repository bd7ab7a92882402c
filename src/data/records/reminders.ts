import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import type {
  AppReminder,
  AppReminderActionRequest,
  AppRemindersResponse,
} from '@/contracts/appReminders';
import { api } from '../api';
import { isMissingError } from '../api/errors';
import { refreshKinds } from '../cache/familyData';
import { APP_REMINDERS_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { useAskingScreen } from '../cache/onScreen';
import { reportShown } from '../chat/reportShown';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';

/** What the member is being reminded of right now. */
export function useAppReminders() {
  const { memberId } = useMe();
  return useQuery({
    queryKey: [APP_REMINDERS_KEY, memberId],
    queryFn: async () => api.reminders(await requireToken()),
    enabled: memberId !== '',
    meta: useAskingScreen(),
  });
}

type ReminderAnswer = { deliveryId: string; action: AppReminderActionRequest['action'] };

/** «Понятно», «Позже», «Сделано» */
export function useReminderAction() {
  const client = useQueryClient();
  const { memberId } = useMe();

  const takeOut = ({ deliveryId, action }: ReminderAnswer) =>
    client.setQueryData<AppRemindersResponse>([APP_REMINDERS_KEY, memberId], (list) => {
      const answered = list?.reminders.find(({ id }) => id === deliveryId);
      // What is done needs none of its other reminders either.
      const isSettled = ({ id, eventId }: AppReminder) =>
        id === deliveryId || (action === 'done' && eventId === answered?.eventId);
      return list && { reminders: list.reminders.filter((one) => !isSettled(one)) };
    });

  return useMutation({
    mutationFn: async ({ deliveryId, action }: ReminderAnswer) =>
      api.reminderAction(await requireToken(), deliveryId, { action }),
    onSuccess: (_answer, answer) => {
      // Until the list has been fetched anew, a second tap would answer again.
      takeOut(answer);
      void refreshKinds(
        client,
        answer.action === 'done' ? kindsChangedBy('tick') : [APP_REMINDERS_KEY],
      );
    },
    onError: (error) => {
      if (isMissingError(error)) void refreshKinds(client, [APP_REMINDERS_KEY]);
    },
  });
}

export const markRemindersShownBestEffort = (deliveryIds: readonly string[]) =>
  reportShown(deliveryIds, api.remindersMarkShown, 'Не удалось отметить показ напоминаний:');
