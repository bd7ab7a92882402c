import Constants from 'expo-constants';
import * as Notifications from 'expo-notifications';

/** What the phone knows about notifications for this app. */
export const pushDevice = {
  /** Only builds with push keys can receive notifications. */
  isConfigured: () => Constants.expoConfig?.extra?.androidPushConfigured === true,

  permission: async () => readPermission(await Notifications.getPermissionsAsync()),
  askPermission: async () => readPermission(await Notifications.requestPermissionsAsync()),

  /** Android requires a channel, whose name people see in the phone's settings. */
  prepareChannel: async () => {
    await Notifications.setNotificationChannelAsync('reminders', {
      name: 'Напоминания',
      importance: Notifications.AndroidImportance.HIGH,
      sound: 'default',
    });
  },

  /** The push token, by which the service reaches this phone. */
  token: async (): Promise<unknown> => (await Notifications.getDevicePushTokenAsync()).data,
};

type Answer = { granted: boolean; canAskAgain?: boolean };

const readPermission = ({ granted, canAskAgain }: Answer) => ({
  granted,
  canAskAgain: canAskAgain !== false,
});
