import { router } from 'expo-router';
import { REMINDER_PUSH_LATER_ACTION } from '@/contracts/constants';
import { trackUsage } from '@/data/analytics/usage';
import type { NotificationTap } from '@/data/platform/notifications';
import { awaitPage, readAwaitedPage } from '@/ui/spoken/pageStart';
import { notificationDeliveryId, notificationUrl } from './pushPayload';

/** Handles a tap on a notification or on its «Позже». */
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
  // «Позже» opens the app, too.
  const place = url === '/' ? '/today' : url;
  awaitPage();
  readAwaitedPage();
  // Returns to tabs that are already mounted: second ones would repeat all requests and animations.
  router.navigate(place, { dangerouslySingular: true });
}
