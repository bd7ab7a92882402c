/*
 * Checks the input line when saving a record or sending a question goes wrong: refusals, lost
 * responses, no connection, and responses that come after the line was closed or refilled. Each
 * test starts on /today once the dock's button is there. Faults are prepared with `spoil`, where
 * `carriedOut` stands for a request that took effect although the page sees an error. `posted`
 * returns the bodies that were sent, and comparing their `requestKey` or `externalId` tells
 * whether a retry counts as the same request.
 */
import type { CalendarEntry } from '../../src/contracts/calendar';
import { holdAnswers } from '../holdAnswers';
import { askAsAnna, MONDAY } from '../people';
import { march } from '../records';
import { EVENTS, expect, MESSAGES, PURCHASES, test } from './line';

test.beforeEach(async ({ page, line }) => {
  await page.goto('/today');
  await line.button('Спроси Тамиро').waitFor();
});

test('an incomplete draft isn’t saved, and says what is missing', async ({
  page,
  line,
  posted,
}) => {
  await line.open();
  // Enter without text must leave the line open, since the next step types into the same field.
  await line.field.press('Enter');
  await line.field.fill('купить');
  await expect(line.ticket).toContainText('Новая покупка');
  await line.press('Добавить');
  await expect(page.getByRole('alert')).toHaveText('Напиши, что купить');
  await line.field.fill('купить соль');
  // Typing alone clears the error. The completed draft isn't submitted, so the empty list below
  // speaks for the attempt with the bare «купить».
  await expect(page.getByRole('alert')).toHaveCount(0);
  expect(await posted(PURCHASES)).toEqual([]);
});

test('a record that is corrected after a lost response is saved once', async ({
  page,
  line,
  service,
  posted,
}) => {
  const alert = page.getByRole('alert');
  const refused = { path: EVENTS, method: 'POST', status: 503, message: 'Позже' };
  // The faults are used up one per request, in order: the first saves the visit but reports 503,
  // the second refuses it, and the third request gets through.
  await service.spoil({ ...refused, carriedOut: true });
  await service.spoil(refused);
  await line.open('завтра в 10 врач');
  await line.press('Добавить');
  await expect(alert).toHaveText('Позже');
  await line.close();

  await line.open();
  // A draft that failed to save outlives the closing of its line.
  await expect(line.field).toHaveValue('завтра в 10 врач');
  await line.press('Добавить');
  await expect(alert).toHaveText('Позже');
  await line.field.fill('завтра в 11 врач');
  await line.press('Добавить');
  await expect(alert).toContainText('11:00');

  const [first, again, corrected] = await posted(EVENTS);
  // An unchanged retry is identical, key included. The corrected one has a new time but the old
  // key, which ties it to the record that the first attempt may have saved.
  expect(again).toEqual(first);
  expect(corrected?.requestKey).toBe(first?.requestKey);
  const ask = await askAsAnna(service);
  const { events } = await ask(`GET /events?from=${march(4)}&to=${march(5)}`);
  const visits = (events as CalendarEntry[]).filter(({ title }) => title === 'Врач');
  // Matching an array also checks its length, so a visit left over at 10:00 would fail the test.
  expect(visits).toMatchObject([{ startsAt: march(4, 11) }]);
});

test('«через час» stays the same hour if the record may have been saved already', async ({
  page,
  line,
  service,
  posted,
}) => {
  await service.spoil({ path: EVENTS, method: 'POST', status: 502, carriedOut: true });
  await line.open('через час забрать Лёву');
  await line.press('Добавить');
  await expect(page.getByRole('alert')).toBeVisible();
  await line.close();

  // Worked out anew, «через час» would now come out five minutes later than in the first request.
  // The retry must repeat the time already sent, because that record may exist.
  await page.clock.setSystemTime(Date.parse(MONDAY) + 5 * 60_000);
  await line.open();
  await expect(line.ticket).toContainText('10:00');
  await line.press('Добавить');
  await expect(page.getByRole('alert')).toContainText('Записано');
  const [first, again] = await posted(EVENTS);
  expect(again?.startsAt).toBe(march(3, 10));
  expect(again?.requestKey).toBe(first?.requestKey);
});

test('offline, a record stays in the input line, and a question is queued in the outbox', async ({
  page,
  line,
  service,
  posted,
}) => {
  await line.open('завтра в 10 врач');
  // Stopped after the line has opened, so the failure concerns the saving alone.
  await service.stop();
  await line.press('Добавить');
  await expect(line.ticket.getByRole('alert')).toHaveText('Нет связи с сервером, проверь интернет');
  await expect(line.field).toHaveValue('завтра в 10 врач');

  // The same line now holds a question. Unlike the record, it isn't kept in the field: the line
  // closes and the outbox takes over.
  await line.field.fill('что у нас завтра?');
  await line.press('Отправить');
  await expect(page.getByText('Отправлю, когда появится')).toBeVisible();
  await expect(line.field).toHaveCount(0);

  await service.start();
  // The reload drops whatever was in the page's memory, so the question has to come from what was
  // stored.
  await page.reload();
  await expect.poll(() => posted(MESSAGES)).toMatchObject([{ text: 'что у нас завтра?' }]);
});

test('retries of a question reuse its id until it is edited; a duplicate closes the line', async ({
  page,
  line,
  service,
  posted,
}) => {
  const alert = page.getByRole('alert');
  await line.open('что у нас завтра?');
  for (const message of ['Слишком часто', 'Всё ещё часто']) {
    await service.spoil({ path: MESSAGES, method: 'POST', status: 429, message });
    await line.press('Отправить');
    await expect(alert).toHaveText(message);
  }
  // Emptying the field removes the ticket, but the last error stays in view.
  await line.field.fill('');
  await expect(line.ticket).toHaveCount(0);
  await expect(alert).toHaveText('Всё ещё часто');

  // 409 means that the service already has the message. The page treats this as done: the line
  // closes with neither a toast nor an error.
  await service.spoil({ path: MESSAGES, method: 'POST', status: 409 });
  await line.field.fill('что у нас сегодня?');
  await line.press('Отправить');
  await expect(line.field).toHaveCount(0);
  await expect(page.getByText('Тамиро разбирает')).toHaveCount(0);
  await expect(alert).toHaveCount(0);

  const [first, again, changed] = await posted(MESSAGES);
  expect(again).toEqual(first);
  // An edited question is a new message; under the old id it could be taken for the first one.
  expect(changed?.externalId).not.toBe(first?.externalId);
  await line.open();
  await expect(line.field).toHaveValue('');
});

test('a question sent again while its first request is pending reuses its id', async ({
  page,
  line,
  posted,
}) => {
  // The first request is still open when the line is closed, reopened and sent again, so the page
  // has to remember the id before any response arrives.
  const release = await holdAnswers(page, MESSAGES);
  await line.open('что у нас завтра?');
  await line.field.press('Enter');
  await line.close();
  await line.open();
  await line.press('Отправить');
  release();
  await expect.poll(() => posted(MESSAGES)).toHaveLength(2);
  const [first, again] = await posted(MESSAGES);
  expect(again).toEqual(first);
  // This also fails if two such buttons match, so the repeated question must not produce a second
  // toast.
  await expect(line.button(/^Открыть/)).toBeVisible();
});

// The three outcomes are a saved record, an accepted question and a refused question. A case
// without `says` expects no alert, and its result is looked for in the toast instead.
for (const { phrase, path, refused, says } of [
  { phrase: 'завтра в 10 врач', path: EVENTS, says: /^Записано/ },
  { phrase: 'что у нас завтра?', path: MESSAGES },
  { phrase: 'что в субботу?', path: MESSAGES, refused: true, says: 'Не отправлено · Позже' },
]) {
  test(`the late response to «${phrase}» leaves a newer line alone`, async ({
    page,
    line,
    service,
  }) => {
    if (refused) await service.spoil({ path, method: 'POST', status: 503, message: 'Позже' });
    const release = await holdAnswers(page, path);
    await line.open(phrase);
    await line.field.press('Enter');
    await expect(line.button(/^(Добавить|Отправить)$/)).toHaveAttribute('aria-busy', 'true');
    // While the request is pending the field ignores typing, so the text on screen stays the text
    // that was sent.
    await page.keyboard.type('!');
    await expect(line.field).toHaveValue(phrase);
    await line.close();

    await line.open('купить соль');
    // A path can be read with GET too, so the method is checked as well.
    const answered = page.waitForResponse(
      (response) => response.url().endsWith(path) && response.request().method() === 'POST',
    );
    release();
    // Waits for the whole body, so the checks below don't run ahead of the response.
    await (await answered).finished();
    if (says) await expect(page.getByRole('alert')).toHaveText(says);
    // Switching the type shows that the newer draft is still editable: a purchase becomes an
    // event.
    await line.press('Покупка, сменить тип');
    await expect(line.ticket).toContainText('СОБЫТИЕ');

    await line.close();
    if (!says) await expect(line.button(/^Открыть/)).toBeVisible();
    await line.open();
    await expect(line.field).toHaveValue('купить соль');
  });
}

test('an input line reopened while its record is being saved is cleared afterwards', async ({
  page,
  line,
  posted,
}) => {
  const release = await holdAnswers(page, EVENTS);
  await line.open('завтра в 10 врач');
  await line.press('Добавить');
  await line.close();
  await line.open();
  // The save isn't confirmed yet, so the text is still there. Once it succeeds the field is
  // cleared, because it holds the very text that was saved; a newer text would be left alone.
  await expect(line.field).toHaveValue('завтра в 10 врач');
  release();
  await expect(page.getByRole('alert')).toHaveText(/^Записано/);
  await expect(line.field).toHaveValue('');
  await expect(line.ticket).toHaveCount(0);
  await line.close();
  await line.open();
  await expect(line.field).toHaveValue('');
  expect(await posted(EVENTS)).toHaveLength(1);
});

test('an error that arrives while the input line is closing is shown over the tabs', async ({
  page,
  line,
  service,
}) => {
  // With motion on, closing takes time, which gives the response a chance to arrive in the middle
  // of it.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.reload();
  await service.spoil({ path: EVENTS, method: 'POST', status: 503, message: 'Позже' });
  const release = await holdAnswers(page, EVENTS);
  await line.open('завтра в 10 врач');
  await line.press('Добавить');
  await page.keyboard.press('Escape');
  release();
  await line.field.waitFor({ state: 'detached' });
  // The message names the record, as the line that showed it is gone.
  await expect(page.getByRole('alert')).toHaveText('Не записано: «Врач». Позже');
});
