/*
 * Sends a voice message and a photo from Today, each after a refused permission and a failure of
 * the device. `phone.answers` decides what Android's question returns, while `phone.permissions`
 * is what has been granted already, as by a change in the settings. The recovery happens on the
 * same screen, without a new start of the app. At the end, `sent` looks at what the service
 * received.
 */
import { expect, test } from '@jest/globals';
import { phone } from './device/phone';
import { family } from './family';
import { type App, openApp } from './openApp';

/** A second or more has been recorded. */
const SPOKEN = /0:(?!00)/;

/** The chat opens while the message is still being sent. */
const sent = (app: App) =>
  app.waitFor('the answer', async () => {
    const messages = await family.requests('/chat/messages', 'POST');
    // A request without a status has no answer yet, so the list is returned only when all of them
    // have one.
    return messages.length > 0 && messages.every(({ status }) => status) && messages;
  });

test('a voice message is sent after a denied permission and a recording that wasn’t saved', async () => {
  await family.signIn();
  phone.answers.microphone = 'denied';
  const app = await openApp();
  await app.press('Сказать голосом');
  await app.see('Нужен доступ к микрофону');
  await app.press('Открыть настройки');
  expect(phone.nativeCallsOf('openSettings')).toHaveLength(1);

  phone.permissions.microphone = 'granted';
  await app.press('Записать ещё раз');
  await app.see('Говори');
  // Waits until the counter has left 0:00: 0:01 matches, so there is something to save.
  await app.see(SPOKEN);
  phone.areDevicesTaken = true;
  await app.press('Готово, отправить голосовое');
  await app.see('Запись не сохранилась');

  phone.areDevicesTaken = false;
  await app.press('Записать ещё раз');
  await app.see('Говори');
  await app.see(SPOKEN);
  await app.press('Готово, отправить голосовое');
  await app.waitFor('the chat', () => app.path() === '/chat');
  // The arrays must be equally long, so the recording that failed must not have been sent as well.
  expect(await sent(app)).toMatchObject([
    { status: 200, body: { payload: { kind: 'voice' }, media: { type: 'audio/m4a' } } },
  ]);
});

test('a photo is sent after a denied permission and a camera error', async () => {
  await family.signIn();
  phone.answers.camera = 'denied';
  const app = await openApp();
  await app.press('Фото или скриншот');
  await app.press('Разрешить камеру');

  // This time Android is asked again and agrees, so the walk needs no detour through the settings.
  phone.answers.camera = 'granted';
  await app.press('Разрешить камеру');
  phone.areDevicesTaken = true;
  await app.press('Сделать снимок');
  await app.see('Не получилось снять');

  phone.areDevicesTaken = false;
  await app.press('Сделать снимок');
  await app.press('Отправить');
  await app.waitFor('the chat', () => app.path() === '/chat');
  expect(await sent(app)).toMatchObject([
    { status: 200, body: { payload: { kind: 'photo' }, media: { type: 'image/jpeg' } } },
  ]);
});
