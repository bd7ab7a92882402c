import type { AppReminder, AppReminderActionRequest } from '@/contracts/appReminders';
import { CHECK_CONNECTION, isTransportError } from '@/data/api/errors';
import { isFirstAttempt } from '@/data/cache/isFirstAttempt';
import { APP_REMINDERS_KEY } from '@/data/cache/keys';
import { useOnFetched } from '@/data/cache/useOnFetched';
import { useAppReminders, useReminderAction } from '@/data/records/reminders';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { useAttempt } from '@/ui/useAttempt';
import { type SnoozedReminder, snoozedUntil } from './snoozeOutdated';
import { useSnoozeNote } from './useSnoozeNote';

export type ReminderInbox = {
  /** The reminders that are due. */
  reminders: readonly AppReminder[];
  /** Whether the first fetch is still running. */
  isAsking: boolean;
  /** The reminder whose answer is being sent. */
  pendingId: string | null;
  snoozed: SnoozedReminder | null;
  /** Why the last answer failed, as long as its reminder is still listed. */
  error: Error | null;
  act: (reminder: AppReminder, action: AppReminderActionRequest['action']) => Promise<void>;
};

const NONE: AppReminder[] = [];

/** The due reminders, and the member's answers to them. Each screen has its own. */
export function useReminderInbox(): ReminderInbox {
  const inbox = useAppReminders();
  const reminders = inbox.data?.reminders ?? NONE;
  const { mutateAsync, isPending, variables, error, reset } = useReminderAction();
  const { fail } = useAttempt(CHECK_CONNECTION);
  const isStillListed = reminders.some(({ id }) => id === variables?.deliveryId);
  const { note, setNote } = useSnoozeNote(reminders);
  const timeZone = useZoneHere();

  // A successful fetch removes the error «Нет связи».
  useOnFetched(APP_REMINDERS_KEY, null, () => {
    if (isTransportError(error)) reset();
  });

  const act: ReminderInbox['act'] = (reminder, action) =>
    mutateAsync({ deliveryId: reminder.id, action }).then(
      ({ result, nextSendAt }) => {
        if (action !== 'later' || result !== 'snoozed' || !nextSendAt) return;
        setNote(snoozedUntil(reminder, nextSendAt, timeZone));
      },
      // `error` shows it on this screen. On another tab it becomes a toast.
      (failure) => fail(failure),
    );

  return {
    reminders,
    isAsking: isFirstAttempt(inbox),
    pendingId: isPending ? variables.deliveryId : null,
    snoozed: note,
    error: isStillListed ? error : null,
    act,
  };
}
