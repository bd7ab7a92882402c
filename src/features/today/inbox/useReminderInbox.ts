import type { AppReminder, AppReminderActionRequest } from '@/contracts/appReminders';
import { CHECK_CONNECTION, isTransportError } from '@/data/api/errors';
import { isFirstAsked } from '@/data/cache/isFirstAsked';
import { APP_REMINDERS_KEY } from '@/data/cache/keys';
import { useOnFetched } from '@/data/cache/useOnFetched';
import { useAppReminders, useReminderAction } from '@/data/records/reminders';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { useAttempt } from '@/ui/useAttempt';
import { type SnoozedReminder, snoozedUntil } from './snoozeOutdated';
import { useSnoozeNote } from './useSnoozeNote';

export type ReminderInbox = {
  /** What has come due. */
  reminders: readonly AppReminder[];
  /** Nobody knows yet whether there are any. */
  isAsking: boolean;
  /** The delivery whose answer is on its way. */
  pendingId: string | null;
  snoozed: SnoozedReminder | null;
  /** Why the last answer didn't arrive, for as long as its reminder waits for one. */
  error: Error | null;
  act: (reminder: AppReminder, action: AppReminderActionRequest['action']) => Promise<void>;
};

const NONE: AppReminder[] = [];

/** The reminders that have come due, and what the member answers. For one screen. */
export function useReminderInbox(): ReminderInbox {
  const inbox = useAppReminders();
  const reminders = inbox.data?.reminders ?? NONE;
  const { mutateAsync, isPending, variables, error, reset } = useReminderAction();
  const { fail } = useAttempt(CHECK_CONNECTION);
  const isStillListed = reminders.some(({ id }) => id === variables?.deliveryId);
  const { note, setNote } = useSnoozeNote(reminders);
  const timeZone = useZoneHere();

  // «Нет связи» is untrue as soon as there is one.
  useOnFetched(APP_REMINDERS_KEY, null, () => {
    if (isTransportError(error)) reset();
  });

  const act: ReminderInbox['act'] = (reminder, action) =>
    mutateAsync({ deliveryId: reminder.id, action }).then(
      ({ result, nextSendAt }) => {
        if (action !== 'later' || result !== 'snoozed' || !nextSendAt) return;
        setNote(snoozedUntil(reminder, nextSendAt, timeZone));
      },
      // `error` tells it, unless they have turned to another tab.
      (failure) => fail(failure),
    );

  return {
    reminders,
    isAsking: isFirstAsked(inbox),
    pendingId: isPending ? variables.deliveryId : null,
    snoozed: note,
    error: isStillListed ? error : null,
    act,
  };
}
