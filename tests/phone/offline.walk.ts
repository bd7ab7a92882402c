import { expect, test } from '@jest/globals';
import { phone } from './device/phone';
import { bringTo } from './device/reactNative';
import { family } from './family';
import { openApp } from './openApp';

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

  app = await openApp();
  await app.see('Нет связи');
  await app.press('Чат с Тамиро');
  for (const text of written) await app.see(text);

  await family.spoil({ path: '/chat/messages', method: 'POST', delayMs: 500, times: null });
  phone.isOnline = true;
  bringTo('background');
  bringTo('active');
  await app.waitFor('everything to arrive', () => !/ждёт сети|отправляю/.test(app.words()));
  const sent = await family.requests('/chat/messages', 'POST');
  expect(sent.map(({ status, body }) => [status, (body as { text: string }).text])).toEqual(
    written.map((text) => [200, text]),
  );
});
