/*
 * Goes through one chat with a screen reader on, and checks that each piece of news is spoken
 * once. `hear` gathers the announcements in one shared list, whose length later shows whether
 * anything was repeated. The focus and the list of stops show what the reader can reach.
 */
import { expect, test } from '@jest/globals';
import { phone } from './device/phone';
import { family } from './family';
import { openApp } from './openApp';

test('the chat announces news once, and focuses the outcome that replaces a button', async () => {
  phone.hasScreenReader = true;
  await family.signIn();
  const app = await openApp();
  const heard: string[] = [];
  const hear = (words: RegExp) =>
    app.waitFor(`${words} aloud`, () => {
      // Not always said on a quick phone: the progress of an answer, and the question on Today.
      heard.push(...app.heard().filter((said) => !/^(Разбираю$|Лёва: )/.test(said)));
      return heard.some((said) => words.test(said));
    });

  await app.press('Чат с Тамиро');
  await app.waitFor('whose record it is', () =>
    app.stops().some((stop) => stop.startsWith('10:00 Стоматолог, Анна, ')),
  );
  await hear(/^Проверь, всё ли верно/);

  await app.act('Добавить');
  await hear(/^Добавлено: Окулист/);
  expect(app.focus()).toMatch(/^Добавлено: Окулист/);

  await app.type('Сообщение для Тамиро', 'Когда шахматы?');
  await app.press('Отправить');
  await hear(/^Ничего похожего/);
  // One each for the question, the added record and the empty search; a repeated message would
  // make four.
  expect(heard).toHaveLength(3);

  await app.act('Ничего похожего', 'Что не так?');
  await app.act('Не те люди');
  await hear(/^Спасибо/);
  await app.back();

  await app.press('Фото');
  // The camera has opened once the button behind it can't be reached. The rest of that screen must
  // be out of reach too.
  await app.waitFor('the camera', () => !app.stops().includes('Фото, кнопка'));
  expect(app.stops()).not.toContainEqual(expect.stringContaining('Открыть календарь'));
});
