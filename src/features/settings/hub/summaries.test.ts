/*
 * Checks the wording of the Telegram and account summaries, case by case.
 */
import { accountSummary, messengersSummary } from './summaries';

/**
 * A linked member with a username and no doubling. Each case below overrides only the fields it is
 * about, so `{}` tests this state itself.
 */
const linked = {
  messengerUserId: 'tg-1',
  messengerUsername: 'anna_s',
  notifyMessenger: false,
  notifyTelegram: true,
};

// The first case keeps `notifyMessenger: true` to show that a missing link outweighs it. An empty
// username and a null one must read the same.
test.each([
  [{ messengerUserId: null, notifyMessenger: true }, 'Подключить Telegram — пересылать из чатов'],
  [{}, 'Telegram @anna_s'],
  [{ notifyMessenger: true }, 'Telegram @anna_s · напоминания туда'],
  [{ messengerUsername: '' }, 'Telegram подключён'],
  [{ messengerUsername: null, notifyMessenger: true }, 'Telegram подключён · напоминания туда'],
])('messengers with %o: %s', (change, text) => {
  expect(messengersSummary({ ...linked, ...change })).toBe(text);
});

// Without an address the confirmed flag has no bearing on the text.
test.each([
  [null, false, 'Почта для входа · выход'],
  ['anna@tamiro.example', false, 'Почта не подтверждена · выход'],
  ['anna@tamiro.example', true, 'Почта подтверждена · выход'],
])('address %s, confirmed: %s: %s', (email, emailVerified, text) => {
  expect(accountSummary({ email, emailVerified })).toBe(text);
});
