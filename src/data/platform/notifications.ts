import * as Notifications from 'expo-notifications';

/** A press on a notification, or on one of its buttons. */
export type NotificationTap = { id: string; button: string; data: unknown };

export const notifications = {
  /** A reminder is shown and heard while the app is open, too. */
  showInForeground() {
    Notifications.setNotificationHandler({
      handleNotification: async () => ({
        shouldShowBanner: true,
        shouldShowList: true,
        shouldPlaySound: true,
        shouldSetBadge: false,
      }),
    });
  },

  /** Gives every notification of this kind a button that also opens the app. */
  addButton: async (kind: string, button: { identifier: string; title: string }) => {
    const options = { opensAppToForeground: true };
    await Notifications.setNotificationCategoryAsync(kind, [
      { identifier: button.identifier, buttonTitle: button.title, options },
    ]);
  },

  /** The tap that the next listener will hear of: at a start, the one that brought it about. */
  untaken(): NotificationTap | null {
    const response = Notifications.getLastNotificationResponse();
    return response && tapOf(response);
  },

  /** Nobody will hear of a tap on this button that no listener has taken. */
  forget(button: string) {
    if (notifications.untaken()?.button === button) Notifications.clearLastNotificationResponse();
  },

  /**
   * Calls back once for each tap, the one that started the app included. The phone may tell a tap
   * twice, as an event and as the latest one. It keeps the latest until somebody clears it: there
   * each tap is taken from, and the second time nothing is left of it.
   */
  onTap(listener: (tap: NotificationTap) => void): () => void {
    const take = () => {
      const response = Notifications.getLastNotificationResponse();
      if (!response) return;
      Notifications.clearLastNotificationResponse();
      listener(tapOf(response));
    };
    const subscription = Notifications.addNotificationResponseReceivedListener(take);
    take();
    return () => subscription.remove();
  },

  /** Android takes a notification away when it is tapped, but not for a tap on its button. */
  dismiss: (id: string) => {
    Notifications.dismissNotificationAsync(id).catch(() => {});
  },

  /** The phone changes its push token now and then. */
  onNewToken(listener: (token: string) => void): () => void {
    const subscription = Notifications.addPushTokenListener(({ data }) => listener(String(data)));
    return () => subscription.remove();
  },
};

const tapOf = ({
  actionIdentifier,
  notification: { request },
}: Notifications.NotificationResponse): NotificationTap => ({
  id: request.identifier,
  button: actionIdentifier,
  data: request.content.data,
});
