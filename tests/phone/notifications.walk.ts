/*
 * Checks where a pressed notification leads, what «Позже» does, and when the phone registers for
 * reminders. Presses and token changes come from the `notifications` device, and the results are
 * read from the app's path, the phone's native calls and the requests that the service has
 * received. Going to the background and back is what makes the app look again at its session,
 * permissions and connection, so changes made outside it are followed by that pair of calls.
 */
import { expect, test } from '@jest/globals';
import { DEMO_ACCOUNT, DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { beReminded } from '../../service/testing/beReminded';
import { notifications } from './device/notifications';
import { phone } from './device/phone';
import { bringTo } from './device/reactNative';
import { family } from './family';
import { openApp } from './openApp';
import { signIn, signOut } from './signing';

test('a notification that starts the app opens its tab once, and «Назад» leaves the app', async () => {
  await family.signIn();
  // Pressed before there is an app, so the app must find the notification at its start.
  notifications.press({ tag: 'evening', url: '/lists' });
  const app = await openApp();
  await app.see('Новая задача');
  expect(app.path()).toBe('/lists');

  // The tab was opened in place of Today and not above it, so there is nothing to go back to.
  expect(await app.back()).toBe('left');

  await app.press('Календарь');
  await app.waitFor('the calendar', () => app.path() === '/calendar');
  // The same press is reported a second time. The short wait gives a wrong move to the lists time
  // to happen.
  notifications.tellAgain();
  await app.wait(300);
  expect(app.path()).toBe('/calendar');
});

test('a notification opens its tab even if Android has destroyed only the activity', async () => {
  await family.signIn();
  const app = await openApp();
  await app.see('Спроси Тамиро');
  // The press comes after the screen is gone and before it is drawn again. The modules stay in
  // memory, unlike after a new `openApp`.
  await app.reopen(() => notifications.press({ tag: 'evening', url: '/lists' }));
  await app.see('Новая задача');
  expect(app.path()).toBe('/lists');
  expect(await app.back()).toBe('left');
});

test('a notification for a screen outside the tabs opens it above Today', async () => {
  await family.signIn();
  notifications.press({ tag: 'answer', url: '/chat' });
  const app = await openApp();
  await app.waitFor('the chat', () => app.path() === '/chat');

  expect(await app.back()).toBe('stayed');
  expect(app.path()).toBe('/today');
  expect(await app.back()).toBe('left');
});

test('«Позже» dismisses and snoozes the notification, also when it is shown again', async () => {
  await family.signIn();
  const due = await beReminded(family.client, await family.client.signIn());
  const deliveryId = await due();
  const app = await openApp();
  await app.see('Спроси Тамиро');
  // Both rounds use the same delivery: the second press must snooze and dismiss again, and not be
  // taken for a repetition.
  for (const times of [1, 2]) {
    notifications.press({ tag: 'iron', url: '/today', deliveryId }, 'later');
    await app.waitFor(`«Позже» number ${times}`, async () => {
      const putOff = await family.requests('/reminders/deliveries/*/action', 'POST');
      // The counts have to be equal to the round, so a snooze that is sent twice doesn't pass.
      return putOff.length === times && phone.nativeCallsOf('dismiss').length === times;
    });
  }
});

test('«Позже» keeps the notification when offline, and does nothing when signed out', async () => {
  await family.signIn();
  const due = await beReminded(family.client, await family.client.signIn());
  const deliveryId = await due();
  const pressLater = () => notifications.press({ tag: 'iron', url: '/today', deliveryId }, 'later');
  const app = await openApp();
  await app.see('Спроси Тамиро');
  phone.isOnline = false;
  pressLater();
  await app.waitFor('the bad news', () => phone.nativeCallsOf('alert').length > 0);
  // The notification stays, because the service knows nothing of the snooze.
  expect(phone.nativeCallsOf('dismiss')).toEqual([]);

  phone.isOnline = true;
  bringTo('background');
  bringTo('active');
  await app.see('Спроси Тамиро');
  await signOut(app);
  pressLater();
  await signIn(app, DEMO_SECOND_ACCOUNT);
  await app.see('Спроси Тамиро');
  // An empty list would pass at once. The second gives a snooze kept from before, or from the
  // press while signed out, time to be sent under the new account.
  await app.wait(1000);
  expect(await family.requests('/reminders/deliveries/*/action', 'POST')).toEqual([]);
});

const registered = async () =>
  (await family.requests('/push/devices', 'POST')).map(({ body }) => Object(body).token);

test('the phone registers for reminders again after a new push token and a new sign-in', async () => {
  await family.signIn();
  const app = await openApp();
  const isRegistered = (times: number) =>
    app.waitFor(`registration ${times}`, async () => (await registered()).length >= times);
  await app.press('Включить');
  await isRegistered(1);

  phone.isOnline = false;
  // The new token can't be sent now. Coming back to the foreground with a network must make up for
  // it.
  notifications.changeToken('new-token');
  await app.see('Нет связи');
  phone.isOnline = true;
  bringTo('background');
  bringTo('active');
  await app.waitFor('the new address', async () => (await registered()).includes('new-token'));

  // Counted here and not assumed to be 2, since the token change may have taken more than one
  // request.
  const before = (await registered()).length;
  await signOut(app);
  await signIn(app);
  await app.press('Включить');
  await isRegistered(before + 1);

  // After a sign-out by another phone, the member finds everything as it was.
  await family.client.send('POST /auth/logout-all', {
    token: phone.vault.get('tamiro.session-token'),
  });
  bringTo('background');
  bringTo('active');
  // The session was ended on the service, and the app notices it on its return. After this
  // sign-in, the phone registers without «Включить», unlike after the member's own sign-out.
  await app.see('У меня есть код');
  await signIn(app);
  await isRegistered(before + 2);
});

test('after a denied permission, reminders can be turned on in Android’s settings', async () => {
  await family.signIn();
  phone.answers.notifications = 'denied';
  const app = await openApp();
  await app.press('Включить');
  await app.press('Открыть настройки');
  await app.waitFor('the settings', () => phone.nativeCallsOf('openSettings').length > 0);
  expect(await registered()).toEqual([]);

  bringTo('background');
  // Granted while the app is in the background, as in Android's settings. The return alone has to
  // register the phone, without another press.
  phone.permissions.notifications = 'granted';
  bringTo('active');
  await app.waitFor('the registration', async () => (await registered()).length > 0);
});

test('reminders return when Android allows them again, but not for the next member', async () => {
  await family.signIn();
  let app = await openApp();
  const isRegistered = (times: number) =>
    app.waitFor(`registration ${times}`, async () => (await registered()).length === times);
  await app.press('Включить');
  await isRegistered(1);

  phone.permissions.notifications = 'denied';
  // A new start finds the permission withdrawn, and the app tells the service to forget the phone.
  app = await openApp();
  await app.waitFor(
    'the phone to be taken off the list',
    async () => (await family.requests('/push/devices/delete', 'POST')).length > 0,
  );
  bringTo('background');
  phone.permissions.notifications = 'granted';
  bringTo('active');
  await isRegistered(2);

  // The new password ends the session on the phone, so another member can sign in there.
  await family.client.send('POST /auth/password/change', {
    token: await family.client.signIn(),
    body: { currentPassword: DEMO_ACCOUNT.password, newPassword: 'semya-2025' },
  });
  bringTo('background');
  bringTo('active');
  await app.see('У меня есть код');
  await signIn(app, DEMO_SECOND_ACCOUNT);
  await app.see('Включить');
  // Android still allows notifications, but that was the choice of the member before. The count
  // stays at 2 until this one presses «Включить».
  await isRegistered(2);
  await app.press('Включить');
  await isRegistered(3);
  const answers = await family.requests('/push/devices', 'POST');
  expect(answers.map(({ status }) => status)).toEqual([200, 200, 200]);
});
