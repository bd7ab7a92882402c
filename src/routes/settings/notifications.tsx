/*
 * Shows the notification settings at `/settings/notifications`, without any parameters.
 */
import { NotificationsScreen } from '@/features/settings/notifications/NotificationsScreen';

export default function NotificationsRoute() {
  return <NotificationsScreen />;
}
