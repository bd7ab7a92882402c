import { router } from 'expo-router';
import { REMINDER_PUSH_LATER_ACTION } from '@/contracts/constants';
import { trackUsage } from '@/data/analytics/usage';
import type { NotificationTap } from '@/data/platform/notifications';
import { notificationDeliveryId, notificationUrl } from './pushPayload';

/** Does what a tap on a notification asks for. */
export function routeTap({ button, data }: NotificationTap, putOff: (deliveryId: string) => void) {
  const url = notificationUrl(data);
  const deliveryId = notificationDeliveryId(data);
  const isLater = button === REMINDER_PUSH_LATER_ACTION;
  if (isLater && deliveryId) putOff(deliveryId);

  trackUsage('push_opened', {
    kind: isLater ? 'later' : 'open',
    ...(url && { screen: /^\/?([a-z-]+)/.exec(url)?.[1] ?? 'index' }),
  });
  if (!url) return;
  // «Позже» opens the app as well.
  const place = url === '/' ? '/today' : url;
  // Tabs that lie beneath come to the top: a second set would ask and animate everything twice.
  router.navigate(place, { dangerouslySingular: true });
}
