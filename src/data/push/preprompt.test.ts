/*
 * Checks when the offer to turn on notifications appears, with the phone's push support and its
 * storage replaced by in-memory fakes that the tests set directly.
 */
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { device } from '../platform/__mocks__/pushDevice';
import { markPushPrepromptDismissed, shouldOfferPushPreprompt } from './preprompt';

beforeEach(() => {
  vault.clear();
  // Rows change this shared object in place, and the flags a row leaves out rely on these
  // defaults.
  Object.assign(device, { configured: true, granted: false, canAskAgain: true });
});

test.each([
  ['the system may still ask', {}, true],
  ['already allowed, not yet turned on', { granted: true }, true],
  ['refused for good', { canAskAgain: false }, false],
  ['not in this build', { configured: false }, false],
])('whether notifications are offered: %s', async (_, phone, offered) => {
  Object.assign(device, phone);
  expect(await shouldOfferPushPreprompt()).toBe(offered);
});

test('notifications are not offered if they are on or the offer was dismissed', async () => {
  vault.set('tamiro.push-member', 'anna');
  expect(await shouldOfferPushPreprompt()).toBe(false);
  // With the member removed, only the dismissal can refuse the second offer.
  vault.clear();
  markPushPrepromptDismissed();
  expect(await shouldOfferPushPreprompt()).toBe(false);
});
