/*
 * Follows chores, stars and prize goals on a child's card, as seen by parents and by the child.
 * Each test starts from a reset service, acts on one or two phones, and checks the screen and
 * often also the stored tasks or the bodies that were sent. A phone learns of another's changes
 * when it polls, which nextPoll brings about without waiting. Races are staged with held or
 * spoiled answers, and taps that depend on timing with a stopped clock.
 */
import { DEMO_CHILD_CODE } from '../../service/demo/demoFamily';
import { foundFamily } from '../../service/testing/foundFamily';
import { A_REQUEST_KEY, EVENTS, lineOn } from '../capture/line';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { choresOn } from '../lists/chores';
import { asAnna, keepSession, MONDAY } from '../people';
import { plan, storedTasks, TASKS } from '../records';
import { stopTime } from '../stopTime';
import { bodiesAt, cardOn, LEVA, LIZA, openCard, openOnOtherPhone } from './card';

const BONUS = '/rewards/bonus';
const GOAL = '/rewards/goal';
const NO_GOAL = 'Цель не выбрана — отметь приз ниже';

// The pages opened by openCard start at the same MONDAY, so the service and the phones agree on
// dates.
test.beforeEach(({ service }) => service.reset(MONDAY));

test('a chore is given, done, checked and paid', async ({ page, browser, service }) => {
  await plan(service, []);
  const anna = await openCard('Анна', LEVA, page, service);
  await expect(anna.text('Открытых заданий нет')).toBeVisible();
  // The number and the word have no space between them in the element's text. The same goes for
  // the other balances here.
  await expect(anna.balance).toHaveText('12звёзд');

  await anna.button('Лёва: задание «Сделать уроки», 2 звезды').click();
  await expect(anna.tasks).toHaveAccessibleName('Сделать уроки. 2 звезды');
  await expect(anna.chore('Сделать уроки')).toBeHidden();

  const leva = await openOnOtherPhone('Лёва', '/lists?tab=tasks', browser, service);
  await choresOn(leva.page).box('Сделать уроки').click();
  // The service must have stored the request for a check before the phone goes to another page,
  // which could abort it.
  await expect.poll(async () => (await storedTasks(service))[0]?.checkRequestedAt).toBeTruthy();
  await leva.page.goto(LEVA);
  await leva.balance.waitFor();
  await leva.nextPoll();
  await expect(leva.tasks).toHaveAccessibleName('Сделать уроки. Ждёт проверки. 2 звезды');
  // The pattern covers the buttons that belong to adults: accepting, adding stars, giving a task
  // and the suggested chores.
  await expect(leva.button(/^(Засчитать|Добавить \d|Дать задание)|: задание/)).toHaveCount(0);

  await anna.nextPoll();
  await expect(anna.text('Лёва · готово, ждёт тебя')).toBeVisible();
  await expect(anna.tasks).toHaveCount(0);
  // A chore that waits for its check pays nothing yet. The 2 stars come when Anna accepts it: 12 +
  // 2 = 14.
  await expect(anna.balance).toHaveText('12звёзд');
  await anna.button('Засчитать: 2 звезды').click();
  await expect(anna.balance).toHaveText('14звёзд');

  await leva.nextPoll();
  await expect(leva.balance).toHaveText('14звёзд');
  await expect(leva.text('14 / 60')).toBeVisible();
  await expect(leva.history.first()).toHaveAccessibleName('Сделать уроки, 3 марта: +2');
  await expect(leva.text('Пока заданий нет')).toBeVisible();
  await leva.page.close();

  // The row now is tomorrow's homework, a new task.
  await anna.chore('Сделать уроки').click();
  await expect(anna.tasks).toHaveAccessibleName('Сделать уроки. 2 звезды');
});

test('three taps at an ordinary pace each accept the task that was shown under the finger', async ({
  page,
  service,
}) => {
  const { send } = service.client;
  // The rewards are 1, 2 and 3 stars, so each accept button has its own name, and the sum shows
  // whether all three were accepted.
  const chores = ['Пол', 'Посуда', 'Кот'].map((title, index) => ({
    title,
    participantIds: ['demo-leva'],
    rewardStars: index + 1,
    needsCheck: true,
  }));
  // The chores are marked as done with the child's own token, which leaves them waiting for an
  // adult's check.
  const { token } = (await send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } })).body;
  for (const id of await plan(service, chores)) {
    await send(`PATCH /calendar/families/demo-family/events/${id}`, {
      token,
      body: { done: true },
    });
  }
  const card = await openCard('Анна', LEVA, page, service);
  const answers = ['1 звезду', '2 звезды', '3 звезды'].map((stars) =>
    card.button(`Засчитать: ${stars}`).boundingBox(),
  );
  // All three places are measured before the first tap. The taps go to these points, not to the
  // buttons, so a row that moved up too early would be hit by mistake.
  const places = await Promise.all(answers);
  await stopTime(page);
  for (const place of places) {
    await page.mouse.click((place?.x ?? 0) + 30, (place?.y ?? 0) + 15);
    // With the clock stopped, exactly 1.2 seconds of page time pass between taps, however slow the
    // machine is.
    await page.clock.runFor(1200);
  }
  await page.clock.resume();
  // 12 + 1 + 2 + 3 = 18. A tap that missed, or accepted nothing, would leave fewer.
  await expect(card.balance).toHaveText('18звёзд');
  await expect(card.tasks).toHaveCount(0);
});

test('after a chore is given, the next chip stays under the finger', async ({ page, service }) => {
  await plan(service, []);
  const card = await openCard('Анна', LEVA, page, service);
  const [first, next] = [card.chore('Убрать комнату'), card.chore('Сделать уроки')];
  // A trial click scrolls to the chip and waits until it can be pressed, but doesn't press it. The
  // real click then needn't scroll.
  await first.click({ trial: true });
  await stopTime(page);
  await first.click();
  // The place is taken right after the press, while the stopped clock holds back timed changes to
  // the layout.
  const { x = 0, y = 0 } = (await next.boundingBox()) ?? {};
  // Moves the page's time on by 50 ms with each poll, because the page may need its timers to get
  // the request through.
  const given = () => page.clock.runFor(50).then(() => storedTasks(service));
  await expect.poll(given).toHaveLength(1);
  // Leaves the page half a second to show the new task. The next chip must still be at the
  // measured point after that.
  await page.clock.runFor(500);
  await page.mouse.click(x + 20, y + 15);
  await page.clock.resume();
  await expect(card.tasks).toHaveCount(2);
  await expect(card.tasks.filter({ hasText: 'Сделать уроки' })).toBeVisible();
});

test('a task whose response was lost is created only once', async ({ page, service }) => {
  await plan(service, []);
  // The service creates the task but answers with 502, so the app has to find out for itself that
  // it exists.
  const lost = { path: EVENTS, method: 'POST', status: 502, carriedOut: true };
  const card = await openCard('Анна', LEVA, page, service);
  const alert = page.getByRole('alert');
  await service.spoil(lost);
  await card.chore('Вынести мусор').click();
  // Waits for either outcome first. A check for no alert would otherwise pass before anything had
  // happened.
  await alert.or(card.tasks).first().waitFor();
  expect(await alert.count()).toBe(0);
  await expect(card.tasks).toHaveAccessibleName('Вынести мусор. 1 звезда');

  await service.spoil(lost);
  // Now the tasks can't be read either, until the service is mended. The app can't tell whether
  // the chore was created, so it has to report an error.
  await service.spoil({ path: TASKS, status: 500, times: null });
  await card.chore('Убрать комнату').click();
  await expect(alert).toContainText('Задание не сохранилось.');
  // Holds back the tasks while the chore is pressed again. Its chip stays disabled until they
  // arrive, but the others can still be used.
  const release = await holdAnswers(page, TASKS, 'GET');
  await service.mend();
  await card.chore('Убрать комнату').click();
  await expect(card.chore('Убрать комнату')).toBeDisabled();
  await expect(card.chore('Почистить зубы')).toBeEnabled();
  release();

  await expect(card.tasks).toHaveCount(2);
  await expect.poll(() => storedTasks(service)).toHaveLength(2);
  // Three presses, but two requests: the last press finds its chore among the stored tasks and
  // sends nothing.
  await expect.poll(() => bodiesAt(service, EVENTS)).toHaveLength(2);
  await expect
    .poll(async () => (await bodiesAt(service, EVENTS))[0])
    .toEqual({
      requestKey: A_REQUEST_KEY,
      recordType: 'TASK',
      title: 'Вынести мусор',
      startsAt: null,
      participantIds: ['demo-leva'],
      visibility: 'FAMILY',
      rewardStars: 1,
      needsCheck: true,
    });
});

test('until the tasks have loaded, the card neither says “none” nor suggests any', async ({
  page,
  service,
}) => {
  await service.spoil({ path: TASKS, times: null, status: 500, message: 'Что-то сломалось' });
  // The read is first held and then fails, so one test covers both the loading state and the
  // error.
  const release = await holdAnswers(page, TASKS, 'GET');
  const card = await openCard('Анна', LEVA, page, service);
  const guesses = card.text('Открытых заданий нет').or(card.button(/^Лёва: задание/));
  // Shows that the card has been drawn. On an empty page the count of zero below would prove
  // nothing.
  await expect(card.button('Дать задание: Лёва')).toBeVisible();
  await expect(guesses).toHaveCount(0);

  release();
  await expect(card.text('Что-то сломалось')).toBeVisible();
  await expect(guesses).toHaveCount(0);

  await service.mend();
  // The next poll alone must bring the tasks back, without a reload.
  await card.nextPoll();
  await expect(card.tasks).toHaveAccessibleName(/^Сделать уроки/);
  await expect(card.chore('Вынести мусор')).toBeVisible();
});

test('a double tap on a child’s tile gives no stars on the card', async ({ page, service }) => {
  const card = await openCard('Анна', '/family', page, service);
  const tile = card.button(/^Лёва: 12 звёзд/);
  const one = card.button('Добавить 1 звезду');
  await tile.click();
  await one.click({ trial: true });
  // The trial click may have scrolled the card.
  await card.button('Назад').evaluate((element) => element.scrollIntoView({ block: 'end' }));
  // The point where the button stands on the open card. The tile is then moved to the same height,
  // so that both taps of the double tap land on one spot.
  const { x = 0, y = 0 } = (await one.boundingBox()) ?? {};
  await card.button('Назад').click();
  await tile.click({ trial: true });
  // Scrolls the tile to where the button will appear.
  await tile.evaluate((element, top) => {
    // With this margin, scrollIntoView stops when the tile's top is y pixels below the top of the
    // screen.
    element.style.scrollMarginTop = `${top}px`;
    element.scrollIntoView();
  }, y);
  // A precision of -1 allows a difference of less than 5 pixels.
  expect((await tile.boundingBox())?.y).toBeCloseTo(y, -1);

  await stopTime(page);
  await page.mouse.click(x + 20, y + 20);
  // Frame by frame, since together they must take less time than a double tap.
  await expect.poll(() => page.clock.runFor(16).then(() => one.isVisible())).toBe(true);
  // The button is visible now and lies under this second tap, which must not count.
  await page.mouse.click(x + 20, y + 20);
  await page.clock.resume();

  // A deliberate press does count: 12 + 3 = 15. Had the second tap given a star, the balance would
  // be 16 and the service would have two bodies.
  await card.button('Добавить 3 звезды').click();
  await expect(card.balance).toHaveText('15звёзд');
  await expect.poll(() => bodiesAt(service, BONUS)).toEqual([{ memberId: 'demo-leva', delta: 3 }]);
});

test('two adults give and take stars, and the balance never falls below zero', async ({
  page,
  browser,
  service,
}) => {
  // Takes 3 stars to leave her with just one, which both adults will try to take.
  await asAnna(service, `POST ${BONUS}`, { memberId: 'demo-elizaveta', delta: -3 });
  const anna = await openCard('Анна', LIZA, page, service);
  const papa = await openOnOtherPhone('Константин', LIZA, browser, service);
  await expect(papa.balance).toHaveText('1звезда');
  // His phone gets no new balance until this is released, so it goes on showing the star.
  const letHimKnow = await holdAnswers(papa.page, '/rewards', 'GET');

  await anna.button('Снять 1 звезду').click();
  await expect(anna.balance).toHaveText('0звёзд');
  await expect(anna.button('Снять 1 звезду')).toBeDisabled();
  await expect(anna.history.first()).toHaveAccessibleName('Штраф, 3 марта: −1');

  // His cached balance still has the star that she has taken.
  await papa.button('Снять 1 звезду').click();
  // The service refuses to go below zero, whatever his phone still shows.
  await expect(papa.page.getByRole('alert')).toContainText('Штраф не сохранился.');
  letHimKnow();
  await expect(papa.balance).toHaveText('0звёзд');

  await papa.button('Добавить 3 звезды').click();
  await expect(papa.balance).toHaveText('3звезды');
  await anna.button('Добавить 1 звезду').click();
  // 0 + 3 + 1 = 4, so Anna's phone also takes in the stars that he gave.
  await expect(anna.balance).toHaveText('4звезды');
  await expect(anna.history.first()).toHaveAccessibleName('Бонус, 3 марта: +1');
  await papa.page.close();
});

test('a failed bonus is reported, and the balance shows what the service has stored', async ({
  page,
  service,
}) => {
  const card = await openCard('Анна', LEVA, page, service);
  const three = card.button('Добавить 3 звезды');
  // The connection drops for every attempt until the service is mended, so nothing is stored and
  // the balance stays at 12.
  await service.spoil({ path: BONUS, connection: 'drop', times: null });
  await three.click();
  await expect(page.getByRole('alert')).toContainText('Бонус не сохранился.');
  await expect(card.balance).toHaveText('12звёзд');

  await service.mend();
  // This time the stars are stored although the answer is an error. The balance must become 15: no
  // change would hide the bonus, and 18 would mean that it was given twice.
  await service.spoil({ path: BONUS, status: 502, carriedOut: true });
  await three.click();
  await expect(card.balance).toHaveText('15звёзд');

  // The error is reported even if the card has been closed.
  await service.spoil({ path: BONUS, status: 500, message: 'Что-то сломалось' });
  const release = await holdAnswers(page, BONUS);
  await three.click();
  // The buttons are disabled while a bonus is on its way, so this also shows that it was sent
  // before the card is closed.
  await expect(card.button('Добавить 1 звезду')).toBeDisabled();
  await card.button('Назад').click();
  await expect(page).toHaveURL('/family');
  release();
  await expect(page.getByText('Бонус не сохранился. Что-то сломалось')).toBeVisible();
});

test('the last of two prizes tapped quickly becomes the goal, even if the first response is slow', async ({
  page,
  service,
}) => {
  // Slows down the first choice. If the second one overtook it, the first would be stored last and
  // win.
  await service.spoil({ path: GOAL, delayMs: 1500 });
  const card = await openCard('Анна', LEVA, page, service);
  await card.button('Копить на «Мороженое»').click();
  await card.button('Копить на «Час игры с папой»').click();
  await expect(card.text('Копилка: «Час игры с папой»')).toBeVisible();
  await expect.poll(() => bodiesAt(service, GOAL)).toHaveLength(2);
  // After the reload the goal comes from the service, not from what the page remembered of the
  // taps.
  await page.reload();
  await expect(card.text('Копилка: «Час игры с папой»')).toBeVisible();
});

test('when parent and child change the goal at once, both phones end up with the same one', async ({
  page,
  browser,
  service,
}) => {
  // Holds the goal request on Anna's phone only, so that the child's choice gets in between.
  const release = await holdAnswers(page, GOAL);
  const anna = await openCard('Анна', LEVA, page, service);
  const leva = await openOnOtherPhone('Лёва', LEVA, browser, service);

  await anna.button('Копить на «Час игры с папой»').click();
  await leva.button('Копить на «Мороженое»').click();
  await expect(leva.text('Копилка: «Мороженое»')).toBeVisible();
  // The prize costs 5 stars. He has 12, but the progress stops at the price.
  await expect(leva.text('5 / 5')).toBeVisible();
  release();
  await expect(anna.text('Копилка: «Час игры с папой»')).toBeVisible();

  await leva.nextPoll();
  // This button appears on his phone once the poll has brought him Anna's choice, which replaced
  // his own.
  await leva.button('Час игры с папой: цель, снять').click();
  await expect(leva.text(NO_GOAL)).toBeVisible();
  await anna.nextPoll();
  await expect(anna.text(NO_GOAL)).toBeVisible();
  // The child's request came first and Anna's second, which is why her prize stands. A child's
  // request names no member, while a parent's has to say whose goal it is. A null prize clears the
  // goal.
  await expect
    .poll(() => bodiesAt(service, GOAL))
    .toEqual([
      { prizeId: expect.any(String) },
      { prizeId: expect.any(String), memberId: 'demo-leva' },
      { prizeId: null },
    ]);
  await leva.page.close();
});

for (const [way, address] of [
  ['from the tab', '/family'],
  ['by a link', LEVA],
] as const) {
  test(`«Дать задание» on a card opened ${way} writes a task for the child`, async ({
    page,
    service,
  }) => {
    const card = await openCard('Анна', address, page, service);
    // One run reaches the card from the family tab, the other starts on it, with no earlier screen
    // of the app to return to.
    if (address === '/family') await card.button('Открыть карточку: Лёва').click();
    await card.button('Дать задание: Лёва').click();

    // The field must have the focus already, because the keyboard types wherever the focus is.
    await expect(lineOn(page).field).toBeFocused();
    await expect(page).toHaveURL('/lists');
    await page.keyboard.type('Покормить кота');
    await page.keyboard.press('Enter');
    await expect(choresOn(page).row('Покормить кота')).toBeVisible();
    // The typed text names nobody, so the child's id must have been carried over from the card.
    await expect
      .poll(() => bodiesAt(service, EVENTS))
      .toMatchObject([{ recordType: 'TASK', participantIds: ['demo-leva'] }]);
  });
}

test('a child sees no balance until the family has given its first stars', async ({
  page,
  service,
}) => {
  // A newly founded family has no stars yet, unlike the demo family, whose balances the other
  // tests rely on.
  const olga = await foundFamily(service.client);
  const sonya = await olga.addChild('Соня');
  await page.clock.install({ time: MONDAY });
  await keepSession(page, sonya.token);
  // The wait is set up before the page opens. Without it, the hidden balance could simply mean
  // that the rewards hadn't loaded yet.
  const loaded = page.waitForResponse((answer) => answer.url().endsWith('/rewards') && answer.ok());
  await page.goto(`/member/${sonya.id}`);
  const card = cardOn(page);
  await loaded;
  await expect(page.getByText('Пока ничего.')).toBeVisible();
  await expect(card.balance).toBeHidden();

  await olga.call(`POST ${BONUS}`, { memberId: sonya.id, delta: 1 });
  await card.nextPoll();
  await expect(card.balance).toHaveText('1звезда');
  await expect(card.text('Призы придумает взрослый')).toBeVisible();
});
