/*
 * Follows links from letters and invitations into an app that is already running. `pressLink`
 * delivers them, and the service supplies the real tokens, through its test route or its letters.
 * Both walks with tokens go from a useless link to a good one whose first attempt fails offline,
 * and then use that same token again.
 */
import { expect, test } from '@jest/globals';
import { AREAS } from '../../src/shell/routeAreas';
import { doors } from './device/doors';
import { phone } from './device/phone';
import { bringTo } from './device/reactNative';
import { family } from './family';
import { openApp } from './openApp';

/** Presses a link in another app, while ours is in the background. */
function pressLink(path: string) {
  // The link arrives while the app is in the background, and the app becomes active afterwards, as
  // when somebody comes from a mail program.
  bringTo('background');
  doors.openLink(`https://app.tamiro.example${path}`);
  bringTo('active');
}

test('a new sign-in link works after an expired one, and after a failure offline', async () => {
  const app = await openApp();
  await app.waitFor('the story', () => app.path() === '/onboarding');
  pressLink(`/enter?token=${'b'.repeat(64)}`);
  await app.see('Ссылка не сработала');

  const { body } = await family.client.send('POST /_test/app-link', { body: {} });
  phone.isOnline = false;
  pressLink(`/enter?token=${body.token}`);
  await app.see('Нет связи с сервером');
  expect(app.words()).not.toContain('устарела');
  phone.isOnline = true;
  // The same token still works, because the attempt offline never reached the service.
  pressLink(`/enter?token=${body.token}`);
  await app.see('Ты в приложении');
});

test('the newest letter’s link confirms the address after an old link and a failure offline', async () => {
  await family.signIn();
  phone.vault.set('tamiro.push-preprompt', '1');
  const token = await family.client.signIn();
  for (const email of ['anna@work.example', 'anna@home.example']) {
    await family.client.send('POST /auth/email/change', { token, body: { email } });
  }
  // The letters come with the latest first. The second request, for the home address, has made the
  // link of the first one useless.
  const [newer, older] = await family.letters();
  const app = await openApp();
  await app.see('Спроси Тамиро');
  pressLink(`/verify?token=${older?.token}`);
  await app.see('Ссылка не сработала');

  phone.isOnline = false;
  pressLink(`/verify?token=${newer?.token}`);
  await app.see('Нет связи с сервером');
  phone.isOnline = true;
  await app.press('Повторить');
  await app.see('Вход по почте работает');
});

test('links for newcomers lead a member to Today, also from another such link', async () => {
  await family.signIn();
  phone.vault.set('tamiro.push-preprompt', '1');
  const app = await openApp();
  await app.see('Спроси Тамиро');
  // From the second round on, `/join` is opened from the Today to which the last link led, so each
  // entry screen is tried from «Ты уже в семье».
  for (const screen of AREAS.entry) {
    pressLink('/join?code=SEMYA2');
    await app.see('Ты уже в семье');
    pressLink(`/${screen}`);
    await app.waitFor('Today', () => app.path() === '/today');
  }
});
