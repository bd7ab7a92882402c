/*
 * Follows the focus through screens that open and close, and through the deletion of a family.
 * `readerOn` waits until the focused element begins with the given text, so each step starts only
 * after the focus has arrived.
 */
import { beforeEach, test } from '@jest/globals';
import { phone } from './device/phone';
import { family } from './family';
import { type App, openApp } from './openApp';

beforeEach(() => {
  phone.hasScreenReader = true;
  // The app has already asked about reminders.
  phone.vault.set('tamiro.push-preprompt', '1');
});

const readerOn = (app: App, beginning: string) =>
  app.waitFor(`the reader on «${beginning}»`, () => app.focus()?.startsWith(beginning));

test('a new screen focuses its title, and closing it focuses the button that opened it', async () => {
  await family.signIn();
  const app = await openApp();
  await app.act('Семья');
  await app.act('Открыть карточку: Лёва');
  await readerOn(app, 'Лёва, заголовок');
  // A press on this screen is forgotten when the screen closes.
  await app.act('Добавить 1 звезду');
  await app.back();
  await readerOn(app, 'Открыть карточку: Лёва');

  await app.act('Сегодня');
  await app.act('Я и настройки');
  await readerOn(app, 'Я и настройки, заголовок');
  await app.act('Уведомления');
  await readerOn(app, 'Уведомления, заголовок');
  // Two screens are open above Today, and each remembers its own button: the first step back leads
  // to «Уведомления», the second to «Я и настройки».
  await app.back();
  await readerOn(app, 'Уведомления, кнопка');
  await app.back();
  await readerOn(app, 'Я и настройки, кнопка');
});

test('scheduling and cancelling the deletion of a family are both announced', async () => {
  await family.signIn();
  const app = await openApp();
  await app.act('Семья');
  await app.act('Настройки семьи');
  await app.act('Удалить данные семьи');
  await readerOn(app, 'Удалятся все события');
  await app.type('Название семьи для подтверждения удаления', 'Соколовы');
  await app.act('Запустить удаление');
  await readerOn(app, 'Удаление семьи запланировано');
  await app.act('Отменить удаление');
  // Unlike the steps before it, this checks an announcement and not the focus. `includes` compares
  // whole strings, so the message must be announced on its own.
  await app.waitFor('the relief', () => app.heard().includes('Удаление семьи отменено'));
});
