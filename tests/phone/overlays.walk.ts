/*
 * Opens the composer, its toast, the camera and a task's sheet in turn, and checks that the focus
 * enters each of the first three and returns to the button it came from. While the composer is
 * open, the tabs behind it can't be reached.
 */
import { expect, test } from '@jest/globals';
import { phone } from './device/phone';
import { family } from './family';
import { openApp } from './openApp';

const TOASTS_GO_MS = 3500;

test('the focus moves into an overlay that opens, and back when it closes', async () => {
  await family.signIn();
  phone.vault.set('tamiro.push-preprompt', '1');
  phone.permissions.camera = 'granted';
  phone.hasScreenReader = true;
  const app = await openApp();
  const beAt = (stop: string) =>
    app.waitFor(`the reader at «${stop}»`, () => app.focus()?.startsWith(stop));

  await app.act('Спроси Тамиро');
  await app.type('Напиши или спроси…', 'завтра в 10 врач');
  expect(await app.hear(/Событие/)).toEqual(['Событие, завтра, 10:00']);
  expect(app.stops().join()).not.toContain('вкладка');

  // What it would add doesn't depend on hints, which people can switch off.
  await app.act('Добавить, Врач, Событие, завтра, 10:00, кнопка');
  await beAt('Записано');
  expect(await app.hear(/Записано/)).toEqual([
    expect.stringMatching(/^Записано, .* 10:00\. Можно отменить$/),
  ]);
  // The toast must still be there after this time, with its two buttons as the last stops, so that
  // somebody who swipes can reach «Отменить».
  await app.wait(TOASTS_GO_MS);
  expect(app.stops().slice(-2)).toEqual(['Отменить, кнопка', 'Закрыть, кнопка']);
  await app.act('Отменить');
  await beAt('Спроси Тамиро');
  expect(app.stops().join()).not.toContain('Записано');

  await app.act('Фото или скриншот');
  await beAt('Сделать снимок');
  await app.act('Закрыть камеру');
  await beAt('Фото или скриншот');

  await app.act('Списки');
  // A plain press would tick the task. The second argument chooses the row's other action, which
  // opens the sheet.
  await app.act('Отметить выполненной: Сделать уроки', 'Открыть');
  await app.waitFor('the sheet', () => app.stops()[0] === 'Задача, заголовок');
});
