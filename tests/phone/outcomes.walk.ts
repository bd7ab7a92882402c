/*
 * Plays a screen reader user who presses buttons, and compares the resulting announcements word
 * for word. Three helpers bring the app to the point just before a press: a toast that offers
 * «Отменить», an unsaved note and an unsaved prize. `outcomeOf` then makes the press and returns
 * what was said about it. The tests share one running app between their steps, so a step that
 * opens a sheet or screen also closes it. Where a request has to fail or be slow, `family.spoil`
 * is called before the press that sends it.
 */
import { beforeEach, expect, test } from '@jest/globals';
import { DEMO_CHILD_CODE } from '../../service/demo/demoFamily';
import { phone } from './device/phone';
import { family } from './family';
import { type App, openApp } from './openApp';

beforeEach(async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  // Without this key the app opens a sheet about reminders, and the question on Today isn't
  // announced until that sheet closes, so waiting for «Засчитать» would fail.
  phone.vault.set('tamiro.push-preprompt', '1');
});

const EVENTS = '/calendar/families/demo-family/events';
const NOTES = '/calendar/families/demo-family/notes';
const PRIZES = '/rewards/prizes';

/** The announcement of the outcome, and of the place to which the press leads. */
async function outcomeOf(app: App, press: string, about: RegExp) {
  // Takes away what was said before the press, so that an older announcement can't match `about`.
  await app.listen();
  await app.act(press);
  return app.hear(about);
}

/**
 * Returns with the focus on the toast, whose «Отменить» the callers press next. Today must be open
 * and its question still unheard. It is waited for first, or it could arrive later among the
 * announcements being compared.
 */
async function fileOculist(app: App) {
  // Тамиро has a question on Today, and asks it once.
  await app.hear(/Засчитать/);
  await app.act('Спроси Тамиро');
  await app.type(/Напиши или спроси/, 'Окулист завтра в 15:30');
  await app.act('Добавить');
  await app.waitFor('the toast', () => app.focus()?.startsWith('Записано'));
}

/**
 * Stops before saving, so that a test can still delay the request that «Готово» sends.
 */
async function writeNote(app: App) {
  await app.act('Списки, вкладка');
  await app.act('Заметки');
  await app.act('Новая заметка');
  await app.type('Текст заметки', 'Размер обуви Лизы 31');
}

async function writePrize(app: App) {
  await app.act('Семья');
  await app.act('Новый приз');
  await app.type('Название приза', 'Кино');
}

test('the outcome of a press is announced together with the next focused element', async () => {
  const app = await openApp();
  await fileOculist(app);
  // The pattern matches the outcome and the button separately too. If they were announced one
  // after the other, the list would hold two strings instead of one.
  const undone = await outcomeOf(app, 'Отменить', /отмен|Спроси/i);
  expect(undone).toEqual([expect.stringMatching(/^Отменено\. Спроси Тамиро, кнопка/)]);

  await app.act('Стоматолог');
  await app.act('Изменить');
  await app.type('Название', 'Зубной');
  // «охран» lacks its first letter so that it matches both «Сохранено» and «не сохранилось».
  const edited = await outcomeOf(app, 'Сохранить', /охран|Зубной/);
  expect(edited).toEqual(['Сохранено. Зубной, заголовок']);
  await app.act('Назад');

  await app.act('Списки, вкладка');
  await app.act('Отметить выполненной: Записать Лизу', 'Открыть');
  const moved = await outcomeOf(app, 'На завтра', /завтра|покупки/);
  expect(moved).toEqual(['Перенесено на завтра. В покупки, кнопка']);
  // «На завтра» leaves the sheet open, with the focus on its next button.
  await app.act('Закрыть');

  await writeNote(app);
  expect(await outcomeOf(app, 'Готово', /охран|заметка/)).toEqual([
    'Сохранено. Новая заметка, кнопка',
  ]);

  await writePrize(app);
  const added = await outcomeOf(app, 'Добавить приз', /обавлен|Новый приз/);
  expect(added).toEqual(['Приз добавлен. Новый приз, кнопка']);
});

test('after «Отменить» above the composer, the focus returns to its field', async () => {
  const app = await openApp();
  await fileOculist(app);
  await app.act('Спроси Тамиро');
  await app.type(/Напиши или спроси/, 'Каток в пятницу в 17');
  const undone = await outcomeOf(app, 'Отменить', /отмен|Каток/i);
  // Here the order differs from that on Today: the field is read first with its draft intact, and
  // «Отменено» follows as a second string.
  expect(undone).toEqual(['Каток в пятницу в 17, поле ввода', 'Отменено']);
});

test('«Повторить» above a month without records announces each outcome', async () => {
  // With `times: null` the failure isn't used up by the first load: «Повторить» fails too, until
  // `family.mend()`.
  await family.spoil({ path: EVENTS, method: 'GET', status: 500, times: null });
  const app = await openApp();
  await app.act('Календарь');
  await app.hear(/не загрузились/);
  expect(await outcomeOf(app, 'Повторить', /./)).toEqual(['Записи не загрузились']);
  await family.mend();
  expect(await outcomeOf(app, 'Повторить', /./)).toEqual([
    expect.stringMatching(/^СЕГОДНЯ, .*, заголовок$/),
  ]);
});

test('Тамиро’s toast is announced together with the element that regains the focus', async () => {
  const app = await openApp();
  await app.hear(/Засчитать/);
  await app.act('Спроси Тамиро');
  // With «Как…», the composer takes it for a question.
  await app.type(/Напиши или спроси/, 'Как обычно, бассейн с мамой завтра в 18:30');
  const sent = await outcomeOf(app, 'Отправить', /разбирает|Спроси/);
  expect(sent).toEqual([expect.stringMatching(/^Тамиро разбирает\. Спроси Тамиро, кнопка/)]);
  const added = await outcomeOf(app, 'Добавить', /обавил|Спроси/);
  expect(added).toEqual([expect.stringMatching(/^Добавил в календарь\. Спроси Тамиро, кнопка/)]);
});

test('success is announced only after the service has confirmed it', async () => {
  const app = await openApp();
  await family.spoil({ path: `${EVENTS}/*`, method: 'DELETE', status: 500, times: null });
  await fileOculist(app);
  const kept = await outcomeOf(app, 'Отменить', /отмен|Спроси/i);
  expect(kept).toEqual([expect.stringMatching(/запись осталась\. Спроси Тамиро, кнопка/)]);

  await writeNote(app);
  await family.spoil({ path: NOTES, method: 'POST', delayMs: 3000 });
  // `heard` hands over each announcement once. Calling it here drops the earlier ones, so the
  // silence checked below counts from the press.
  app.heard();
  await app.act('Готово');
  // After 2000 of the 3000 ms the service hasn't answered yet, so nothing may have been said.
  await app.wait(2000);
  expect(app.heard()).toEqual([]);
  await app.waitFor('the note', () => app.heard().join() === 'Сохранено. Новая заметка, кнопка');

  await writePrize(app);
  await family.spoil({ path: PRIZES, method: 'POST', status: 400, message: 'Нельзя' });
  // The pattern would also catch a success or a move to «Новый приз». «Нельзя» alone shows that
  // neither was announced.
  expect(await outcomeOf(app, 'Добавить приз', /Нельзя|обавлен|Новый приз/)).toEqual(['Нельзя']);
});

test('an error is announced without any other text', async () => {
  const app = await openApp();
  await family.spoil({ path: EVENTS, method: 'POST', status: 400, message: 'Нельзя' });
  await app.hear(/Засчитать/);
  await app.act('Спроси Тамиро');
  await app.type(/Напиши или спроси/, 'Окулист завтра в 15:30');
  // The preview of the event is announced as well. It has to be over before the press, because
  // `/./` accepts any text.
  await app.hear(/Событие/);
  expect(await outcomeOf(app, 'Добавить', /./)).toEqual(['Нельзя']);
});

test('after a tick, the focus moves to the child’s next task, or to the title after the last', async () => {
  const { client } = family;
  const { body } = await client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } });
  // Has to come before `openApp`, so that the app starts with the child's session.
  phone.vault.set('tamiro.session-token', body.token);
  const rubbish = {
    requestKey: `app-${'7'.repeat(32)}`,
    recordType: 'TASK',
    title: 'Вынести мусор',
    startsAt: null,
    participantIds: [body.member.id],
  };
  // Sent with the token of `client.signIn()`, not the child's. With this second task in place
  // before the app opens, the first tick has a next task to move to.
  await client.send(`POST ${EVENTS}`, { token: await client.signIn(), body: rubbish });

  const app = await openApp();
  const first = await outcomeOf(app, 'Готово: Сделать уроки', /отмечено|заголовок/);
  const next = 'Сделать уроки, отмечено. Готово: Вынести мусор, флажок, не отмечено';
  expect(first).toEqual([next]);
  const last = await outcomeOf(app, 'Готово: Вынести мусор', /отмечено|заголовок/);
  expect(last).toEqual([expect.stringMatching(/^Вынести мусор, отмечено\. .*, заголовок$/)]);

  // In the lists such a task stays in its place, unticked.
  await app.act('Списки, вкладка');
  const asked = await outcomeOf(app, 'Отметить выполненной: Сделать уроки', /отмечено|проверк/);
  expect(asked).toEqual(['Сделано — ждёт проверки']);
});
