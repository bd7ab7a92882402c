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

  onTap(listener: (tap: NotificationTap) => void): () => void {
    const subscription = Notifications.addNotificationResponseReceivedListener((response) =>
      listener(tapOf(response)),
    );
    return () => subscription.remove();
  },

  /** The latest tap, which may have started the app. Null when there was none. */
  async latestTap(): Promise<NotificationTap | null> {
    const response = Notifications.getLastNotificationResponse();
    return response && tapOf(response);
  },
  forgetLatestTap: () => Notifications.clearLastNotificationResponse(),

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
