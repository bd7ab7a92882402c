import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import type { AppReminderActionRequest } from '@/contracts/appReminders';
import { api } from '../api';
import { refreshKinds } from '../cache/familyData';
import {
  APP_REMINDERS_KEY,
  CALENDAR_ENTRY_KEY,
  CALENDAR_EVENTS_KEY,
  DEEDS_TASKS_KEY,
} from '../cache/keys';
import { reportShown } from '../chat/reportShown';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';
import { useSessionDropOn401 } from '../session/useSessionDropOn401';

const POLL_MS = 15_000;

/** What the member is being reminded of right now. */
export function useAppReminders(enabled: boolean) {
  const { memberId } = useMe();
  const reminders = useQuery({
    queryKey: [APP_REMINDERS_KEY, memberId],
    queryFn: async () => api.reminders(await requireToken()),
    enabled: enabled && memberId !== '',
    refetchInterval: POLL_MS,
  });
  useSessionDropOn401(reminders.error);
  return reminders;
}

type ReminderAnswer = { deliveryId: string; action: AppReminderActionRequest['action'] };

/** «Понятно», «Позже», «Сделано» */
export function useReminderAction() {
  const client = useQueryClient();
  return useMutation({
    mutationFn: async ({ deliveryId, action }: ReminderAnswer) =>
      api.reminderAction(await requireToken(), deliveryId, { action }),
    onSuccess: (_answer, { action }) => {
      const touched = [DEEDS_TASKS_KEY, CALENDAR_EVENTS_KEY, CALENDAR_ENTRY_KEY];
      void refreshKinds(client, [APP_REMINDERS_KEY, ...(action === 'done' ? touched : [])]);
    },
  });
}

export const markRemindersShownBestEffort = (deliveryIds: readonly string[]) =>
  reportShown(deliveryIds, api.remindersMarkShown, 'Не удалось отметить показ напоминаний:');
