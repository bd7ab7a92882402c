import type { QueryClient } from '@tanstack/react-query';
import type { AuthSession, MeResponse } from '@/contracts/auth';
import { REMINDER_PUSH_LATER_ACTION } from '@/contracts/constants';
import { sessionStore } from '../api/tokenStore';
import { clearCalendarCache } from '../cache/familyData';
import { handOfflineDataTo } from '../offline/snapshot';
import { notifications } from '../platform/notifications';
import { releaseNativeDeviceOnAccountSwitch, syncNativeDevice } from '../push/device';
import { forgetPushPrepromptAnswer } from '../push/preprompt';
import { childJoinStore } from './childJoinStore';

/** Every way in ends here, whoever was signed in before. */
export async function acceptSession(
  answer: AuthSession,
  { client, signInWith }: { client: QueryClient; signInWith: (me: MeResponse) => void },
) {
  // Only the old token may take the phone away from the member before.
  await releaseNativeDeviceOnAccountSwitch({
    previousSessionToken: await sessionStore.loadToken(),
    nextMemberId: answer.member.id,
  });
  await sessionStore.saveToken(answer.token);
  // No pause from here on: the new token must not speak for the member before. Until here their
  // messages stay, so a sign-in that fails costs nobody anything.
  clearCalendarCache(client);
  handOfflineDataTo(answer.member.id);
  // «Позже» at the front door was pressed on a notification of the member before.
  notifications.forget(REMINDER_PUSH_LATER_ACTION);
  signInWith(answer);
  void syncNativeDevice(answer.member.id);
  void forgetPushPrepromptAnswer();
  // A child who once asked from this phone must not take it over when an adult approves later.
  await childJoinStore.clear().catch(() => {});
}
