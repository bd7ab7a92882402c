import Constants from 'expo-constants';
import * as Notifications from 'expo-notifications';

/** What the phone knows about notifications for this app. */
export const pushDevice = {
  /** Only a build with its push keys in place can receive any. */
  isConfigured: () => Constants.expoConfig?.extra?.androidPushConfigured === true,

  permission: async () => readPermission(await Notifications.getPermissionsAsync()),
  askPermission: async () => readPermission(await Notifications.requestPermissionsAsync()),

  /** Android shows a notification only in a channel, and lets people tune each by its name. */
  prepareChannel: async () => {
    await Notifications.setNotificationChannelAsync('reminders', {
      name: 'Напоминания',
      importance: Notifications.AndroidImportance.HIGH,
      sound: 'default',
    });
  },

  /** The address under which the service reaches this phone. */
  token: async (): Promise<unknown> => (await Notifications.getDevicePushTokenAsync()).data,
};

type Answer = { granted: boolean; canAskAgain?: boolean };

const readPermission = ({ granted, canAskAgain }: Answer) => ({
  granted,
  canAskAgain: canAskAgain !== false,
});
