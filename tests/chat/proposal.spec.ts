/*
 * Drives the chat's proposal cards in the browser, from a phrase to the final state of the card.
 * Most tests put the phrase through the API with `proposed`, so the card is already in the history
 * when the page opens, and then press its controls. The results are read from the card's text,
 * from the action bodies that the service received, and, where a record matters, from the calendar
 * through `planned`. Bodies are usually compared as a complete ordered list, so an extra request
 * from a double tap fails the test too. Failures are queued with `service.spoil` before the press
 * that has to meet them.
 */
import type { Locator, Page } from '@playwright/test';
import { calendarOn } from '../calendar/tab';
import { holdAnswers } from '../holdAnswers';
import { MONDAY } from '../people';
import { ACTIONS, anotherRoom, expect, LOST, REFUSED, type Room, test } from './room';

const FAMILY = '/calendar/families/demo-family';
/**
 * The room's clock stands at Monday, 3 March 2025, so Friday here is 7 March, the date that the
 * cards below show.
 */
const OCULIST = 'Окулист в пятницу в 16:40';
/**
 * Unlike the other phrases, this one is saved without a confirmation, so its card offers an undo
 * instead of «Добавить».
 */
const FICUS = 'Напомни завтра в 11 полить фикус';
const TOO_LATE = 'Уже не отменить';
const FAMILY_NOTE = /^Напомню, как принято в семье/;

/**
 * `open` waits for the input and not for the card. The returned locator is looked up anew at each
 * use, so it is the caller's first expectation that waits for the card to appear.
 */
async function proposed(room: Room, text: string) {
  const entry = await room.api.ask(text);
  await room.open();
  return room.entry(entry);
}

/**
 * Asks the service and not the page, so it tells what was really stored. It sees one week from
 * Monday and compares whole titles; without a match it returns an empty array.
 */
async function planned(room: Room, title: string) {
  const week = `from=${MONDAY}&to=2025-03-10T00:00:00.000Z`;
  const { events } = await room.api.call(`GET ${FAMILY}/events?${week}`);
  return events.filter((event: { title: string }) => event.title === title);
}

/**
 * Finds the switches of all the records in the card. With two records, a press needs `.first()` or
 * `.last()`, because Playwright refuses to act on a locator that matches two elements.
 */
const privacy = (card: Locator) => card.getByRole('switch', { name: 'Только я' });

/**
 * Records an element's text when it appears, and for how long it then ignores presses. Observed in
 * the page, since on a busy machine Playwright may look too late.
 */
async function watchFor(page: Page, selector: string) {
  // The promise is wrapped in an object on purpose. `evaluateHandle` waits for a promise that is
  // returned directly, so the test would hang here, before the press that makes the element
  // appear.
  const watch = await page.evaluateHandle(
    (wanted) => ({
      seen: new Promise((resolve) => {
        const observer = new MutationObserver(() => {
          const found = document.querySelector(wanted);
          if (!found) return;
          // Stops at the first match, so a later element with the same selector can't start a
          // second measurement.
          observer.disconnect();
          const { textContent: text } = found;
          const cameAt = performance.now();
          // Checks the style once per frame while the element ignores presses. It resolves at the
          // first frame in which presses are accepted or the element has left the page, so for an
          // element that is removed while resting, `restMs` is its lifetime.
          const look = () => {
            const isResting = getComputedStyle(found).pointerEvents === 'none';
            if (isResting && found.isConnected) requestAnimationFrame(look);
            else resolve({ text, restMs: performance.now() - cameAt });
          };
          look();
        });
        // Reacts to added and removed nodes, not to attributes. An element that is already there
        // is noticed only at the next such change.
        observer.observe(document.body, { childList: true, subtree: true });
      }),
    }),
    selector,
  );
  // Can be called long after the element has gone, since the settled promise keeps its result in
  // the page.
  return () => watch.evaluate(({ seen }) => seen as Promise<{ text: string; restMs: number }>);
}

test.describe('in motion', () => {
  test.use({ reducedMotion: 'no-preference' });

  test('one tap adds the record, which flies to the calendar and leads to its day', async ({
    room,
    page,
  }) => {
    await room.open();
    const card = await room.say(OCULIST);
    // Neighbouring elements join without a space in the text, hence `Окулист16:40Пт`. `\s` also
    // accepts a no-break space, which a plain space in a pattern wouldn't match.
    await expect(card).toContainText(
      /Проверь, всё ли\sверно:НОВОЕ СОБЫТИЕ.*Окулист16:40Пт, 7 марта/,
    );
    await expect(card).not.toContainText('Я услышал');
    // Set up before the press, since the row could otherwise fly past before anyone looks.
    const flight = await watchFor(page, '[data-testid="flying-row"]');
    // The second tap must not send anything: the list of actions below holds a single `confirm`.
    await room.button('Добавить').dblclick();

    expect(await flight()).toMatchObject({ text: 'Окулист · Пт, 7 марта, 16:40' });
    await expect.poll(() => room.actions()).toEqual([{ action: 'confirm' }]);
    await expect.poll(() => planned(room, 'Окулист')).toHaveLength(1);
    await room.press('Добавлено: Окулист · Пт, 7 марта, 16:40 — открыть в календаре');
    await expect(calendarOn(page).selected).toHaveAccessibleName(/^пятница, 7 марта/);
    await expect(room.button(/^Окулист, 16:40/)).toBeVisible();
  });
});

test('a card is disabled during its request, and an error leaves it unchanged', async ({
  room,
  page,
  service,
}) => {
  const card = await proposed(room, OCULIST);
  await service.spoil({ path: ACTIONS, status: 500, message: 'Не получилось записать' });
  // Keeps the request unfinished until `release`, so the checks of the disabled controls don't
  // race with the response.
  const release = await holdAnswers(page, ACTIONS);
  await room.press('Добавить');
  // The pressed button is marked as busy, while the card's other controls are disabled.
  await expect(room.button('Добавить')).toHaveAttribute('aria-busy', 'true');
  for (const control of [room.button('Поправить'), room.button('Не надо'), privacy(card)]) {
    await expect(control).toBeDisabled();
  }
  await expect(room.button(FAMILY_NOTE)).toHaveCount(0);

  release();
  await expect(card.getByRole('alert')).toHaveText('Не получилось записать');
  await room.press('Не надо');
  // A string in `toHaveText` has to equal the whole text, so this also proves that the alert and
  // the buttons are gone.
  await expect(card).toHaveText('Не добавленоОкулист · Пт, 7 марта, 16:40');
  // The failed `confirm` is listed as well, because the service records a request that it answers
  // with an error.
  await expect.poll(() => room.actions()).toEqual([{ action: 'confirm' }, { action: 'reject' }]);
  expect(await planned(room, 'Окулист')).toEqual([]);
});

test('a retry after a lost response doesn’t add the record twice', async ({
  room,
  page,
  service,
}) => {
  const card = await proposed(room, OCULIST);
  // The card has to be on the page before the history is held back below, or it would not load at
  // all.
  await expect(room.button('Добавить')).toBeVisible();
  const history = Promise.withResolvers<void>();
  // Later history requests wait, so the page can't learn from them yet that the record was added.
  // The pattern stops at the query or the end of the address, which lets deeper paths through.
  await page.route(/\/chat\/messages(\?|$)/, (route) =>
    history.promise.then(() => route.continue()),
  );
  // The service carries out the action, but the page sees a broken connection and has to show an
  // error.
  await service.spoil({ path: ACTIONS, connection: 'cut', carriedOut: true });
  await room.press('Добавить');
  await expect(card.getByRole('alert')).toBeVisible();
  await room.press('Добавить');
  await expect.poll(room.actions).toHaveLength(2);
  // The service has added the record, so the request can't be cancelled.
  await expect(room.button('Не надо')).toBeDisabled();

  history.resolve();
  await expect(card).toHaveText('ДобавленоОкулист · Пт, 7 марта, 16:40');
  // Two `confirm` requests have arrived by now, yet the calendar holds one record.
  await expect.poll(() => planned(room, 'Окулист')).toHaveLength(1);
});

test('questions replace the card’s controls until all are answered', async ({ room, page }) => {
  // The five records are numbered from 0 in the order of the phrase: dentist, parents' meeting,
  // party, collecting the children, cinema. `recordIndex` in the expected actions counts the same
  // way.
  const card = await proposed(
    room,
    'Стоматолог завтра в 12; родительское собрание завтра в 13; ёлка для детей в среду в 17; забрать детей в среду в 19; кино для детей в четверг в 18',
  );
  // Has to watch before «Добавить все», because the time is measured from the moment when the
  // button appears.
  const insisting = await watchFor(page, '[aria-label="Создать всё равно"]');
  await room.press('Добавить все');
  // The button appears under the finger, where a slow double tap would press it.
  expect((await insisting()).restMs).toBeGreaterThan(700);
  await expect(card).toContainText('уже в календаре: «Стоматолог», вт, 4 марта, 10:00');
  await expect(privacy(card)).toHaveCount(0);
  await expect(room.button('Поправить').or(room.button(FAMILY_NOTE))).toHaveCount(0);

  // The second tap falls where the next question comes up. It must not answer it: the actions
  // contain one `skip`, and the meeting is still asked about.
  await room.button('Не создавать').dblclick();
  await expect(card).toContainText('«Родительское собрание»');
  await room.press('Создать всё равно', 'Вся семья');
  // Waits for the question about the party to go, so that «Лёва» is pressed for record 3 and not
  // for record 2.
  await expect(card).not.toContainText('Ёлка');
  await room.press('Лёва');
  await expect(card).not.toContainText('Забрать');
  await room.press('Не надо — не записывать');

  // Records 1, 2 and 3 were added, 0 was skipped and 4 rejected, which gives 3 of 5. The card
  // names the first added one and counts the other two.
  await expect(card).toContainText('Добавлено 3 из 5Родительское собрание и ещё 2');
  await expect
    .poll(() => room.actions())
    .toEqual([
      { action: 'confirm' },
      { action: 'skip', recordIndex: 0 },
      { action: 'confirm', recordIndex: 1, force: true },
      { action: 'who', recordIndex: 2, all: true },
      { action: 'who', recordIndex: 3, memberIds: ['demo-leva'] },
      { action: 'reject', recordIndex: 4 },
    ]);
});

test('each control shows an error, and then the success of a retry with a lost response', async ({
  room,
  page,
  service,
}) => {
  // Triples the timeout, since four controls go through a refusal and a lost response each.
  test.slow();
  const card = await proposed(room, 'Стоматолог в среду в 12');
  // The controls have different roles, so they are found by label. `exact` has no effect on a
  // regular expression, and `FAMILY_NOTE` still matches by its beginning.
  const named = (name: string | RegExp) => page.getByLabel(name, { exact: true });
  const tap = (name: string | RegExp) => named(name).click();

  // `before` are the presses that lead to the control; `after` is the card's text on success.
  for (const { before, control, after } of [
    { before: [], control: 'Только я', after: /Только я/ },
    { before: [FAMILY_NOTE, 'За час'], control: 'Готово', after: /Напомню за\sдень, за\sчас/ },
    { before: ['Поправить', '18:00'], control: 'Сохранить', after: /18:00.*новое время/ },
    { before: [], control: 'Заменить запись от вт, 4 марта, 10:00', after: /^Добавлено/ },
  ]) {
    for (const name of before) await tap(name);
    // The refusal is queued once the control is there, so that it meets the request of this
    // control.
    await named(control).waitFor();
    await service.spoil(REFUSED);
    await tap(control);
    await expect(card.getByText(REFUSED.message)).toBeVisible();
    await expect(card).not.toHaveText(after);

    // Only the sheet closes without waiting for the response.
    if (control === 'Готово') for (const name of before) await tap(name);
    // The action succeeds but its response is cut off, so the card has to reach the new text
    // without that response. The next round goes on with the same card, which is why the
    // replacement that ends in «Добавлено» comes last.
    await service.spoil(LOST);
    await tap(control);
    await expect(card).toHaveText(after);
    await expect(card.getByRole('alert')).toHaveCount(0);
  }
});

test('a long press on the form or the sheet doesn’t open the feedback', async ({ room, page }) => {
  const card = await proposed(room, OCULIST);
  const feedback = page.getByRole('dialog', { name: 'Что не так?' });
  // The page's clock is moved by a second while the button is down. The app's timers see a long
  // press, and the test doesn't wait for it.
  const restOn = async (words: string) => {
    await page.getByText(words, { exact: true }).hover();
    await page.mouse.down();
    await page.clock.runFor(1000);
    await page.mouse.up();
  };

  await room.press(FAMILY_NOTE);
  await restOn('Напомню за день');
  await room.press('Готово', 'Поправить');
  await restOn('ПРАВКА');
  await room.press('Отмена');
  // Waits until the card is back after the form, because the check for zero dialogs would pass at
  // once.
  await expect(card).toContainText('Окулист');
  await expect(feedback).toHaveCount(0);

  // The same press on the card itself does open the dialog, which proves that the presses above
  // were long enough to count.
  await restOn('НОВОЕ СОБЫТИЕ');
  await expect(feedback).toBeVisible();
});

test('a similar record is replaced', async ({ room }) => {
  const card = await proposed(room, 'Стоматолог в среду в 12');
  // Read before the replacement, while the demo family's own dentist record is the one match. Its
  // id must come back as `eventId`: the existing record is moved, and no `confirm` is sent.
  const [{ id }] = await planned(room, 'Стоматолог');
  await room.press('Заменить запись от вт, 4 марта, 10:00');
  await expect(card).toContainText('Добавлено');
  await expect
    .poll(() => room.actions())
    .toEqual([{ action: 'move', recordIndex: 0, eventId: id }]);
});

test('privacy and reminders are set for one record, and both phones show the same', async ({
  room,
  page,
  browser,
  service,
}) => {
  const card = await proposed(room, 'Каток в пятницу в 12; массаж в субботу в 19');
  // The massage is the second record, so its actions carry `recordIndex: 1`.
  await privacy(card).last().click();
  await expect(privacy(card).last()).toBeChecked();

  await room.press(FAMILY_NOTE);
  const sheet = page.getByRole('dialog');
  // The sheet sets reminders for one record at a time, and this choice decides which one.
  await sheet.getByRole('radio', { name: 'Массаж' }).click();
  await sheet.getByText('За час', { exact: true }).click();
  await room.press('Готово');
  await expect(room.button('Напомню за день, за час — изменить')).toBeVisible();
  // The reminder body carries the full set and not just the change: the day before (1440 minutes)
  // was there already, and the hour (60) is added.
  await expect
    .poll(() => room.actions())
    .toEqual([
      { action: 'visibility', recordIndex: 1 },
      { action: 'reminder', recordIndex: 1, reminderOffsetsMin: [60, 1440] },
    ]);

  // The same account on another phone. What is pressed there has to reach the first page without a
  // reload.
  const other = await anotherRoom(browser, service);
  await other.open();
  await privacy(other.list).last().click();
  await expect(privacy(card).last()).not.toBeChecked();
  await other.press('Не надо — отклонить все');
  await expect(card).toContainText('Не добавлено');
});

test('the form corrects a record, and closes only once that is saved', async ({
  room,
  page,
  service,
}) => {
  const card = await proposed(room, 'Каток в среду в 12; поход в субботу в 9, на два дня');
  const title = page.getByRole('textbox', { name: 'Название' });
  await room.press('Поправить');
  await expect(title).toBeInViewport();
  // A title of spaces counts as empty, so it can't be saved.
  await title.fill(' ');
  await expect(room.button('Сохранить')).toBeDisabled();

  // Two days are longer than the form accepts. The message belongs to this record and has to
  // vanish on the way back to the other one, whose title is restored from the blank.
  await room.press('Поход', 'Сохранить');
  await expect(card).toContainText('Событие длится больше суток');
  await room.press('Каток');
  await expect(title).toHaveValue('Каток');
  await expect(card).not.toContainText('больше суток');

  await card.getByText('18:00', { exact: true }).click();
  await card.getByText('Лёва', { exact: true }).click();
  await page.getByRole('textbox', { name: 'Место' }).fill(' Парк ');
  // The field cuts the text to 300 characters, and the saved record below has the same length.
  await page.getByRole('textbox', { name: 'Заметка' }).fill('ж'.repeat(500));
  await expect(page.getByRole('textbox', { name: 'Заметка' })).toHaveValue('ж'.repeat(300));
  await service.spoil({ path: ACTIONS, status: 400, message: 'Так нельзя' });
  await room.press('Сохранить');
  await expect(card).toContainText('Так нельзя');
  // The refused save left the form open with its values. Of these two taps one sends a request, so
  // the service receives two `fill` actions in all.
  await room.button('Сохранить').dblclick();

  await expect(card).toContainText('Изменилось: время, место, участники, заметка');
  await expect(card).toContainText('18:00Ср, 5 мартановое время');
  // The whole record is sent, with unchanged fields too. 18:00 in the family's time is 15:00 UTC,
  // and the spaces around the place are trimmed.
  const record = {
    title: 'Каток',
    startsAt: '2025-03-05T15:00:00.000Z',
    hasExplicitTime: true,
    durationMin: 60,
    location: 'Парк',
    details: 'ж'.repeat(300),
    participantIds: ['demo-leva'],
    reminderOffsetsMin: [1440],
  };
  const fill = { action: 'fill', recordIndex: 0, record };
  await expect.poll(() => room.actions()).toEqual([fill, fill]);
});

test('a correction by message creates a new card, and marks the old one as outdated', async ({
  room,
  service,
}) => {
  const card = await proposed(room, OCULIST);
  await room.press('Поправить');
  await service.spoil(REFUSED);
  await room.press('Сказать словами');
  await expect(card.getByRole('alert')).toHaveText(REFUSED.message);
  await service.spoil(LOST);
  // Opening the form and cancelling it sends nothing: the two `edit` actions at the end come from
  // the two presses of «Сказать словами».
  await room.press('Поправить', 'Отмена', 'Поправить', 'Сказать словами');
  await expect(room.list).toContainText('Напиши, что поправить');

  // Only the day is named, so the new card keeps 16:40 and moves from Friday, 7 March to Saturday,
  // 8 March.
  const next = await room.say('в субботу');
  await expect(next).toContainText('16:40Сб, 8 мартановое время');
  await expect(card).toHaveText('Прежняя версияОкулист · Пт, 7 марта, 16:40');
  await expect.poll(() => room.actions()).toEqual([{ action: 'edit' }, { action: 'edit' }]);
});

test('a note has no form, and a cancelled card stays without controls', async ({ room }) => {
  const card = await proposed(room, 'Запиши заметку: ключи у соседки');
  // Without a form, «Поправить» sends `edit` at once and waits for words, and the second press
  // calls that off with `cancel_clarification`.
  await room.press('Поправить', 'Не надо — не записывать');
  await expect(card).toContainText('Карточка закрыта');
  // «Без напоминаний» is plain text here, not a disabled control.
  await expect(card.locator('[aria-disabled="true"]')).toHaveCount(0);
  await expect(card.getByRole('button')).toHaveCount(0);
  await expect
    .poll(() => room.actions())
    .toEqual([{ action: 'edit' }, { action: 'cancel_clarification' }]);
});

test('an automatically saved record can be undone, and Тамиро asks what was wrong', async ({
  room,
}) => {
  const card = await proposed(room, FICUS);
  await expect(card).toContainText('Записал, напомню:');
  // A double tap must undo once and must not press anything in the question that follows.
  await room.button('Отменить запись').dblclick();
  await expect(card).toContainText('Не добавлено');
  await expect.poll(() => room.actions()).toEqual([{ action: 'reject' }]);
  await room.press('Не то время');
  await expect(card).toContainText('Спасибо, исправлюсь');
});

test('a saved record can’t be undone after a later change, or after a day', async ({
  room,
  page,
}) => {
  const old = await room.api.ask('Напомни в субботу в 10 позвонить бабушке');
  // Narrows the type, as the payload used below belongs to a card.
  if (old.type !== 'card') throw new Error(old.type);
  // Gives the same entry back under its own id, now 25 hours old, which is just past the day in
  // which an undo is offered.
  await room.give({ id: old.id, type: 'card', payload: old.payload, agoMs: 25 * 3_600_000 });
  const card = await proposed(room, FICUS);
  const { tasks } = await room.api.call(`GET ${FAMILY}/tasks`);
  const { id } = tasks.find(({ title }: { title: string }) => title === 'Полить фикус');
  // Changed behind the page's back after the card was loaded, so the card still offers the undo
  // and it is the service that refuses.
  await room.api.call(`PATCH ${FAMILY}/events/${id}`, { title: 'Полить фикус и кактус' });

  await expect(room.entry(old)).toContainText('Записал, напомню:');
  await expect(room.entry(old).getByRole('button')).toHaveCount(0);
  // The older card has no buttons, so this name matches the newer card alone.
  await room.press('Отменить запись');
  await expect(card).toContainText(TOO_LATE);
  // Nothing was undone, so there is no reason to ask what was wrong.
  await expect(page.getByText('Что не так?')).toHaveCount(0);
});
