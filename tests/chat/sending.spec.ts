/*
 * Follows a typed message from the input to the service's history when the network is slow, fails
 * or is missing. Tests either send through the page and disturb the request, or put messages in
 * the outbox with `leaveInOutbox` before the page opens. Two things are compared throughout: what
 * the list shows, through `inList`, and what the service has stored, through `saidIn`. The number
 * of POST requests and the record of `watchBubbles` then reveal a repeat that the final state
 * would hide.
 */
import type { Page } from '@playwright/test';
import { SEND } from '../capture/devices';
import { holdAnswers } from '../holdAnswers';
import { happen } from '../shell/happen';
import { inList, leaveInOutbox, saidIn, YESTERDAY } from './dock';
import { expect, MESSAGES, test } from './room';

const WORDS = 'Привет, Тамиро';

/** Counts, at every change of the DOM, how many bubbles contain these words. */
async function watchBubbles(page: Page, words: string) {
  // A bubble's wrappers have the same text, so only elements without children count. The list
  // grows when the number changes: a copy that flashes up gives `[0, 1, 2, 1]`, and not the
  // expected `[0, 1]`.
  const counts = await page.evaluateHandle((text) => {
    const seen = [0];
    new MutationObserver(() => {
      const count = [...document.querySelectorAll('[data-testid="chat-list"] div')].filter(
        (one) => one.childElementCount === 0 && one.textContent === text,
      ).length;
      if (count !== seen.at(-1)) seen.push(count);
    }).observe(document.body, { childList: true, subtree: true });
    return seen;
  }, words);
  return () => counts.jsonValue();
}

test('on a slow network a message appears at once, and the next one can be typed', async ({
  room,
  page,
}) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await room.open();
  // The empty chat has loaded by now, so holding the answers below affects the sending and not the
  // first load.
  await expect(page.getByText('Что запишем?')).toBeVisible();
  const release = await holdAnswers(page, MESSAGES);
  const counts = await watchBubbles(page, WORDS);

  await room.send(WORDS);
  await expect(inList(room, WORDS)).toBeVisible();
  await expect(inList(room, 'отправляю')).toBeVisible();
  await expect(room.button('Голосовое сообщение')).toBeDisabled();
  // Typed without clicking the field, which works only if sending has left the focus there.
  await page.keyboard.type('И ещё');
  // While the first message is on its way, Enter must neither send the draft nor clear it.
  await page.keyboard.press('Enter');

  release();
  await room.lastAnswer();
  await expect(room.field).toBeFocused();
  await expect(room.field).toHaveValue('И ещё');
  expect(await counts()).toEqual([0, 1]);
});

test('a refused message returns to the input, and its retry reuses the key', async ({
  room,
  page,
  service,
}) => {
  await room.open();
  await service.spoil({ ...SEND, status: 429, message: 'Слишком много сообщений' });
  await room.send(WORDS);
  await expect(page.getByRole('alert')).toHaveText('Слишком много сообщений');
  await expect(room.field).toHaveValue(WORDS);
  // The words are back in the input, so a bubble in the list would show them twice.
  await expect(inList(room, WORDS)).toHaveCount(0);

  // The service stores this message, but a proxy replaces the response with an error.
  await service.spoil({ ...SEND, status: 502, message: 'Сервер не ответил', carriedOut: true });
  await room.press('Повторить отправку');
  await expect(page.getByRole('alert')).toHaveText('Сервер не ответил');

  await room.press('Повторить отправку');
  await expect(room.field).toHaveValue('');
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect(inList(room, WORDS)).toHaveCount(1);
  // The first attempt was refused with 429. The second was stored although the page saw 502, so
  // the third, with the same key, gets 409, and the page takes that as delivered.
  const posts = await service.requests(SEND.path, SEND.method);
  expect(posts.map(({ status }) => status)).toEqual([429, 502, 409]);
  await expect.poll(() => saidIn(room)).toEqual([WORDS]);
});

test('a message whose response is lost is never shown or stored twice', async ({
  room,
  page,
  service,
}) => {
  await room.open();
  await expect(page.getByText('Что запишем?')).toBeVisible();
  const counts = await watchBubbles(page, WORDS);
  await service.spoil({ ...SEND, connection: 'cut', carriedOut: true });
  await room.send(WORDS);

  // The second request is the app's own retry, as nothing was pressed after the connection was
  // cut.
  await expect.poll(() => service.requests(SEND.path, SEND.method)).toHaveLength(2);
  await room.lastAnswer();
  expect(await counts()).toEqual([0, 1]);
  await expect.poll(() => saidIn(room)).toEqual([WORDS]);
});

test('ten messages written offline survive a restart and arrive once, in order', async ({
  room,
  page,
  service,
}) => {
  await room.open();
  await expect(page.getByText('Что запишем?')).toBeVisible();
  // After the restart the service can't be asked, so the saved snapshot has to exist before it
  // stops.
  await page.waitForFunction(() => Object.keys(localStorage).some((key) => /snapshot/.test(key)));

  await service.stop();
  // Two equal messages come first, to show that they aren't merged by their text. The other eight
  // run from `Привет 3` to `Привет 10`.
  const messages = ['да', 'да', ...Array.from({ length: 8 }, (_, at) => `Привет ${at + 3}`)];
  for (const [at, text] of messages.entries()) {
    await room.send(text);
    // Waits for each message to be queued before the next is typed, which fixes the order.
    await expect(inList(room, 'ждёт сети')).toHaveCount(at + 1);
  }
  await page.reload();
  // An array checks the number of bubbles and their order as well as their texts.
  await expect(inList(room, /^(да|Привет \d+)$/)).toHaveText(messages);
  await expect(page.getByText('нет связи · отправлю, когда появится')).toBeVisible();

  await service.start();
  // Brings the next attempt forward by the page's clock, without waiting for it in real time.
  await page.clock.fastForward(15_000);
  await expect.poll(() => saidIn(room)).toEqual(messages);
  await expect(inList(room, /^(ждёт сети|отправляю)$/)).toHaveCount(0);
  await expect(inList(room, 'Привет 10')).toHaveCount(1);
  // Ten requests for ten messages: none was sent twice, even though the history alone would look
  // the same.
  await expect.poll(() => service.requests(SEND.path, SEND.method)).toHaveLength(10);
});

test('a message queued yesterday asks first; a refused one can be retried or removed', async ({
  room,
  service,
}) => {
  // The outbox is filled before the page opens, as if the messages were left from an earlier
  // visit.
  await leaveInOutbox(room, [
    { text: 'Вчерашнее', state: 'waiting', createdAt: YESTERDAY },
    { text: 'Лишнее', state: 'failed' },
  ]);
  await room.open();
  // The clock stands at Monday, 3 March, so yesterday is Sunday, 2 March. The note warns that a
  // word like "tomorrow" will now be counted from Monday.
  await expect(inList(room, 'написано вс, 2 мар. — даты посчитаю от сегодня')).toBeVisible();
  await expect(inList(room, 'не отправлено · попробуй ещё раз')).toBeVisible();
  await room.button('Удалить').last().click();
  await expect(inList(room, 'Лишнее')).toHaveCount(0);

  await service.spoil({ ...SEND, status: 400, message: 'Так нельзя' });
  // The input is empty, so this button belongs to the queued message.
  await room.press('Отправить');
  await expect(inList(room, 'не отправлено · Так нельзя')).toBeVisible();
  await room.press('Повторить');
  await expect.poll(() => saidIn(room)).toEqual(['Вчерашнее']);
  await expect(room.button('Удалить')).toHaveCount(0);
});

test('a message unsent since yesterday is mentioned on Today and before signing out', async ({
  room,
  page,
}) => {
  await leaveInOutbox(room, [{ text: 'Окулист завтра', createdAt: YESTERDAY, state: 'waiting' }]);
  await page.goto('/today');
  await room.press('Сообщение не отправлено');
  await expect(inList(room, 'Окулист завтра')).toBeVisible();

  await page.goto('/settings/account');
  const sheet = page.getByRole('dialog');
  await room.press('Выйти');
  await expect(sheet.getByText(/^Твоё сообщение для\sТамиро ещё не\sотправлено/)).toBeVisible();
  await sheet.getByRole('link', { name: 'Посмотреть в чате' }).click();
  // With the message removed nothing can be lost, so signing out no longer asks about it.
  await room.press('Удалить');
  await expect(inList(room, 'Окулист завтра')).toHaveCount(0);
  await page.goBack();
  await room.press(/^Выйти с этого устройства/);
  await expect(page).toHaveURL('/join');
});

test('signing out asks first while a message is on its way', async ({ room, page }) => {
  await room.open();
  const release = await holdAnswers(page, SEND.path);
  await room.send('Запиши окулиста');
  await expect(inList(room, 'отправляю')).toBeVisible();
  // Moves to the settings inside the running app. A `page.goto` would reload the page and break
  // off the request that is being held.
  await happen(page, 'notification-tap', { id: '1', data: { url: '/settings/account' } });
  // The lookahead leaves out the button that starts with «Выйти на всех», which would match as
  // well.
  await room.press(/^Выйти(?! на всех)/);
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByText(/^Твоё сообщение для\sТамиро ещё не\sотправлено/)).toBeVisible();

  // It arrives while she reads: nothing is lost now, and the sheet stays under her finger.
  release();
  // Only the warning goes. The next press looks for its button inside the sheet, so the sheet must
  // still be open.
  await expect(sheet.getByText(/^Твоё сообщение/)).toBeHidden();
  await sheet.getByRole('button', { name: 'Выйти' }).click();
  await expect(page).toHaveURL('/join');
});

test('a double tap on «Удалить» doesn’t delete the message that moves under the finger', async ({
  room,
}) => {
  await leaveInOutbox(room, [
    { text: 'Нужное', state: 'failed' },
    { text: 'Лишнее', state: 'failed' },
  ]);
  await room.open();
  // When the last message goes, the other takes its place under the pointer. `delay` holds each
  // press for 60 ms, closer to a finger than an instant click.
  await room.button('Удалить').last().dblclick({ delay: 60 });
  await expect(inList(room, 'Лишнее')).toHaveCount(0);
  // Works only if the second tap has spared this message.
  await room.press('Повторить');
  await expect.poll(() => saidIn(room)).toEqual(['Нужное']);
});

test('the chips begin a message, send one, or answer a question', async ({ room }) => {
  await room.api.ask('Привет');
  await room.open();
  await room.press('Начать: Напомни');
  await expect(room.field).toHaveValue('Напомни ');
  await expect(room.field).toBeFocused();

  // A single space already hides the chips, but it isn't a message, so the voice button stays.
  await room.field.fill(' ');
  await expect(room.button('Что завтра?')).toHaveCount(0);
  await expect(room.button('Голосовое сообщение')).toBeVisible();
  await room.field.clear();
  await room.press('Что свободно в субботу?');
  await expect(inList(room, 'Что свободно в субботу?')).toBeVisible();
  await room.lastAnswer();

  await room.send('Встреча с классным в пятницу');
  await expect(room.field).toHaveAttribute('placeholder', 'Ответ Тамиро…');
  await room.press('Ответить: в 15:00');
  await expect(inList(room, 'ответ на уточнение')).toBeVisible();
  // `slice(1)` drops the greeting that was sent through the API before the page opened.
  await expect
    .poll(async () => (await saidIn(room)).slice(1))
    .toEqual(['Что свободно в субботу?', 'Встреча с классным в пятницу', 'в 15:00']);
});

test('a question can be answered only once, even on a slow network', async ({
  room,
  page,
  service,
}) => {
  await room.api.ask('Встреча с классным в пятницу');
  await room.open();
  const answers = page.getByRole('button', { name: /^Ответить: / });
  await expect(answers).not.toHaveCount(0);
  // With the history held back, the page has to remember by itself that the question is answered.
  const history = Promise.withResolvers<void>();
  await page.route(/\/chat\/messages\?/, (route) => history.promise.then(() => route.continue()));
  const send = await holdAnswers(page, MESSAGES);

  await room.press('Ответить: в 15:00');
  await expect(answers).toHaveCount(0);
  send();
  // The message that led to the question, and the answer to it.
  await expect.poll(() => service.requests(SEND.path, SEND.method)).toHaveLength(2);
  await expect(room.field).toHaveAttribute('placeholder', 'Напиши Тамиро…');
  // Checked again after the sending has finished, since the old history still ends with the open
  // question and could bring the chips back.
  await expect(answers).toHaveCount(0);
  history.resolve();
  await expect(inList(room, 'ответ на уточнение')).toBeVisible();
});

test('a typed message and an open form are kept while the calendar is open', async ({
  room,
  page,
}) => {
  const title = page.getByRole('textbox', { name: 'Название' });
  await room.open();
  await room.say('Окулист в пятницу в 16:40');
  await room.press('Поправить');
  // Changed but not saved, so the new title exists only in the open form.
  await title.fill('Офтальмолог');
  await room.field.fill('И ещё');
  await room.press('Открыть календарь');
  await expect(page).toHaveURL('/calendar');

  await room.press('Чат с Тамиро');
  await expect(title).toHaveValue('Офтальмолог');
  await expect(room.field).toHaveValue('И ещё');
  // The form has to work after the return, not just look the same: the saved change is the title
  // typed before leaving.
  await room.press('Сохранить');
  await expect(room.list).toContainText('Изменилось: название');
});
