/*
 * Listens to the app as a screen reader user would and checks where the focus goes when the
 * pressed button vanishes, and what is said about it. A test presses something with `act`, then
 * compares the announcements that follow. One string with both a result and an element, such as
 * «Удалено. Новый приз, кнопка», means that the two were spoken together, so a split or repeated
 * message fails the comparison.
 */
import { beforeEach, expect, test } from '@jest/globals';
import { DEMO_CHILD_CODE, DEMO_FAMILY_CODE } from '../../service/demo/demoFamily';
import { phone } from './device/phone';
import { family } from './family';
import { type App, openApp } from './openApp';

beforeEach(async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  phone.vault.set('tamiro.push-preprompt', '1');
});

const EVENTS = '/calendar/families/demo-family/events/*';

/** All that is said by itself after a press. */
async function heardAfter(app: App, press: string) {
  // Collects what is still being said from earlier steps, so that the result begins with the
  // press.
  await app.listen();
  await app.act(press);
  return app.hear(/./);
}

/** Two announcements, however far apart they are, and all that follows closely. */
async function hearTwo(app: App) {
  const heard: string[] = [];
  // `push` returns the new length, so each attempt both keeps what was heard and checks the count.
  // Announcements from an earlier attempt aren't lost while the second is awaited.
  await app.waitFor('two announcements', () => heard.push(...app.heard()) >= 2);
  return [...heard, ...(await app.listen())];
}

test('when a pressed button disappears, the focus moves to an element near it', async () => {
  const app = await openApp();
  await app.act('Списки, вкладка');
  await app.act('Покупки');
  await app.act('Очистить купленное');
  expect(await heardAfter(app, 'Точно очистить купленное')).toEqual([
    expect.stringMatching(/^Купленное очищено\. Отметить купленным: Белые колготки/),
  ]);
  await app.act('Новая покупка');
  await app.type('Добавить покупку', 'Чай');
  expect(await heardAfter(app, 'Добавить покупку, кнопка')).toEqual([
    'Добавить покупку, поле ввода',
    'Добавлено',
  ]);

  await app.act('Семья');
  await app.act('Велосипед');
  await app.act('Удалить приз');
  expect(await heardAfter(app, 'Точно удалить приз')).toEqual(['Удалено. Новый приз, кнопка']);

  await app.act('Позвать в семью');
  expect(await heardAfter(app, 'Добавить ребёнка')).toEqual(['Имя ребёнка, поле ввода']);
  expect(await heardAfter(app, 'Отмена')).toEqual(['Позвать в семью, кнопка']);

  await app.act('Открыть карточку: Лёва');
  expect(await heardAfter(app, 'Убрать «Лев»')).toEqual([
    'Убрано: Лев. Своё — впишу, кнопка, свёрнуто',
    'Сохранено',
  ]);
  expect(await heardAfter(app, 'Вернуть, Лёва')).toEqual([
    'Вернули на доделку. Задания, заголовок',
  ]);
  await app.act('Назад');

  await app.act('Настройки семьи');
  await app.act('Часовой пояс');
  // Other announcements may accompany this one, so the check looks for it among them instead of
  // comparing the whole list.
  expect(await heardAfter(app, 'Калининград')).toContainEqual(
    expect.stringMatching(/^Сохранено\. Часовой пояс: Калининград/),
  );
  await app.act('Удалить данные семьи');
  expect(await heardAfter(app, 'Отменить')).toEqual([
    expect.stringMatching(/^Удалить данные семьи\./),
  ]);
});

test('on a slow connection, the focus stays with the questions of the same card', async () => {
  const { client } = family;
  const { body } = await client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } });
  const { token } = body;
  // The child's own token is used, so that the wish for the first prize comes from him and waits
  // for an adult's answer.
  const rewards = await client.send('GET /rewards', { token });
  const wish = { prizeId: rewards.body.prizes[0].id };
  await client.send('POST /rewards/requests', { token, body: wish });
  const newcomer = { code: DEMO_FAMILY_CODE, displayName: 'Миша' };
  await client.send('POST /auth/child-requests', { body: newcomer });
  const app = await openApp();
  await app.act('Семья');
  const questions = ['Миша', 'Убрать комнату', '«Мороженое»'];
  // All three questions must be there before the slow answer, or a late one could change where the
  // focus goes.
  await app.waitFor('all questions', () =>
    questions.every((one) => app.stops().some((stop) => stop.startsWith(one))),
  );

  // The seven seconds separate the two announcements: the focus moves to the heading at once, and
  // the result is heard only when the reply arrives.
  await family.spoil({ path: EVENTS, method: 'PATCH', delayMs: 7000 });
  await app.listen();
  await app.act('Засчитать: 2 звезды');
  expect(await hearTwo(app)).toEqual(['Секунду… Ждут тебя, заголовок', 'Засчитано']);
  expect(app.next()).toMatch(/^«Мороженое»/);
});

test('a chore that is saved late doesn’t take the focus from the next one', async () => {
  const app = await openApp();
  await app.act('Семья');
  await app.act('Открыть карточку: Лёва');
  await app.listen();
  const path = '/calendar/families/demo-family/events';
  // One delay for each of the two chores given below, so the first is saved after the second has
  // been pressed.
  for (const delayMs of [3000, 7000]) await family.spoil({ path, method: 'POST', delayMs });
  await app.act('Лёва: задание «Полить цветы»');
  await app.act('Лёва: задание «Почистить зубы»');
  // The first result names no element, because the focus has already moved on. Only the second one
  // also says where the focus lands.
  expect(await hearTwo(app)).toEqual([
    'Задание дано: Полить цветы',
    expect.stringMatching(/^Задание дано: Почистить зубы\. Лёва: задание «Вынести мусор»/),
  ]);
});

test('each error is announced, even twice with the same text', async () => {
  const app = await openApp();
  await app.act('Семья');
  // One lasting failure serves the three presses of this test, so they all meet the same text and
  // none may stay silent.
  await family.spoil({ path: EVENTS, status: 500, message: 'Не вышло', times: null });
  expect(await heardAfter(app, 'Засчитать: 2 звезды')).toEqual(['Не вышло']);

  await app.act('Списки, вкладка');
  await app.act('Отметить выполненной: Полить', 'Открыть');
  // The button remains on the screen, so the error is followed by its name as the focus comes back
  // to it.
  expect(await heardAfter(app, 'На завтра')).toEqual(['Не вышло. На завтра, кнопка']);
  await app.act('Удалить задачу');
  expect(await heardAfter(app, 'Точно удалить задачу')).toEqual(['Не вышло']);
});
