import type { QueryClient } from '@tanstack/react-query';
import type { AuthSession, MeResponse } from '@/contracts/auth';
import { REMINDER_PUSH_LATER_ACTION } from '@/contracts/constants';
import { sessionStore } from '../api/tokenStore';
import { clearFamilyCache } from '../cache/familyData';
import { handOfflineDataTo } from '../offline/snapshot';
import { notifications } from '../platform/notifications';
import { releaseNativeDeviceOnAccountSwitch, syncNativeDevice } from '../push/device';
import { forgetPushPrepromptAnswer } from '../push/preprompt';
import { childJoinStore } from './childJoinStore';

/** Completes every kind of sign-in, even if another member was signed in before. */
export async function acceptSession(
  answer: AuthSession,
  { client, signInWith }: { client: QueryClient; signInWith: (me: MeResponse) => void },
) {
  // Only the old token can unregister this phone from the previous member's notifications.
  await releaseNativeDeviceOnAccountSwitch({
    previousSessionToken: await sessionStore.loadToken(),
    nextMemberId: answer.member.id,
  });
  await sessionStore.saveToken(answer.token);
  // No `await` from here on: the new token must not be used for the previous member's requests.
  // Their messages are only removed now, so that a sign-in that fails loses nothing.
  clearFamilyCache(client);
  handOfflineDataTo(answer.member.id);
  // A «Позже» that is still pending was tapped on a notification of the previous member.
  notifications.forget(REMINDER_PUSH_LATER_ACTION);
  signInWith(answer);
  void syncNativeDevice(answer.member.id);
  void forgetPushPrepromptAnswer();
  // If a child once asked to join from this phone, a late approval must not sign them in here.
  await childJoinStore.clear().catch(() => {});
}
