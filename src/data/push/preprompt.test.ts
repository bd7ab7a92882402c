import { vault } from '@/design/platform/__mocks__/secureStorage';
import { device } from '../platform/__mocks__/pushDevice';
import { markPushPrepromptDismissed, shouldOfferPushPreprompt } from './preprompt';

beforeEach(() => {
  vault.clear();
  Object.assign(device, { configured: true, granted: false, canAskAgain: true });
});

test.each([
  ['the system may still ask', {}, true],
  ['already allowed, not yet turned on', { granted: true }, true],
  ['refused for good', { canAskAgain: false }, false],
  ['not in this build', { configured: false }, false],
])('%s', async (_, phone, offered) => {
  Object.assign(device, phone);
  expect(await shouldOfferPushPreprompt()).toBe(offered);
});

test('whoever has reminders, or has answered, is left alone', async () => {
  vault.set('tamiro.push-member', 'anna');
  expect(await shouldOfferPushPreprompt()).toBe(false);
  vault.clear();
  markPushPrepromptDismissed();
  expect(await shouldOfferPushPreprompt()).toBe(false);
});
