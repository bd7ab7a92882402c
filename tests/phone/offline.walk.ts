/*
 * Covers what survives a lost network: messages that wait to be sent, and a session without any
 * stored data. Calling `openApp` again ends the first process, while the phone's vault and disk
 * stay as they were. `phone.isOnline` cuts and restores the connection, and the service's list of
 * requests shows what arrived.
 */
import { existsSync, rmSync } from 'node:fs';
import { expect, test } from '@jest/globals';
import { inCache, onDisk } from './device/files';
import { phone } from './device/phone';
import { bringTo } from './device/reactNative';
import { family } from './family';
import { closeApp, openApp } from './openApp';

const TOKEN = 'tamiro.session-token';

test('messages written offline are sent once, even if the app was closed in between', async () => {
  await family.signIn();
  let app = await openApp();
  await app.press('Чат с Тамиро');
  await app.see('Что завтра?');

  phone.isOnline = false;
  const written = ['купить хлеб', 'завтра в 10 врач'];
  for (const text of written) {
    await app.type('Сообщение для Тамиро', text);
    await app.press('Отправить');
    await app.see(text);
  }

  // The messages must come back from the disk, as the memory of the first start is gone.
  app = await openApp();
  await app.see('Нет связи');
  await app.press('Чат с Тамиро');
  for (const text of written) await app.see(text);

  // While an answer is held back for half a second, a second attempt to send the same message
  // would show as an extra request.
  await family.spoil({ path: '/chat/messages', method: 'POST', delayMs: 500, times: null });
  phone.isOnline = true;
  bringTo('background');
  bringTo('active');
  await app.waitFor('everything to arrive', () => !/ждёт сети|отправляю/.test(app.words()));
  const sent = await family.requests('/chat/messages', 'POST');
  // Comparing the whole list checks the number, the order and the success of the messages
  // together.
  expect(sent.map(({ status, body }) => [status, (body as { text: string }).text])).toEqual(
    written.map((text) => [200, text]),
  );
});

/** Анна has used the app before. Now Android has emptied its cache, and there is no network. */
async function openWithoutData() {
  await family.signIn();
  const app = await openApp();
  const saved = onDisk(inCache('offline'));
  await app.waitFor('its data to be persisted', () => existsSync(saved));
  await closeApp();
  // Deleted after closing, because the app saves its last changes on the way out and could write
  // the folder again.
  rmSync(saved, { recursive: true });
  phone.isOnline = false;
  return openApp();
}

test('without a network and persisted data, a member waits, and gets in once it is back', async () => {
  phone.hasScreenReader = true;
  const app = await openWithoutData();
  expect(await app.hear(/Нет связи/)).toHaveLength(1);
  // The saved session still counts, so the member isn't treated as a newcomer.
  expect(app.words()).not.toContain('Создать семью');
  phone.isOnline = true;
  await app.see('Спроси Тамиро');
  expect(app.path()).toBe('/today');
});

test('a member whose session was ended meanwhile reads so, and can sign in', async () => {
  const app = await openWithoutData();
  await app.see('Нет связи');
  await family.client.send('POST /auth/logout-all', { token: phone.vault.get(TOKEN) });
  phone.isOnline = true;
  await app.see('Сессия истекла, войди заново');
  await app.see('Войти');
  // The ended session is also removed from the phone, so the next start won't try it again.
  expect(phone.vault.has(TOKEN)).toBe(false);
});
