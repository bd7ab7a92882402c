/*
 * Sets up notifications in the foreground and the «Позже» button of reminders. If adding the
 * button fails, the error is reported and not thrown.
 */
import { REMINDER_PUSH_CATEGORY, REMINDER_PUSH_LATER_ACTION } from '@/contracts/constants';
import { reportError } from '@/data/errors/reporting';
import { notifications } from '@/data/platform/notifications';

export function configureNativeNotifications() {
  notifications.showInForeground();
  notifications
    .addButton(REMINDER_PUSH_CATEGORY, { identifier: REMINDER_PUSH_LATER_ACTION, title: 'Позже' })
    .catch((error) => reportError(error, 'notification-category'));
}
