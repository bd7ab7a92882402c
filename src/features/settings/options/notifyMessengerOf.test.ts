/*
 * Checks notifyMessengerOf on answers that have first passed through readAnswer, as real ones
 * would.
 */
import { readAnswer } from '@/data/api/answers/readAnswer';
import { notifyMessengerOf } from './notifyMessengerOf';

// In the second row the newer switch's false has to win over the former one's true.
test.each([
  [{ notifyTelegram: true }, true],
  [{ notifyMessenger: false, notifyTelegram: true }, false],
  [{}, false],
])('a service that sends %o: reminders go to the messenger, too: %s', (switches, isOn) => {
  const answer = { id: 'anna', displayName: 'Анна', role: 'ADULT', ...switches };
  const member = readAnswer('member', answer);
  expect(member && notifyMessengerOf(member)).toBe(isOn);
});
