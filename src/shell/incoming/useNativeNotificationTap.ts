import { useEffect, useEffectEvent } from 'react';
import { reportError } from '@/data/errors/reporting';
import { type NotificationTap, notifications } from '@/data/platform/notifications';
import { useReminderAction } from '@/data/records/reminders';
import { haptics } from '@/ui/primitives/haptics';
import { showAlert } from '@/ui/showAlert';
import { routeTap } from './routeTap';

/** Follows taps on notifications, the one that started the app included. */
export function useNativeNotificationTap(isSignedIn: boolean) {
  const { mutateAsync: act } = useReminderAction();

  const snooze = (deliveryId: string) => {
    act({ deliveryId, action: 'later' }).then(haptics.success, (error) => {
      reportError(error, 'notification-later');
      haptics.warning();
      showAlert('Не получилось отложить', 'Напоминание осталось на «Сегодня» — отложи его там.');
    });
  };
  const follow = useEffectEvent((tap: NotificationTap) => {
    const putOff = (deliveryId: string) => {
      notifications.dismiss(tap.id);
      snooze(deliveryId);
    };
    routeTap(tap, putOff);
  });

  useEffect(() => {
    if (isSignedIn) return notifications.onTap((tap) => follow(tap));
  }, [isSignedIn]);
}
