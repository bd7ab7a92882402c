import { provide } from './nativeModule';
import { askPermission, permission, phone } from './phone';

/** What the service sends. Two with the same tag are one notification to Android. */
export type Push = { tag: string; url?: string; deliveryId?: string };

const TAP = 'expo.modules.notifications.actions.DEFAULT';
const done = async () => null;

/** The phone's push token. A request for it also emits it to all listeners. */
let pushToken = 'token-of-this-phone';

const tokens = provide('ExpoPushTokenManager', {
  getDevicePushTokenAsync: async () => {
    setTimeout(() => tokens.emit('onDevicePushToken', { devicePushToken: pushToken }), 0);
    return pushToken;
  },
  unregisterForNotificationsAsync: done,
});

const PRESSED = 'onDidReceiveNotificationResponse';

/** The latest press, until the app clears it. An app that isn't running yet finds it here. */
let latest: object | null = null;
let told: object | null = null;

const emitter = provide('ExpoNotificationsEmitter', {
  getLastNotificationResponse: () => latest,
  clearLastNotificationResponse: () => {
    latest = null;
  },
});

provide('ExpoNotificationPresenter', {
  dismissNotificationAsync: async (id: string) => phone.does('dismiss', id),
});
provide('ExpoNotificationPermissionsModule', {
  getPermissionsAsync: async () => permission('notifications'),
  requestPermissionsAsync: () => askPermission('notifications'),
});
provide('ExpoNotificationChannelManager', { setNotificationChannelAsync: done });
provide('ExpoNotificationCategoriesModule', { setNotificationCategoryAsync: done });
provide('ExpoNotificationsHandlerModule', { handleNotificationAsync: done });
for (const name of [
  'ExpoNotificationChannelGroupManager',
  'ExpoNotificationScheduler',
  'ExpoBadgeModule',
  'ExpoBackgroundNotificationTasksModule',
  'ExpoTopicSubscriptionModule',
]) {
  provide(name, {});
}
provide('NotificationsServerRegistrationModule', { getRegistrationInfoAsync: done });

export const notifications = {
  /** A press on a notification, or on its button `actionIdentifier`. Doesn't start the app. */
  press({ tag, ...data }: Push, actionIdentifier = TAP) {
    const request = { identifier: tag, content: { data }, trigger: { type: 'push' } };
    latest = { actionIdentifier, notification: { date: Date.now(), request } };
    told = latest;
    emitter.emit(PRESSED, told);
  },
  /** The press that starts the app may be emitted as an event, too, if somebody listens by then. */
  tellAgain: () => emitter.emit(PRESSED, told),

  /** Google changes the phone's token now and then. */
  changeToken(token: string) {
    pushToken = token;
    tokens.emit('onDevicePushToken', { devicePushToken: token });
  },

  reset() {
    pushToken = 'token-of-this-phone';
    latest = null;
  },
};
