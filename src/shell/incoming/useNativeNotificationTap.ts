/*
 * Listens for notification taps while somebody is signed in and passes each to `routeTap`, with a
 * callback for putting a reminder off. The callback handles its own failures, so nothing has to
 * await it.
 */
import { useEffect, useEffectEvent } from 'react';
import { reportError } from '@/data/errors/reporting';
import { type NotificationTap, notifications } from '@/data/platform/notifications';
import { useReminderAction } from '@/data/records/reminders';
import { haptics } from '@/ui/primitives/haptics';
import { showAlert } from '@/ui/showAlert';
import { routeTap } from './routeTap';

/** Handles taps on notifications, including the one that started the app. */
export function useNativeNotificationTap(isSignedIn: boolean) {
  const { mutateAsync: act } = useReminderAction();

  const putOff = async (deliveryId: string, notificationId: string) => {
    try {
      await act({ deliveryId, action: 'later' });
      // Only now: if the request fails, nothing else would show the reminder.
      notifications.dismiss(notificationId);
      haptics.success();
    } catch (error) {
      reportError(error, 'notification-later');
      haptics.warning();
      showAlert('Не получилось отложить', 'Уведомление осталось — нажми в нём «Позже» ещё раз.');
    }
  };
  // As an effect event it uses the latest `act`, and the effect needn't subscribe again when that
  // changes.
  const follow = useEffectEvent((tap: NotificationTap) =>
    routeTap(tap, (deliveryId) => void putOff(deliveryId, tap.id)),
  );

  useEffect(() => {
    // What `onTap` returns serves as the effect's cleanup, which runs on sign-out and on unmount.
    if (isSignedIn) return notifications.onTap((tap) => follow(tap));
  }, [isSignedIn]);
}
