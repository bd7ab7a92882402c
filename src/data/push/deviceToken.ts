import { secureStorage } from '@/design/platform/secureStorage';

const TOKEN = 'tamiro.push-device-token';
const MEMBER = 'tamiro.push-member';

// Present while this phone gets the member's notifications. It names what has to be taken off
// the service's list when they are turned off or the phone changes hands.
export const storedNativePushToken = () => secureStorage.getItem(TOKEN);

/** Who has turned notifications on here. They stay wanted while Android forbids them. */
export const storedPushMember = () => secureStorage.getItem(MEMBER);

export const rememberPushMember = (memberId: string) => secureStorage.setItem(MEMBER, memberId);

export async function rememberNativePushToken(token: string, memberId: string) {
  await rememberPushMember(memberId);
  await secureStorage.setItem(TOKEN, token);
}

export const clearStoredNativePushToken = () => secureStorage.deleteItem(TOKEN).catch(() => {});

/** Nobody wants notifications here any more. */
export async function forgetNativePush() {
  await clearStoredNativePushToken();
  await secureStorage.deleteItem(MEMBER).catch(() => {});
}
