import { beforeEach, expect, test } from '@jest/globals';
import { notifications } from './device/notifications';
import { phone } from './device/phone';
import { bringTo } from './device/reactNative';
import { family } from './family';
import { openApp } from './openApp';

/** What a screen reader says when a press has opened something. */
beforeEach(async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  phone.vault.set('tamiro.push-preprompt', '1');
});

test('links and notifications that open a tab move the focus to its heading, or to the day', async () => {
  notifications.press({ tag: 'morning', url: '/lists' });
  const app = await openApp();
  await app.hear(/^Списки, заголовок$/);

  // In the tab bar the focus stays where it is, even if the tab is mounted only now.
  await app.act('Сегодня');
  expect(await app.hear(/выбрано|заголовок/)).toEqual(['выбрано']);
  await app.act('Купить: 5');
  await app.hear(/^Списки, заголовок$/);

  // The calendar is mounted under the chat, and shows another day.
  await app.act('Календарь');
  await app.hear(/выбрано/);
  await app.act('Чат с Тамиро');
  await app.hear(/./);
  await app.act(/Открыть день в календаре/);
  expect(await app.hear(/./)).toEqual([expect.stringMatching(/^ЗАВТРА, .*заголовок/)]);

  await app.act('Чат с Тамиро');
  await app.hear(/./);
  bringTo('background');
  notifications.press({ tag: 'evening', url: '/calendar' });
  bringTo('active');
  await app.hear(/^ЗАВТРА, .*заголовок/);
});

test('a button that reveals more fields moves the focus to the first of them', async () => {
  const app = await openApp();
  await app.act('Спроси Тамиро');
  await app.type(/Напиши или спроси/, 'Окулист завтра в 15:30');
  await app.act('Изменить, кнопка');
  await app.hear(/^Окулист, поле ввода, Название/);
  await app.act('15:30, радиокнопка');
  await app.hear(/^Часы, 15, ползунок/);
});

test('a question that appears behind a sheet is announced when the sheet closes', async () => {
  phone.vault.delete('tamiro.push-preprompt');
  const app = await openApp();
  await app.waitFor('the sheet', () => app.stops()[0]?.startsWith('Напоминания'));
  // Meanwhile Тамиро has appeared with a question.
  await app.see('Засчитать 2 звезды?');
  await app.wait(500);
  expect(app.heard()).toEqual([]);
  await app.act('Не сейчас');
  expect(await app.hear(/Засчитать/)).toHaveLength(1);
});
