/*
 * Tests of the chat's list with animations allowed: where it opens, how older pages load, whether
 * the row being read keeps its place, and how the pill leads to cards that still wait for a
 * decision. service.giveChat fills the history with rows numbered from 0, the newest having the
 * highest number, and the tests navigate by those numbers. Rows far out of view leave the
 * document, so a count of zero can mean that a row was scrolled away. watchPlace has to start
 * before the change under test, and its readings are taken after it.
 */
import { holdAnswers } from '../holdAnswers';
import {
  atRest,
  beingRead,
  holdOlderPages,
  numbered,
  roomUnder,
  watchPlace,
  wheel,
  wheelToTop,
  wheelUntil,
} from './reading';
import { expect, MESSAGES, test, thinkFor } from './room';

test.use({ reducedMotion: 'no-preference' });

const pill = (count: number) => `Ждут ответа · ${count}: показать`;

test('a long history opens at its end, and scrolling up loads the older pages', async ({
  room,
  service,
}) => {
  // Distinct cursors are counted, so a page that is fetched twice counts once. Requests for the
  // newest page carry no cursor and drop out, because flatMap flattens the empty array.
  const olderPages = async () => {
    const asked = await service.requests(MESSAGES, 'GET');
    return new Set(asked.flatMap(({ query }) => query.cursor ?? [])).size;
  };
  await service.giveChat({ history: 100 });
  await room.open();
  await expect(numbered(room, 99)).toBeInViewport();
  // Opening the chat must not fetch older pages before anyone scrolls.
  expect(await olderPages()).toBe(0);

  await wheelUntil(room, -2500, numbered(room, 1));
  await expect(room.list.getByRole('heading', { name: '27 февраля' })).toBeVisible();
  await expect(numbered(room, 99)).toHaveCount(0);
  // A page holds 30 rows: the chat opens with 70–99, and the older pages bring 40–69, 10–39 and
  // 0–9, which makes three.
  expect(await olderPages()).toBe(3);

  // A new answer shows after a refetch of the newest page, without waiting for the older ones.
  await holdOlderPages(room.page);
  await thinkFor(service, 1500);
  await expect(await room.say('Что завтра?')).toBeInViewport();
});

test('the scroll position stays when an older page, an answer or the keyboard appears', async ({
  room,
  page,
  service,
}) => {
  await service.giveChat({ history: 100 });
  // The older page is held from before the chat opens, so it can't slip in before the row to watch
  // has been chosen.
  const release = await holdOlderPages(page);
  await room.open();
  await wheelToTop(room);
  const places = await watchPlace(await beingRead(room));

  release();
  // Row 69 is the newest of the older page and arrives above the view, so the test waits for it to
  // be attached rather than visible.
  await numbered(room, 69).waitFor({ state: 'attached' });
  await atRest(room);
  // A single recorded place means that the row hasn't moved since the watch began.
  expect(await places(), 'under the older page').toHaveLength(1);

  await room.api.ask('Врач завтра в 10');
  await expect(room.button(pill(1))).toBeVisible();
  expect(await places(), 'under the answer').toHaveLength(1);

  // The lower window stands for the space that an open keyboard leaves.
  await page.setViewportSize({ width: 390, height: 600 });
  await atRest(room);
  expect(await places(), 'under the keyboard').toHaveLength(1);
});

test('the chat opens at its end, even if the window and the rows grow meanwhile', async ({
  room,
  page,
}) => {
  for (const text of ['Сводка', 'План на завтра', 'Свободно завтра?']) await room.api.ask(text);
  const last = room.entry(await room.api.ask('Купить всё для борща, продукты для оливье и кефир'));
  await room.open();
  await last.waitFor();

  // The narrower width wraps more lines and makes rows taller, while the greater height enlarges
  // the window, so both change before the list has settled.
  await page.setViewportSize({ width: 320, height: 1900 });
  await atRest(room);
  // With a precision of -1 the difference must be below 5, so anything between 23 and 33 pixels
  // under the last row counts as the end.
  await expect.poll(() => roomUnder(room, last)).toBeCloseTo(28, -1);
});

test('the chat reopens at its end, even if new answers are loaded late', async ({
  room,
  service,
}) => {
  await service.giveChat({ history: 60 });
  await room.open();
  // The answers come back once soon and once late after the reopening, and the list has to finish
  // at the new end both times.
  for (const delayMs of [50, 300]) {
    await room.press('Назад');
    await room.api.ask('План на завтра');
    const last = room.entry(await room.api.ask('Сводка'));

    // The delay is set after both questions, so that it falls on the history request of the
    // reopened chat.
    await service.spoil({ path: MESSAGES, method: 'GET', delayMs });
    await room.press('Чат с Тамиро');
    await last.waitFor();
    await expect.poll(() => roomUnder(room, last)).toBeCloseTo(28, -1);
  }
});

test('a decided card is no longer counted as waiting, even beyond the first page', async ({
  room,
  service,
}) => {
  const card = await room.api.ask('Врач завтра в 10');
  // The card and the 28 rows after it fit into the first page of 30. The question and answer added
  // below make 30 newer entries, which push the card onto the second page.
  await service.giveChat({ history: 28 });
  await room.open();
  await expect(room.button(pill(1))).toBeVisible();
  await room.say('Что завтра?');

  // The decision bypasses the page, so the count has to follow the service even for a card that
  // the newest page no longer contains.
  await room.api.act(card.id, { action: 'confirm' });
  await expect(room.button(pill(1))).toHaveCount(0);
});

test('an older page that failed to load is retried', async ({ room, page, service }) => {
  await service.giveChat({ history: 40 });
  // Only the first request with a cursor fails; the next one reaches the service.
  await page.route(/chat\/messages\?cursor/, (route) => route.fulfill({ status: 500 }), {
    times: 1,
  });
  await room.open();
  const failed = page.waitForResponse((answer) => answer.status() === 500);
  // Of 40 rows the newest page holds 10–39, so row 11 is near its top and reaching it asks for the
  // older page. Row 1 can come only from a successful retry.
  await wheelUntil(room, -2500, numbered(room, 11));
  await failed;

  await room.api.ask('Спасибо');
  await wheelUntil(room, -2500, numbered(room, 1));
});

test('a sent message appears at the end at once, and the list never jumps down', async ({
  room,
  page,
  service,
}) => {
  await service.giveChat({ history: 60 });
  await room.open();
  await wheel(room, -1500);
  // The history from before the message lets lastAnswer tell the new answer from those already
  // there.
  const known = await room.api.history();
  const release = await holdAnswers(page, MESSAGES);

  await room.send('Что в среду?');
  await expect(room.list.getByText('Что в среду?')).toBeInViewport({ ratio: 1 });
  await atRest(room);
  // Row 59 was the last one before the message, so its movement shows how the list shifts while
  // the answer comes in.
  const places = await watchPlace(numbered(room, 59));
  release();
  const answer = await room.lastAnswer(known);
  await expect.poll(() => roomUnder(room, answer)).toBeCloseTo(28, -1);

  const heights = await places();
  // The readings equal their own descending sort only if none is larger than the one before: 400,
  // 380, 380 passes, while 400, 380, 390 fails.
  expect(heights).toEqual(heights.toSorted((a, b) => b - a));
});

test('the pill scrolls to the waiting cards above and below, newest first', async ({
  room,
  service,
}) => {
  const older = await room.api.ask('Врач завтра в 10');
  await service.giveChat({ history: 10 });
  const newer = await room.api.ask('Хор в пятницу в 18');
  await service.giveChat({ history: 14 });
  await room.open();

  await room.press(pill(2));
  await expect(room.entry(newer)).toBeInViewport({ ratio: 1 });
  // The card that is now in view is no longer counted, so the pill has dropped from 2 to 1.
  await room.press(pill(1));
  await expect(room.entry(older)).toBeInViewport({ ratio: 1 });

  const newest = await room.api.ask('Окулист в субботу в 11');
  // Three cards are undecided, but the oldest is in view after the last press, which leaves two to
  // count.
  await room.press(pill(2));
  await expect(room.entry(newest)).toBeInViewport({ ratio: 1 });
  await expect.poll(() => roomUnder(room, room.entry(newest))).toBeCloseTo(28, -1);
});

test('a waiting card many pages up is counted at once, and the pill scrolls to it', async ({
  room,
  service,
}) => {
  const card = room.entry(await room.api.ask('Врач завтра в 10'));
  // A hundred newer rows put the card several pages beyond the newest one, yet the pill has to
  // count it without any scrolling.
  await service.giveChat({ history: 100 });
  await room.open();

  await room.press(pill(1));
  await expect(card).toBeInViewport({ ratio: 1 });
  await expect(room.button(pill(1))).toHaveCount(0);
  await card.getByRole('button', { name: 'Добавить' }).click();
  await expect(card).toContainText('Добавлено');
});

test('a half-filled form keeps its text when it is scrolled out of view and back', async ({
  room,
  page,
  service,
}) => {
  await service.giveChat({ history: 60 });
  await room.open();
  const card = await room.say('Врач завтра в 10');
  await card.getByRole('button', { name: 'Поправить' }).click();
  const title = card.getByRole('textbox').first();
  await title.fill('Врач, взять полис');

  await wheelUntil(room, -500, numbered(room, 29));
  // The pill is back because the unfinished card has left the view, and pressing it returns to the
  // form.
  await room.press(pill(1));

  await expect(card).toBeInViewport();
  await expect(title).toHaveValue('Врач, взять полис');
  await expect(page.getByRole('button', { name: /^Ждут ответа/ })).toHaveCount(0);
});

test('an answer is animated when it arrives, not when it is scrolled back into view', async ({
  room,
  page,
  service,
}) => {
  await service.giveChat({ history: 60 });
  // The listener is installed before the app's own scripts run, so it misses no animation. The
  // event bubbles, and closest finds the answer's row even when an element inside it is animated.
  // The count is kept on the body, where a locator can read it.
  await page.addInitScript(() =>
    addEventListener('animationstart', ({ target }) => {
      const row = (target as Element).closest('[data-testid^=answer-]');
      if (row) document.body.dataset.entered = `${Number(document.body.dataset.entered ?? 0) + 1}`;
    }),
  );
  const body = page.locator('body');
  await room.open();
  await room.list.hover();
  const answer = await room.say('Что ты умеешь?');
  // Exactly one also means that none of the 60 rows from the history was animated on opening.
  await expect(body).toHaveAttribute('data-entered', '1');

  await wheelUntil(room, -500, numbered(room, 39));
  // The row has to be gone from the document first. Scrolling back then creates it anew, which is
  // when the animation could wrongly start again.
  await expect(answer).toHaveCount(0);
  await wheelUntil(room, 2500, answer);
  await expect(body).toHaveAttribute('data-entered', '1');
});

test('a screen reader names the sender, and reads every answer once and in order', async ({
  room,
}) => {
  await room.api.ask('Купить гречку');
  await room.open();
  await room.say('Купить сметану');

  // With equal children the list must match completely, so a repeated or additional node fails the
  // test. The backslashes are doubled because the snapshot is a template literal.
  await expect(room.list).toMatchAriaSnapshot(`
    - /children: equal
    - heading "Сегодня"
    - 'group "Ты: Купить гречку"'
    - text: /^[\\d:]+ Добавил в покупки. Гречка$/
    - button "Открыть покупки"
    - button /^Не надо/
    - text: /^[\\d:]+$/
    - 'group "Ты: Купить сметану"'
    - text: /^[\\d:]+ Добавил в покупки. Сметана$/
    - button "Открыть покупки"
    - button /^Не надо/
    - text: /^[\\d:]+$/
  `);
});
