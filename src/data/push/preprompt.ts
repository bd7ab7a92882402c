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
 * Whether to explain what reminders are good for before the system asks for the permission. It
 * asks only so often, and a refusal without a reason is hard to win back.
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

/** They have answered: until somebody signs in again, this phone doesn't ask. */
export function markPushPrepromptDismissed() {
  secureStorage.setItem(KEY, '1').catch(() => {});
}

/** Signing out ends the reminders on this phone. Whoever signs in next may want them. */
export const forgetPushPrepromptAnswer = () => secureStorage.deleteItem(KEY).catch(() => {});
