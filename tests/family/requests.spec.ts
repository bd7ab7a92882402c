/*
 * Checks the requests that adults answer on the Family tab: children asking to join, and one adult
 * asking another to leave or become a child. The helpers from the door module create requests
 * through the service, and knock() returns a function that reads the current state of its request,
 * so a scenario can compare the screen with what was really decided. Where a second adult takes
 * part, his page learns of a change by a refetch, which lookOn() and aWhileLater() bring about
 * without a real wait.
 */
import type { Page } from '@playwright/test';
import { memberOf } from '../accounts/memberOf';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { secondPhone } from '../people';
import { stopTime } from '../stopTime';
import { askAnnaTo, CHANGES, doorOn, JOINS, knock } from './door';

const NEW_CHILD = 'Просится в семью как ребёнок';
const LEAVE = 'Константин Александрович просит убрать тебя из семьи';
const BE_A_CHILD = 'Константин Александрович просит сделать тебя ребёнком';

/** Opens the Family tab with a mocked clock, so that a scenario can skip to the next refetch. */
async function lookOn(page: Page) {
  // The clock is installed before the page loads, so that the app's timers run on it. Without
  // this, aWhileLater() would have nothing to move.
  await page.clock.install();
  await page.goto('/family');
  return doorOn(page);
}
const aWhileLater = (page: Page) => page.clock.fastForward(91_000);

test('one adult lets a child in, and the request disappears for the other', async ({
  signedInPage: page,
  service,
  browser,
}) => {
  const door = doorOn(page);
  const fate = await knock(service, 'Соня');
  const hisPage = await secondPhone(browser, service);
  const his = await lookOn(hisPage);
  await expect(hisPage.getByText(NEW_CHILD)).toBeVisible();

  await page.goto('/family');
  await door.answer('Соня', 'Даю согласие').click();
  await expect(page.getByText('Соня теперь в семье')).toBeVisible();
  await expect(page.getByText(NEW_CHILD)).toBeHidden();
  await expect(door.avatar('Соня')).toBeVisible();
  expect(await fate()).toBe('approved');

  await aWhileLater(hisPage);
  await expect(hisPage.getByText(NEW_CHILD)).toBeHidden();
  await expect(his.avatar('Соня')).toBeVisible();
});

test('an adult who answers second is told that the request was already decided', async ({
  signedInPage: page,
  service,
  browser,
}) => {
  const fate = await knock(service, 'Соня');
  // Her page has to load the request before he answers it, so that she taps on a row that is out
  // of date.
  await page.goto('/family');
  await expect(page.getByText(NEW_CHILD)).toBeVisible();
  const hisPage = await secondPhone(browser, service);
  await hisPage.goto('/family');
  await doorOn(hisPage).answer('Соня', 'Даю согласие').click();
  await expect.poll(fate).toBe('approved');

  await doorOn(page).answer('Соня', 'Нет').click();
  await expect(page.getByText('Эту просьбу уже решили').first()).toBeVisible();
  await expect(page.getByText(NEW_CHILD)).toBeHidden();
  await expect(doorOn(page).answer('Соня', 'Нет')).toBeHidden();
});

test('after a request is answered, the next one stays under the finger', async ({
  signedInPage: page,
  service,
}) => {
  // The requests are made one after another to fix their order, which the expected list at the end
  // relies on.
  const fates = [
    await knock(service, 'Гриша'),
    await knock(service, 'Соня'),
    await knock(service, 'Миша'),
  ];
  const door = await lookOn(page);
  await door.answer('Гриша', 'Нет').click({ trial: true });
  await stopTime(page);
  await door.answer('Гриша', 'Нет').click();
  // The place of the second row is measured before the first answer arrives, since the point is
  // whether the row is still there afterwards.
  const { x = 0, y = 0 } = (await door.answer('Соня', 'Нет').boundingBox()) ?? {};
  const isAnswered = () => page.clock.runFor(50).then(() => fates[0]?.());
  await expect.poll(isAnswered).toBe('declined');
  // Gives the page half a second of its own time to finish any movement that follows the answer.
  await page.clock.runFor(500);
  // A click by coordinates doesn't follow a row that moves. If the list had closed up, this tap
  // could have declined «Миша» instead of «Соня».
  await page.mouse.click(x + 20, y + 15);
  await page.clock.resume();
  await expect
    .poll(() => Promise.all(fates.map((fate) => fate())))
    .toEqual(['declined', 'declined', 'pending']);
});

test('a known child gets his old profile back, and a stranger is turned away', async ({
  signedInPage: page,
  service,
}) => {
  const door = doorOn(page);
  const [stranger, leva] = [await knock(service, 'Гриша'), await knock(service, 'Лёва')];
  await page.goto('/family');

  await service.spoil({ path: `${JOINS}/*/decision`, status: 500, message: 'Дверь заело' });
  await door.answer('Гриша', 'Нет').click();
  await expect(page.getByText('Дверь заело')).toBeVisible();
  // The error takes the place of the usual words in the stranger's row. The other row keeps its
  // own text.
  await expect(page.getByText(NEW_CHILD)).toBeHidden();
  await expect(page.getByText('Просит вход с нового устройства')).toBeVisible();

  // The retry is a double click, and its second half must not decline the next request: «Лёва» has
  // to stay pending.
  await door.answer('Гриша', 'Нет').dblclick({ delay: 60 });
  await expect(page.getByText('Гриша')).toBeHidden();
  expect([await stranger(), await leva()]).toEqual(['declined', 'pending']);

  await door.answer('Лёва', 'Пустить').click();
  await expect(page.getByText('Лёва теперь в семье')).toBeVisible();
  // One avatar means that he got his old profile back and no second one was created.
  await expect(door.avatar('Лёва')).toHaveCount(1);
  expect(await leva()).toBe('approved');
});

test('Анна refuses to leave, and agrees to become a child', async ({
  signedInPage: page,
  service,
}) => {
  const door = doorOn(page);
  await askAnnaTo(service, 'leave');
  await askAnnaTo(service, 'be a child');
  // The join request gives her something that only an adult may see, so its disappearance can be
  // checked after the change.
  await knock(service, 'Соня');
  await page.goto('/family');
  await door.answer(LEAVE, 'Нет').click();
  await expect(page.getByText(LEAVE)).toBeHidden();
  await door.askForCode();
  await expect(door.code).toBeVisible();

  await door.answer(BE_A_CHILD, 'Стать ребёнком').click();
  await expect(door.button('Настройки семьи')).toBeHidden();
  await expect(door.call).toBeHidden();
  await expect(door.code).toBeHidden();
  await expect(page.getByText(NEW_CHILD)).toBeHidden();
  await expect(page).toHaveURL('/family');
  // A 403 would mean that the page still asked for the join requests after she became a child.
  const refused = (await service.requests(JOINS)).filter(({ status }) => status === 403);
  expect(refused, 'a child has asked for the queue').toEqual([]);
});

test('Анна agrees to leave and is signed out, and disappears for the adult who asked', async ({
  signedInPage: page,
  service,
  browser,
}) => {
  await askAnnaTo(service, 'leave');
  const hisPage = await secondPhone(browser, service);
  const his = await lookOn(hisPage);
  await his.avatar('Анна').click();
  await expect(hisPage.getByText('Ждём ответа: убрать из семьи')).toBeVisible();
  await his.button('Назад').click();
  // The request is addressed to her, so he sees only that an answer is awaited.
  await expect(hisPage.getByText('просит убрать тебя')).toBeHidden();

  await page.goto('/family');
  const { answer, button } = doorOn(page);
  // The second click must not confirm the dialog that the first one opens; the heading has to be
  // still there.
  await answer(LEAVE, 'Уйти из семьи').dblclick();
  await expect(page.getByRole('heading', { name: 'Уйти из семьи?' })).toBeVisible();
  await button('Уйти').click();
  await expect(page).toHaveURL('/join');
  // Besides the move to the join page, her session must be gone.
  expect(await memberOf(page)).toBeNull();

  await aWhileLater(hisPage);
  await expect(hisPage.getByText('3 человека')).toBeVisible();
  await expect(his.avatar('Анна')).toBeHidden();
});

test('requests that never loaded show an error; a failed refetch keeps the loaded ones', async ({
  signedInPage: page,
  service,
}) => {
  const failure = page.getByText('Не удалось загрузить просьбы');
  await knock(service, 'Соня');
  await askAnnaTo(service, 'leave');
  // With times set to null the failure lasts until mend(), so automatic refetches can't clear the
  // error early.
  await service.spoil({ path: CHANGES, status: 500, times: null });
  const door = await lookOn(page);
  const retry = door.answer('Не удалось загрузить просьбы', 'Повторить');
  // Join requests and change requests load separately, so a failure of one doesn't hide the other.
  await expect(page.getByText(NEW_CHILD)).toBeVisible();
  await expect(failure).toBeVisible();

  await service.mend();
  // Holding the answer keeps the retry in progress long enough to see its button disabled.
  const release = await holdAnswers(page, CHANGES, 'GET');
  await retry.click();
  await expect(retry).toBeDisabled();
  release();
  await expect(page.getByText(LEAVE)).toBeVisible();
  await expect(failure).toBeHidden();

  await service.spoil({ path: CHANGES, status: 500, times: null });
  await knock(service, 'Гриша');
  await aWhileLater(page);
  // The new name proves that a refetch took place, so the row below was kept in spite of the
  // failure and not for lack of a request.
  await expect(page.getByText('Гриша')).toBeVisible();
  await expect(page.getByText(LEAVE)).toBeVisible();
  await expect(failure).toBeHidden();
});
