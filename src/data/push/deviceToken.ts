import { secureStorage } from '@/design/platform/secureStorage';

const KEY = 'tamiro.push-device-token';

// Present while this phone gets the member's notifications. It names what has to be taken off
// the service's list when they are turned off or the phone changes hands.
export const storedNativePushToken = () => secureStorage.getItem(KEY);
export const rememberNativePushToken = (token: string) => secureStorage.setItem(KEY, token);
export const clearStoredNativePushToken = () => secureStorage.deleteItem(KEY).catch(() => {});
