/*
 * Checks the chat screen around the messages: loading and its errors, the status in the header,
 * the ways in and out, and what several devices show at once. The `room` fixture resets the
 * service before each test, and the tests then slow it down, break it or stop it to hold the
 * screen in the state they look at. Other devices are further rooms on the same service, so a
 * change made in one has to show up in another by itself.
 */
import { DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { holdAnswers } from '../holdAnswers';
import { flashOf } from '../joining/phones';
import { anotherRoom, expect, MESSAGES, NEVER_MS, test, thinkFor } from './room';

const SHOWN = '/chat/deliveries/shown';

test('a history that fails to load shows the error, can be retried, and later loads by itself', async ({
  room,
  page,
  service,
}) => {
  const { promise: looked, resolve: goOn } = Promise.withResolvers<void>();
  // `times: 1` holds just the first request, long enough to see the progress bar. Later requests
  // pass at once.
  await page.route(`**${MESSAGES}`, (route) => looked.then(() => route.continue()), { times: 1 });
  // With `times: null` the failure lasts until `service.mend()`, so the retry below fails as well.
  await service.spoil({ path: MESSAGES, status: 500, message: 'Чат прилёг', times: null });
  await room.open();
  await expect(page.getByRole('progressbar', { name: 'Загрузка' })).toBeVisible();

  goOn();
  await expect(page.getByRole('alert')).toContainText('Чат прилёг');
  const asked = async () => (await service.requests(MESSAGES, 'GET')).length;
  // The page may have asked more than once by now, so the retry is proved by a growing count and
  // not by a fixed number.
  const before = await asked();
  await room.press('Повторить');
  await expect.poll(asked).toBeGreaterThan(before);
  await expect(page.getByRole('alert')).toContainText('Чат прилёг');

  await service.mend();
  // Nothing is pressed after the repair. The new answer can appear only if the page loads the
  // history on its own.
  const { id } = await room.api.ask('Что завтра?');
  await expect(room.entry({ id })).toBeVisible();
  await expect.poll(async () => (await service.requests(SHOWN))[0]?.body).toEqual({ ids: [id] });
});

test('the header tells what Тамиро is doing, and keeps its height', async ({
  room,
  page,
  service,
}) => {
  const status = page.getByRole('status');
  await room.api.ask('Привет');
  await room.open();
  await expect(status).toHaveText('');
  // Measured while the status is empty. If the status took up extra height when it appears, the
  // top of the list would move.
  const top = (await room.list.boundingBox())?.y;

  await room.say('Запиши стоматолога');
  await expect(status).toHaveText('ждёт твоего ответа');
  expect((await room.list.boundingBox())?.y).toBe(top);
  await room.press(/^Не надо/);
  await expect(status).toHaveText('');

  // Without an answer from Тамиро, «разбираю» stays for as long as the test needs it.
  await thinkFor(service, NEVER_MS);
  const release = await holdAnswers(page, MESSAGES);
  await room.send('Что в среду?');
  await expect(status).toHaveText('отправляю');
  release();
  await expect(status).toHaveText('разбираю');

  await service.stop();
  await room.send('А в четверг?');
  await expect(status).toHaveText('нет связи · отправлю, когда появится');
  await room.press('Удалить');
  await expect(status).toHaveText('нет связи');
  await expect(room.list.getByText('Что в среду?')).toBeVisible();
});

test('a confirmed card flies to the calendar, which is one tap away', async ({ room, page }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  // This card is already confirmed when the chat opens, so the flight and the `+1` below have to
  // come from the new record.
  const earlier = await room.api.ask('Хор в пятницу в 18');
  await room.api.act(earlier.id, { action: 'confirm' });
  await page.goto('/today');
  await page.getByRole('button', { name: /чат/i }).click();
  await room.say('Врач завтра в 15');

  // Not awaited here, because the row appears only after the press. The same goes for `counted`.
  const flown = page.waitForFunction(
    () => document.querySelector('[data-testid=flying-row]')?.textContent,
  );
  const counted = flashOf(page, '+1');
  await room.press('Добавить');
  expect(await (await flown).jsonValue()).toBe('Врач · Вт, 4 марта, 15:00');
  await counted;
  await expect(page.getByText('+1', { exact: true })).toHaveCount(0);

  await room.press('Открыть календарь');
  await expect(page).toHaveURL('/calendar');
  // Hidden tab bars are counted too, so a second copy left underneath would fail.
  await expect(page.getByRole('tablist', { includeHidden: true })).toHaveCount(1);
});

test('«Назад» leads to Today from a chat that was opened by a deep link', async ({
  room,
  page,
}) => {
  await room.open();
  // The page was opened directly at the chat, so there is no earlier screen of the app to return
  // to.
  await room.press('Назад');
  await expect(page).toHaveURL('/today');
});

test('one member’s devices share a chat; another member has their own, and sees the record', async ({
  room,
  browser,
  service,
}) => {
  // Three apps start in parallel.
  test.slow();
  const tablet = await anotherRoom(browser, service);
  const his = await anotherRoom(browser, service, DEMO_SECOND_ACCOUNT);
  await Promise.all([room.open(), tablet.open(), his.open()]);
  // This draft has to survive the updates that arrive from the other phone.
  await tablet.field.fill('Недописанное');

  const card = await room.say('Окулист завтра в 15');
  await expect(tablet.list.getByText('Окулист завтра в 15', { exact: true })).toHaveCount(1);
  await tablet.press('Добавить');
  await expect(card).toContainText('Добавлено');
  await expect(room.button('Добавить')).toHaveCount(0);
  await expect(tablet.field).toHaveValue('Недописанное');

  // The chats are separate but the calendar is the family's, so his answer names a record that he
  // never saw being made.
  await expect(await his.say('Что завтра?')).toContainText('Окулист');
  await expect(his.list.getByText('Окулист завтра в 15')).toHaveCount(0);
  await expect(room.list.getByText('Что завтра?')).toHaveCount(0);
});
