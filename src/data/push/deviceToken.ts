import { secureStorage } from '@/design/platform/secureStorage';

const TOKEN = 'tamiro.push-device-token';
const MEMBER = 'tamiro.push-member';

// Stored while this phone gets the member's notifications. Needed to unregister it when they are
// turned off or somebody else signs in.
export const storedNativePushToken = () => secureStorage.getItem(TOKEN);

/** The member who has turned on notifications here. Stays stored while Android forbids them. */
export const storedPushMember = () => secureStorage.getItem(MEMBER);

export const rememberPushMember = (memberId: string) => secureStorage.setItem(MEMBER, memberId);

export async function rememberNativePushToken(token: string, memberId: string) {
  await rememberPushMember(memberId);
  await secureStorage.setItem(TOKEN, token);
}

export const clearStoredNativePushToken = () => secureStorage.deleteItem(TOKEN).catch(() => {});

/** Notifications are turned off on this phone. */
export async function forgetNativePush() {
  await clearStoredNativePushToken();
  await secureStorage.deleteItem(MEMBER).catch(() => {});
}
