/*
 * Checks what happens to the focus, the announcements and the scroll position when rows are
 * ticked, deleted or moved to another list. With a screen reader, the focus goes to the next row,
 * or to a title when no row is left, and the outcome is read together with it. The last two tests
 * don't turn the screen reader on: they scroll the purchases and check when ticked rows leave and
 * how the offset makes up for them. `ROWS_REST_MS` is the wait after which a ticked row would
 * normally be gone.
 */
import { expect, test } from '@jest/globals';
import { DEMO_FAMILY_CODE } from '../../service/demo/demoFamily';
import { conversationOf } from '../../service/testing/conversation';
import { phone } from './device/phone';
import { bringTo } from './device/reactNative';
import { family } from './family';
import { type App, openApp } from './openApp';

/** Ticked rows stay in place for a moment, then they disappear. */
const ROWS_REST_MS = 2500;

test('a question is announced once, and ticking purchases keeps the focus in the list', async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  // The app has already asked about reminders.
  phone.vault.set('tamiro.push-preprompt', '1');
  const body = { code: DEMO_FAMILY_CODE, displayName: 'Миша' };
  // Sent before the app opens, so that the question is waiting on the first screen.
  await family.client.send('POST /auth/child-requests', { body });
  const app = await openApp();

  const question = 'Миша просится в семью как ребёнок. Даёшь согласие?';
  const heard: string[] = [];
  const listen = async () => heard.push(...(await app.listen()));
  // `push` returns the new length, so this is true once anything has been heard, and what was
  // heard is kept for the comparison at the end.
  await app.waitFor('the question', () => heard.push(...app.heard()) > 0);
  const link = `${question}, ссылка, Открыть «Семью»`;
  await app.waitFor('the question to be read again', () => app.stops().includes(link));

  await app.press('Списки');
  await app.act('Покупки');
  await app.act('Я в магазине');
  await listen();
  await app.act('Отметить купленным: Молоко, 2 л');
  // By then the milk has left the list. The focus must stay where the person has swiped to.
  await app.wait(ROWS_REST_MS);
  await listen();
  await app.act('Вернуть в список: Молоко');
  await app.wait(ROWS_REST_MS);
  await listen();
  await app.press('Сегодня');
  await app.waitFor('Today', () => app.path() === '/today');
  // The whole visit in order. The question is there once although it stayed on the screen, and the
  // waits for rows to leave added nothing. After each press on the milk, the row that follows it
  // is read: the bread in the list, the cheese among what is bought.
  expect(heard).toEqual([
    question,
    'выбрано',
    'включено',
    'Молоко, отмечено. Отметить купленным: Хлеб, кнопка; действия: Изменить',
    'Молоко снова в списке. Вернуть в список: Сыр 300 г, кнопка',
  ]);

  await app.press('Списки');
  await app.act('Отметить купленным: Молоко', 'Изменить');
  await app.waitFor('its sheet', () => app.stops().some((stop) => stop.startsWith('2 л')));
  await app.act('Удалить покупку');
  // Deleting takes two presses: the first only turns the button into this one.
  await app.act('Точно удалить покупку');
  expect(await app.hear(/Хлеб|Удалено/)).toEqual([
    'Удалено. Отметить купленным: Хлеб, кнопка; действия: Изменить',
  ]);
});

test('a purchase is «Куплено» from its tick on, and each failed tick is announced by name', async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  phone.vault.set('tamiro.push-preprompt', '1');
  const path = '/calendar/families/*/purchases/*';
  const refusal = { path, method: 'PATCH', status: 500, message: 'Уже чиним' };
  // The delay leaves a second in which the row is seen as «Куплено» before the refusal arrives.
  // `times: null` makes the second purchase fail as well.
  await family.spoil({ ...refusal, delayMs: 1000, times: null });
  const app = await openApp();
  await app.act('Списки');
  await app.act('Покупки');
  for (const title of ['Молоко', 'Хлеб']) {
    await app.act(`Отметить купленным: ${title}`);
    await app.waitFor('the tick', () =>
      app.stops().some((stop) => stop.startsWith(`Куплено: ${title}`)),
    );
    expect(await app.hear(/не сохранилась/)).toEqual([
      `Отметка «${title}» не сохранилась. Уже чиним`,
    ]);
  }
});

test('a task is one focus stop that announces its tick once, and then offers to undo it', async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  phone.vault.set('tamiro.push-preprompt', '1');
  const app = await openApp();
  await app.act('Списки');
  const title = 'Оплатить кружок';
  // Collects every stop that mentions the task, so a separate stop for its checkbox or its person
  // would make the list longer than one.
  const stops = () => app.stops().filter((stop) => stop.includes(title));
  await app.waitFor('the task', () => stops().length > 0);
  expect(stops()).toEqual([
    `Отметить выполненной: ${title}, Константин Александрович, флажок, не отмечено; действия: Открыть`,
  ]);
  // Lets the tab's own announcement pass, because the `/./` below accepts any text.
  await app.hear(/выбрано/);
  await app.act(`Отметить выполненной: ${title}`);
  const next = expect.stringContaining(`${title}, отмечено. Отметить выполненной: Сделать уроки`);
  expect(await app.hear(/./)).toEqual([next]);

  await app.act('Выполненные дела');
  await app.waitFor('the task among those that are done', () =>
    stops()[0]?.startsWith(`Вернуть в открытые: ${title}, `),
  );
});

test('when a row disappears, the focus moves to the next row, or to the title', async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  phone.vault.set('tamiro.push-preprompt', '1');
  const app = await openApp();
  // The outcome is part of what is read at the focused element, so these patterns can begin with
  // «Удалено» or «Засчитано». Without a focus the text is empty and the wait goes on.
  const isOn = (stop: RegExp) => app.waitFor(`${stop}`, () => stop.test(app.focus() ?? ''));
  await app.act('Списки');
  await app.act('Отметить выполненной: Записать Лизу', 'Открыть');
  await app.act('Удалить задачу');
  await app.act('Точно удалить задачу');
  await isOn(/^Удалено. Отметить выполненной: Полить цветы/);

  await app.act('Сегодня');
  await app.act('Стоматолог');
  await app.act('Ещё');
  await app.act('Отменить запись');
  await app.act('Точно отменить?');
  // The cancelled record stays open, so the focus returns to «Ещё». Only after «Назад» is its row
  // missing from Today, and the focus goes to the date, such as «5 мая, заголовок».
  expect(await app.hear(/Отменено/)).toEqual(['Отменено. Ещё, кнопка']);
  await app.act('Назад');
  await isOn(/^\d+ [а-я]+, заголовок$/);

  await app.act('Семья');
  const accept = 'Засчитать: 2 звезды';
  await app.waitFor('the question', () => app.stops().some((stop) => stop.startsWith(accept)));
  const path = '/calendar/families/demo-family/events/*';
  // The answer takes 400 ms and the row is looked for after 300, while the request is still under
  // way.
  await family.spoil({ path, method: 'PATCH', delayMs: 400 });
  await app.act(accept);
  await app.wait(300);
  // Its row stays until the focus moves on.
  expect(app.stops()).toContainEqual(expect.stringContaining(accept));
  await isOn(/^Засчитано. ЗАДАНИЯ И НАГРАДЫ, заголовок$/);

  await app.act('Память семьи');
  await app.act('Аллергия на орехи');
  await app.act('Удалить сведение');
  await app.act('Точно удалить сведение');
  expect(await app.hear(/Удалено/)).toEqual(['Удалено. Что Тамиро знает, заголовок']);
});

test.each([
  ['somebody is back at the top', (app: App) => app.scrollTo(0)],
  [
    'the app was in the background',
    async (app: App) => {
      // The row gets its full time to leave while nobody is looking, and must be gone after the
      // return.
      bringTo('background');
      await app.wait(ROWS_REST_MS);
      bringTo('active');
    },
  ],
])('in a scrolled page, a ticked row keeps its place until %s', async (_name, settle) => {
  await family.signIn();
  phone.vault.set('tamiro.push-preprompt', '1');
  const app = await openApp();
  await app.press('Списки');
  await app.press(/^Покупки/);
  const isListed = () => app.stops().some((stop) => stop.startsWith('Покупка: Молоко'));
  await app.waitFor('the milk', isListed);
  await app.press('Куплено: Молоко');
  await app.scrollTo(400);
  await app.wait(ROWS_REST_MS);
  // The time is up, but the page is scrolled: if the row left now, everything below it would jump.
  expect(isListed()).toBe(true);
  await settle(app);
  await app.waitFor('the milk to leave', () => !isListed());
});

test('rows that leave a covered list leave what was being read in its place', async () => {
  await family.signIn();
  phone.vault.set('tamiro.push-preprompt', '1');
  const { call } = conversationOf(family.client, await family.client.signIn());
  // This phone's screen has room for 142 rows, and only a longer list can be scrolled.
  for (let batch = 0; batch < 8; batch += 1) {
    // Eight batches of 20 make 160 purchases, from «Товар 0-0» to «Товар 7-19», which is more than
    // the 142 that fit.
    const items = Array.from({ length: 20 }, (_, at) => ({ title: `Товар ${batch}-${at}` }));
    await call('POST /calendar/families/demo-family/purchases/batch', { items });
  }
  const app = await openApp();
  await app.press('Списки');
  await app.press(/^Покупки/);
  await app.press('Куплено: Молоко');
  await app.press('Куплено: Хлеб');
  await app.scrollTo(400);
  // The offset of the latest scroll that the app asked of the phone, or `undefined` before the
  // first.
  const offset = () => phone.nativeCallsOf('scrollTo').at(-1)?.[1];
  // On a busy machine, the rows may need longer than one visit to another tab.
  await app.waitFor('the offset', async () => {
    // Another tab covers the list, and the ticked rows leave it meanwhile.
    await app.press('Сегодня');
    await app.wait(ROWS_REST_MS);
    await app.press('Списки');
    await app.wait(500);
    // The milk and the bread took 2 × 56 = 112 with them from above, so the list must go from 400
    // to 288 to show the same rows as before.
    return offset() === 400 - 2 * 56;
  });
});
