import { router } from 'expo-router';
import { REMINDER_PUSH_LATER_ACTION } from '@/contracts/constants';
import { trackUsage } from '@/data/analytics/usage';
import type { NotificationTap } from '@/data/platform/notifications';
import { TAB_NAMES } from '../tabs/tabs';
import { notificationDeliveryId, notificationUrl } from './pushPayload';

type Circumstances = {
  /** The app is still on its start page, which shows nothing and only leads on. */
  isStarting: boolean;
  putOff: (deliveryId: string) => void;
};

/** Does what a tap on a notification asks for. */
export function routeTap({ button, data }: NotificationTap, { isStarting, putOff }: Circumstances) {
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
  // Beneath a tab the start page would open Today anew before «Назад» leaves the app.
  if (isStarting && isTab(place)) router.replace(place);
  // Tabs that lie beneath come to the top: a second set would ask and animate everything twice.
  else router.navigate(place, { dangerouslySingular: true });
}

const isTab = (place: string) => TAB_NAMES.some((name) => place.split('?')[0] === `/${name}`);
