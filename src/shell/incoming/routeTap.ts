import { router } from 'expo-router';
import { REMINDER_PUSH_LATER_ACTION } from '@/contracts/constants';
import { trackUsage } from '@/data/analytics/usage';
import type { NotificationTap } from '@/data/platform/notifications';
import { notificationDeliveryId, notificationUrl } from './pushPayload';

/** The tap that started the app is reported twice: as an event and as the latest one. */
let handledId: string | null = null;

/** Does what a tap on a notification asks for, once. */
export function routeTap(
  { id, button, data }: NotificationTap,
  snooze: (deliveryId: string) => void,
) {
  if (id === handledId) return;
  handledId = id;

  const url = notificationUrl(data);
  const deliveryId = notificationDeliveryId(data);
  const isLater = button === REMINDER_PUSH_LATER_ACTION;
  if (isLater && deliveryId) snooze(deliveryId);

  trackUsage('push_opened', {
    kind: isLater ? 'later' : 'open',
    ...(url && { screen: /^\/?([a-z-]+)/.exec(url)?.[1] ?? 'index' }),
  });
  if (!url) return;
  // «Позже» opens the app as well. Tabs that lie beneath come to the top: a second set of them
  // would ask and animate everything twice, and the start page would open one.
  router.navigate(url === '/' ? '/today' : url, { dangerouslySingular: true });
}
