/*
 * Walks through creating a family and inviting somebody by code, judged by what a screen reader
 * says. The phone starts without a session, so the first walk begins at the story, while the
 * second saves one before it opens the app. What has been heard is used up by reading it, so each
 * expectation covers what was said since the one before.
 */
import { beforeEach, expect, test } from '@jest/globals';
import { phone } from './device/phone';
import { family } from './family';
import { type App, openApp } from './openApp';

beforeEach(() => {
  phone.hasScreenReader = true;
  // The app has already asked about reminders.
  phone.vault.set('tamiro.push-preprompt', '1');
});

/** Without the pressed button's «недоступно», while it is disabled. */
const heardBy = (app: App) => app.hear(/^(?!недоступно$)/);

test('creating a family announces each question once, and password hints after a pause', async () => {
  const app = await openApp();
  // Imported after `openApp`, which resets the modules: an earlier import would give a router that
  // the running app doesn't use.
  const { router } = await import('expo-router');
  await app.waitFor('the story', () => app.path() === '/onboarding');
  router.push('/create-family');
  await app.waitFor('the first question', () => app.path() === '/create-family');
  // Only the last announcement counts here, because the story may have been read before it.
  expect((await heardBy(app)).at(-1)).toBe('Как назовём семью?');

  await app.type('Название семьи', 'Дом');
  await app.act('Дальше');
  expect(await heardBy(app)).toEqual(['Как тебя зовут?']);
  // The name is still empty, so this press is refused. The capitalised «Недоступно» passes the
  // filter of `heardBy`, which drops the lowercase word alone.
  await app.act('Дальше');
  expect(await heardBy(app)).toEqual(['Недоступно']);
  await app.type('Имя', 'Вера');
  await app.act('Дальше');
  // There is no field here that would take the screen reader along.
  expect(await heardBy(app)).toEqual(['Как тебя называют в семье?, заголовок']);
  await app.act('Дальше');
  expect(await heardBy(app)).toEqual(['Твой цвет, заголовок']);
  await app.act('Дальше');
  await app.type('Почта', 'vera@example.ru');
  await app.act('Дальше');
  await heardBy(app);

  // Five quick changes give one hint, for the last of them: «secre» has 5 characters, and 3 more
  // make 8.
  for (const typed of ['s', 'se', 'sec', 'secr', 'secre']) await app.type('Пароль', typed);
  expect(await heardBy(app)).toEqual(['Ещё 3 символа']);
  for (const typed of ['secret', 'secret1', 'secret12', 'secret123']) {
    await app.type('Пароль', typed);
  }
  expect(await heardBy(app)).toEqual(['Подходит']);

  // The hints are spoken, but a swipe must not stop at them.
  const stops = app.stops();
  expect(stops.filter((stop) => /Тамиро, |Подходит/.test(stop))).toEqual([]);
  expect(stops.filter((stop) => stop.endsWith('ссылка'))).toEqual([
    'полного текста согласия, ссылка',
    'Политики, ссылка',
  ]);

  await family.spoil({ path: '/auth/register', method: 'POST', delayMs: 4000 });
  await app.act(/, флажок, не отмечено/);
  await app.act(/^Создать/);
  // The answer takes 4 seconds, so the second press, after about 2, meets a registration that is
  // still running.
  await app.wait(2000);
  app.heard();
  await app.act(/^Создать/);
  expect(await app.hear(/./)).toEqual(['Секунду…']);
});

test('an invite code is spelled out letter by letter, and can be copied', async () => {
  await family.signIn();
  const app = await openApp();
  await app.act('Семья');
  await app.act('Позвать в семью');
  await app.act('По ссылке или коду');
  const code = /^Код приглашения: \w{6}, (\w(?:, \w){5});/;
  const stop = await app.waitFor('the code', () => app.stops().find((one) => code.test(one)));
  expect(await app.hear(/Код готов/)).toHaveLength(1);
  await app.act(code, 'Скопировать');
  expect(phone.nativeCallsOf('copy')).toEqual([
    ['copy', code.exec(stop)?.[1]?.replaceAll(', ', '')],
  ]);
});
