/*
 * Checks which sentence reminderChannelsSummary picks for a Telegram switch and a push state.
 */
import { reminderChannelsSummary } from './channelsSummary';

// Most patterns pin only a sentence's start. 'denied' and 'unsupported' share their texts, so each
// is tried with one switch position.
test.each([
  [true, 'on', /^Сейчас включены Telegram и пуш/],
  [true, 'denied', /^Сейчас включён Telegram, пушей на этом устройстве нет/],
  [true, 'off', /^Сейчас включён Telegram\. Напоминание уходит туда/],
  [false, 'on', /^Сейчас включён пуш на этом устройстве\.$/],
  [false, 'unsupported', /^Пуши на этом устройстве недоступны/],
  [false, 'off', /^Сейчас уведомления выключены/],
] as const)('Telegram: %s, pushes: %s', (telegram, push, text) => {
  expect(reminderChannelsSummary(telegram, push)).toMatch(text);
});
