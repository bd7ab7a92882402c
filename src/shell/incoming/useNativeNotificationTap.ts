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
  const follow = useEffectEvent((tap: NotificationTap) => routeTap(tap, snooze));

  useEffect(() => {
    if (!isSignedIn) return;
    let isOver = false;
    const stop = notifications.onTap((tap) => follow(tap));

    notifications
      .latestTap()
      .then((tap) => {
        if (!tap || isOver) return;
        follow(tap);
        notifications.forgetLatestTap();
      })
      .catch(() => {});

    return () => {
      isOver = true;
      stop();
    };
  }, [isSignedIn]);
}
