/*
 * Tests the card's menu: which rows it offers, the second tap that confirms a destructive action,
 * and the requests that follow. A tap on such a row turns it into a question, and the request goes
 * out when the question is tapped. `changesOf` then shows what reached the service, which is how
 * the tests prove that a first tap, a double tap or a switch to another row sent nothing.
 */
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { openAs } from '../lists/chores';
import { sectionTab } from '../named';
import { FAMILY } from '../people';
import { ANY_RECORD, plan } from '../records';
import {
  CHESS,
  cardOn,
  changesOf,
  DISHES,
  FEAST,
  openCard,
  openFromSheet,
  tellTamiro,
} from './recordCard';

const SURE_TO_CANCEL = 'Точно отменить? Нажми ещё раз';
const SURE_TO_DELETE = 'Точно удалить? Нажми ещё раз';

// `request` is the single change expected, as the method with a path suffix and the body; `left`
// is the menu afterwards. The lesson runs on Mondays from 3 to 24 March, so cancelling the series
// on the 3rd takes the 10th, 17th and 24th with it, the 3 in its note.
for (const { record, label, question, request, note, left } of [
  {
    record: FEAST,
    label: 'Отменить запись',
    question: SURE_TO_CANCEL,
    request: ['POST/cancel', null],
    note: 'Отменено',
    left: ['Удалить запись'],
  },
  {
    record: CHESS,
    label: 'Отменить только это занятие',
    question: SURE_TO_CANCEL,
    request: ['POST/cancel', { scope: 'one' }],
    note: 'Отменено только это занятие — остальные по расписанию',
    left: ['Удалить запись'],
  },
  {
    record: CHESS,
    label: 'Отменить всю серию',
    question: 'Отменятся и все будущие повторы. Точно? Нажми ещё раз',
    request: ['POST/cancel', { scope: 'series' }],
    note: 'Это повторяющаяся запись — отменены и следующие повторы (3)',
    left: ['Удалить запись'],
  },
  {
    record: DISHES,
    label: 'Остановить повтор',
    question: 'Следующих дней не будет. Точно? Нажми ещё раз',
    request: ['PATCH', { repeat: null }],
    note: 'Повтор остановлен — это задание осталось',
    left: ['Поделиться', 'Удалить задачу'],
  },
]) {
  test(`«${label}» asks first, and sends one request`, async ({ page, service }) => {
    const [id] = await plan(service, [record]);
    const card = await openCard('Анна', page, service, id);

    await card.choose(label);
    await expect(card.row(question)).toBeVisible();
    expect(await changesOf(service, id)).toEqual([]);
    await card.row(question).click();
    await expect(card.menu).toBeHidden();
    await expect(card.text(note)).toBeVisible();
    await expect.poll(() => changesOf(service, id)).toEqual([request]);

    // «Поделиться» remains just for a record that still stands, so it also decides whether both
    // edit buttons are expected or none.
    const stillStands = left.includes('Поделиться');
    await expect(card.button(/^(Изменить|Перенести)$/)).toHaveCount(stillStands ? 2 : 0);
    await card.choose();
    await expect(card.menu.getByRole('button').filter({ hasText: /./ })).toHaveText(left);
  });
}

test('only one menu row asks for confirmation at a time, and a double tap doesn’t confirm', async ({
  page,
  service,
}) => {
  // Replaces the system's share dialog, which the test can't read. It has to be added before the
  // page loads.
  await page.addInitScript(() => {
    navigator.share = async (data) => sessionStorage.setItem('shared', data?.text ?? '');
  });
  const [id] = await plan(service, [FEAST]);
  const card = await openCard('Анна', page, service, id);

  await card.choose();
  // The second tap of the double click comes when the row may already ask its question. It must be
  // ignored, or a hasty double tap would delete the record.
  await card.row('Удалить запись').dblclick();
  await expect(card.row(SURE_TO_DELETE)).toBeVisible();
  // Choosing another row takes the question back from the first one.
  await card.row('Отменить запись').click();
  await expect(card.row('Удалить запись')).toBeVisible();
  await card.row('Закрыть').last().click();
  await expect(card.menu).toBeHidden();

  await card.choose('Отменить запись', 'Поделиться');
  await expect(card.menu).toBeHidden();
  expect(await page.evaluate(() => sessionStorage.getItem('shared'))).toBe(
    'Праздник\nВт, 4 марта, 15:00–17:00\nПарк «Сокольники»',
  );
  // Opened again, the menu has forgotten the question, so confirmation starts from the beginning.
  await card.choose();
  await expect(card.row('Отменить запись')).toBeVisible();
  expect(await changesOf(service, id)).toEqual([]);
});

test('an error stays in the menu and on the card until the next success', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [CHESS]);
  const card = await openCard('Анна', page, service, id);
  const message = 'Сервис занят';
  await service.spoil({ path: `${ANY_RECORD}/cancel`, status: 503, message });
  // Holding the answer keeps the request pending long enough to check the locked rows.
  const release = await holdAnswers(page, `${ANY_RECORD}/cancel`);

  await card.choose('Отменить только это занятие', SURE_TO_CANCEL);
  await expect(card.row('Секунду…')).toBeDisabled();
  await expect(card.row('Поделиться')).toBeDisabled();
  release();
  await expect(card.menu.getByText(/Сервис\sзанят/)).toBeVisible();
  await card.row('Закрыть').last().click();
  await expect(card.menu).toBeHidden();
  await expect(card.text(message)).toBeVisible();

  await card.choose('Отменить только это занятие', SURE_TO_CANCEL);
  await expect(card.text(/остальные по расписанию/)).toBeVisible();
});

test('deleting a task also removes its purchases that aren’t bought yet', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [{ ...DISHES, title: 'Пирог', repeat: undefined }]);
  await tellTamiro(service, 'Купить муку, вишню, дрожжи и ваниль к пирогу');
  const chores = await openAs('Анна', page, service);
  const card = cardOn(page);
  await openFromSheet(chores, 'Пирог');

  await card.box('Куплено: Дрожжи').click();
  await expect(card.box('Вернуть в список: Дрожжи')).toBeEnabled();
  // Four purchases less the bought yeast leave three: two are named and the third is «ещё 1». The
  // dots in the names accept any ending letter.
  await card.choose('Удалить задачу', /^Точно удалить\? Уйдут и покупки: Мук., Вишн. и ещё 1\./);
  await expect(page).toHaveURL(/\/lists/);
  await expect(page.getByText('Задач нет')).toBeVisible();
  await sectionTab(page, 'Покупки').click();
  await expect(card.box('Куплено: Молоко')).toBeVisible();
  await expect(card.text('Дрожжи')).toBeVisible();
  await expect(card.text('Ваниль')).toBeHidden();

  await expect.poll(() => changesOf(service, id)).toEqual([['DELETE', null]]);
  // The tick is the sole `PATCH` of a purchase: deleting the task doesn't send others for the
  // remaining ones.
  const ticks = await service.requests(`${FAMILY}/purchases/*`, 'PATCH');
  expect(ticks.map(({ body }) => body)).toEqual([{ bought: true }]);
  // The deleted record isn't refetched.
  await expect
    .poll(async () => (await service.requests(`${FAMILY}/events/${id}`)).at(-1)?.method)
    .toBe('DELETE');
});

test('deleting a record that was opened by a deep link leads to Today', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [FEAST]);
  const card = await openCard('Анна', page, service, id);
  await card.choose('Удалить запись', SURE_TO_DELETE);
  // The card was the first page opened, so there is no list to return to, unlike in the test
  // above.
  await expect(page).toHaveURL('/today');
  await expect(card.menu).toBeHidden();

  // The persisted data may still contain the record.
  await page.goto(`/today/${id}`);
  await expect(page.getByText(/Такой\sзаписи\sнет/)).toBeVisible();
});
