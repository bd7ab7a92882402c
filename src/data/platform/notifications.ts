import * as Notifications from 'expo-notifications';

/** A tap on a notification, or on one of its buttons. */
export type NotificationTap = { id: string; button: string; data: unknown };

export const notifications = {
  /** Shows reminders while the app is open, too, with sound. */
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

  /** The tap that the next listener will get. At startup it is the one that opened the app. */
  untaken(): NotificationTap | null {
    const response = Notifications.getLastNotificationResponse();
    return response && tapOf(response);
  },

  /** Drops a tap on this button that no listener has taken yet. */
  forget(button: string) {
    if (notifications.untaken()?.button === button) Notifications.clearLastNotificationResponse();
  },

  /**
   * Calls back once for each tap, including the one that started the app. The phone may report a
   * tap twice, as an event and as the last response. So a tap is always taken from the last
   * response, which is then cleared: the second time nothing is left.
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

  /** Android removes a notification after a tap on it, but not after a tap on its button. */
  dismiss: (id: string) => {
    Notifications.dismissNotificationAsync(id).catch(() => {});
  },

  /** The phone's push token changes now and then. */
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
