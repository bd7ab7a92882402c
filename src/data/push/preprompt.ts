import { secureStorage } from '@/design/platform/secureStorage';
import { pushDevice } from '../platform/pushDevice';
import { storedPushMember } from './deviceToken';

const KEY = 'tamiro.push-preprompt';

type Circumstances = {
  supported: boolean;
  dismissed: boolean;
  permissionDenied: boolean;
  subscribed: boolean;
};

export const pushPrepromptDecision = (now: Circumstances) =>
  now.supported && !now.dismissed && !now.permissionDenied && !now.subscribed;

/**
 * Whether to explain reminders before the system asks for permission. It asks only a few times, and
 * people who refuse for lack of a reason rarely change their mind.
 */
export async function shouldOfferPushPreprompt(): Promise<boolean> {
  if (!pushDevice.isConfigured()) return false;
  const [dismissed, permissionDenied, subscribed] = await Promise.all([
    secureStorage.getItem(KEY).then(
      (answer) => answer === '1',
      () => true,
    ),
    pushDevice.permission().then(
      ({ granted, canAskAgain }) => !granted && !canAskAgain,
      () => true,
    ),
    storedPushMember().then(Boolean, () => false),
  ]);
  return pushPrepromptDecision({ supported: true, dismissed, permissionDenied, subscribed });
}

/** The member has answered: this phone doesn't ask again before the next sign-in. */
export function markPushPrepromptDismissed() {
  secureStorage.setItem(KEY, '1').catch(() => {});
}

/** Signing out ends the reminders on this phone. The next member may want them. */
export const forgetPushPrepromptAnswer = () => secureStorage.deleteItem(KEY).catch(() => {});
