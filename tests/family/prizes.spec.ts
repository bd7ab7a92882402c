/*
 * Checks stars and prizes from both sides: a child who saves and asks, and adults who set prices,
 * grant prizes and check tasks. Scenarios act through the page, or through the API when a change
 * should come from elsewhere, and then call poll() so that the screen refetches. For failures,
 * spoil() prepares a bad response before the tap, holdAnswers() keeps an answer pending where the
 * state in between matters, and a repeated tap often shows that the control works again. Request
 * bodies are counted to prove that extra taps sent nothing.
 */
import type { Locator } from '@playwright/test';
import { DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { foundFamily } from '../../service/testing/foundFamily';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { anotherPhone, FAMILY, keepSession, MONDAY } from '../people';
import { HOMEWORK, plan } from '../records';
import { stopTime } from '../stopTime';
import { DECISIONS, demoShelf, openShelf, PRIZES, shelfOn, WISHES } from './shelf';

const REFUSAL = { status: 429, message: 'Слишком часто, подожди минуту' };

/**
 * Refused requests are included, so a failure followed by a successful retry gives two entries.
 */
const bodies = async (service: FamilyService, path: string, method = 'POST') =>
  (await service.requests(path, method)).map(({ body }) => body);

/** The second tap follows at once when the first has had its effect. The clock hardly moves. */
async function doubleTap(chip: Locator, hasShown: () => Promise<boolean>) {
  const page = chip.page();
  // The trial run scrolls the chip into view and waits until it can be clicked, but doesn't press
  // it. The box measured next is then the one that both taps use.
  await chip.click({ trial: true });
  const { x = 0, y = 0 } = (await chip.boundingBox()) ?? {};
  await stopTime(page);
  await page.mouse.click(x + 30, y + 20);
  // Each round gives the page one millisecond of its own time, while the 50 ms between rounds are
  // real and let the network answer.
  const step = () => page.clock.runFor(1).then(hasShown);
  await expect.poll(step, { intervals: [50] }).toBe(true);
  // Raw coordinates are needed here: chip.click() would wait for a disabled chip or follow one
  // that has moved. This tap hits whatever is now in that place.
  await page.mouse.click(x + 30, y + 20);
  await page.clock.resume();
}

test('the first prize is added, saved for, requested, declined and granted', async ({
  page,
  browser,
  service,
}) => {
  // The app starts three times, on two phones.
  test.slow();
  // The service gets the same Monday that openShelf gives to the pages, so both sides agree on the
  // day.
  await service.moveClock(MONDAY);
  const olga = await foundFamily(service.client);
  const adult = await openShelf(page, olga.token);
  await adult.button('Моя карточка').waitFor();
  await expect(adult.heading).toBeHidden();

  const timosha = await olga.addChild('Тимоша');
  const child = await openShelf(await anotherPhone(browser), timosha.token);
  await page.reload();
  await expect(page.getByText('«Тимоша: убрать комнату за 3 звезды»')).toBeVisible();
  await child.button('Моя карточка').waitFor();
  await expect(child.heading).toBeHidden();

  await adult.button('Выбрать ужин · 10').click();
  await expect(adult.title).toHaveValue('Выбрать ужин');
  // A ready-made idea fills in the title and price, so the title isn't focused, unlike in the
  // empty form behind «Новый приз».
  await expect(adult.title).not.toBeFocused();
  await expect(adult.choice('10 звёзд')).toBeChecked();
  await adult.button('Добавить приз').dblclick();
  await expect(adult.button('Тимоша: 0 звёзд, Цель не выбрана')).toBeVisible();
  // Exactly one body is expected, so the second click of the double click must not add a second
  // prize.
  await expect
    .poll(() => bodies(service, PRIZES))
    .toEqual([{ title: 'Выбрать ужин', price: 10, repeatable: true }]);

  // 7 of 10 stars fill the bar to 70 and leave 3 to save.
  await olga.call('POST /rewards/bonus', { memberId: timosha.id, delta: 7 });
  await child.poll();
  await child.button('Копить на «Выбрать ужин»').click();
  await expect(child.bar).toHaveAttribute('aria-valuenow', '70');
  await expect(child.text('ещё 3')).toBeVisible();

  await olga.call('POST /rewards/bonus', { memberId: timosha.id, delta: 5 });
  // The same request is made twice. Declining keeps all 12 stars and the goal, so the child can
  // ask again; granting takes the price, 12 − 10 = 2.
  for (const [answer, left, status] of [
    ['Не сейчас', '12 звёзд', 'Хватает'],
    ['Выдать', '2 звезды', 'Копит'],
  ] as const) {
    await child.poll();
    await child.button('Хочу').click();
    await expect(child.text('Ждёт ответа')).toBeVisible();
    // A request that waits for an answer doesn't lower the balance yet.
    await expect(child.stars('12 звёзд')).toBeVisible();

    await adult.poll();
    await expect(adult.text('Тимоша просит приз')).toBeVisible();
    await adult.button(answer).click();
    await expect(adult.queue).toBeHidden();
    await expect(adult.button(`Тимоша: ${left}, ${status} на «Выбрать ужин»`)).toBeVisible();
  }
  await child.poll();
  // The accessible name has the word for stars, but the visible text is the number alone.
  await expect(child.stars('2 звезды')).toHaveText('2');
  await expect(child.text('ещё 8')).toBeVisible();
});

test('«Хочу» doesn’t press its tile, disables the other chips, and reports a failure', async ({
  page,
  service,
}) => {
  const { leva } = await demoShelf(service);
  const child = await openShelf(page, leva.token);
  const iceCream = child.wish('Копить на «Мороженое»');

  await service.spoil({ path: WISHES, ...REFUSAL });
  // With the answer held, the request stays pending long enough to see that the other chips are
  // disabled.
  const release = await holdAnswers(page, WISHES);
  await iceCream.click();
  await expect(child.wish('Копить на «Час игры с папой»')).toBeDisabled();
  // A forced click skips Playwright's wait for an enabled button, so it really tries the chip
  // during the pending request. It must not send anything.
  await iceCream.click({ force: true });
  release();
  await expect(page.getByText('Просьба не отправилась')).toBeVisible();

  await doubleTap(iceCream, () => child.text('Ждёт ответа').isVisible());
  // The waiting request for 5 stars is already set aside here: 12 − 5 = 7, one short of the 8 for
  // this prize.
  await expect(child.button('Копить на «Час игры с папой»')).toContainText('ещё 1');
  // One refused request and one from the double tap; the forced click added none.
  await expect.poll(() => bodies(service, WISHES)).toHaveLength(2);
  // The chip lies within the tile's area, and a tap that got through to the tile would have set a
  // goal.
  expect(await bodies(service, '/rewards/goal')).toEqual([]);

  await service.spoil({ path: '/rewards/goal', ...REFUSAL });
  await child.button('Велосипед: цель').click();
  await expect(child.text(`Цель не изменилась. ${REFUSAL.message}`)).toBeVisible();
  await child.button('Велосипед: цель').click();
  await expect(child.text('Выбери приз — и копи на него')).toBeVisible();
  // Tapping the current goal clears it, hence null. The second null shows that the refusal left
  // the goal in place; otherwise the second tap would have chosen the bicycle again.
  await expect
    .poll(() => bodies(service, '/rewards/goal'))
    .toEqual([{ prizeId: null }, { prizeId: null }]);
});

test('tasks to check are returned or accepted, and a double tap answers only one row', async ({
  page,
  browser,
  service,
}) => {
  const { anna, leva } = await demoShelf(service);
  const ids = await plan(service, [HOMEWORK, { ...HOMEWORK, title: 'Посуда', rewardStars: 3 }]);
  // The child marks the tasks himself, so they wait for an adult's check and bring no stars yet.
  for (const id of ids) await leva.call(`PATCH ${FAMILY}/events/${id}`, { done: true });
  const adult = await openShelf(page, anna.token);
  const child = await openShelf(await anotherPhone(browser), leva.token);
  await expect(adult.button('Лёва: 12 звёзд, 2 на проверке')).toBeVisible();

  const back = adult.button('Вернуть').first();
  // Once the first row is answered, another row's button could come under the finger. The count
  // must drop from 2 to 1, not to 0.
  await doubleTap(back, () => back.isDisabled());
  await expect(adult.button('Лёва: 12 звёзд, 1 на проверке')).toBeVisible();

  // Not the first one's answer, which may still be on its way.
  const dishes = `${FAMILY}/events/${ids[1]}`;
  await service.spoil({ path: dishes, method: 'PATCH', ...REFUSAL });
  const release = await holdAnswers(page, dishes, 'PATCH');
  await adult.button('Засчитать: 3 звезды').click();
  // The row leaves the queue before the answer arrives. The refusal then has to bring the task
  // back, so the count below is 1 again.
  await expect(adult.queue).toBeHidden();
  release();
  await expect(adult.text(`Отметка «Посуда» не сохранилась. ${REFUSAL.message}`)).toBeVisible();
  await expect(adult.button('Лёва: 12 звёзд, 1 на проверке')).toBeVisible();

  await adult.poll();
  await adult.button('Засчитать: 3 звезды').click();
  await adult.button('Лёва: 15 звёзд, Копит на «Велосипед»').waitFor();
  await child.poll();
  // 12 + 3 = 15 stars, which is 25 percent of the 60 for the goal.
  await expect(child.stars('15 звёзд')).toHaveText('15');
  await expect(child.bar).toHaveAttribute('aria-valuenow', '25');
});

test('a failed decision is reported in its row, and the first of two adults decides', async ({
  page,
  browser,
  service,
}) => {
  const { anna, wish } = await demoShelf(service);
  await wish('Мороженое');
  const hers = await openShelf(page, anna.token);
  const token = await service.client.signIn(DEMO_SECOND_ACCOUNT);
  const his = await openShelf(await anotherPhone(browser), token);
  // He taps first, but his answer is held until she has decided, so his decision comes second.
  const late = await holdAnswers(his.page, DECISIONS);
  await his.button('Не сейчас').click();
  await expect(his.button('Выдать')).toBeDisabled();

  await service.spoil({ path: DECISIONS, ...REFUSAL });
  await hers.button('Не сейчас').click();
  await expect(hers.text(REFUSAL.message)).toBeVisible();

  // Her decision is saved, but the response is lost.
  await service.spoil({ path: DECISIONS, status: 502, carriedOut: true });
  // The refusal above must leave the row's buttons usable, or this tap couldn't happen.
  await hers.button('Выдать').click();
  await expect(hers.text('«Мороженое»')).toBeHidden();
  late();
  for (const adult of [hers, his]) {
    await expect(adult.text('«Мороженое»')).toBeHidden();
    // 12 − 5 = 7: her grant counted once, and his refusal changed nothing.
    await expect(adult.button('Лёва: 7 звёзд, 1 на проверке')).toBeVisible();
  }
  // His row has disappeared as if his «Не сейчас» had been accepted, so a message explains it.
  await expect(his.text('Эту просьбу уже решили')).toBeVisible();
});

test('a price can be up to 1000 stars, and a refetch or a failure keeps the form', async ({
  page,
  service,
}) => {
  const { anna } = await demoShelf(service);
  const adult = await openShelf(page, anna.token);
  const add = adult.button('Добавить приз');
  await adult.button('Новый приз').click();
  await expect(adult.title).toBeFocused();
  await expect(add).toBeDisabled();
  await adult.title.fill(' Аквапарк ');

  // Keys are typed one by one, as the field drops letters while typing: «2р0» becomes 20. A price
  // over 1000 stays visible but can't be saved.
  for (const [keys, shown, canSave] of [
    ['55', '55', true],
    ['1000', '1000', true],
    ['1001', '1001', false],
    ['2р0', '20', true],
  ] as const) {
    await adult.price.clear();
    await adult.price.pressSequentially(keys);
    await expect(adult.price).toHaveValue(shown);
    await expect(add).toBeEnabled({ enabled: canSave });
  }
  await adult.choice('Один раз').click();
  // The 20 left by the last round equals one of the offered prices, so after a tap on another
  // control it shows as that choice and the field is empty.
  await expect(adult.price).toHaveValue('');
  await expect(adult.choice('20 звёзд')).toBeChecked();
  await adult.price.pressSequentially('100');

  // The prize is added past the open form, so the refetch changes the list while the title and
  // price are still unsaved.
  await anna.call(`POST ${PRIZES}`, { title: 'Зоопарк', price: 30 });
  await adult.poll();
  await expect(adult.text('Зоопарк')).toBeAttached();
  await service.spoil({ path: PRIZES, ...REFUSAL });
  await add.click();
  await expect(adult.sheet).toContainText(REFUSAL.message);
  // The form still holds its values after the refusal, so the same button sends them again without
  // retyping.
  await add.click();
  await expect(adult.button('Аквапарк: 100 звёзд')).toContainText('Один раз');

  // A new form must not inherit the title or the error of the previous one.
  await adult.button('Новый приз').click();
  await expect(adult.title).toHaveValue('');
  await expect(adult.sheet).not.toContainText(REFUSAL.message);
});

test('a prize is granted at its saved price, not the typed one, then edited and removed', async ({
  page,
  service,
}) => {
  const { anna, idOf } = await demoShelf(service);
  const adult = await openShelf(page, anna.token);
  const game = `${PRIZES}/${await idOf('Час игры с папой')}`;

  await adult.button('Час игры с папой: 8 звёзд').click();
  await adult.price.fill('1');
  // Another prize is deleted, and this one moves up. Its form stays open.
  await anna.call(`DELETE ${PRIZES}/${await idOf('Мороженое')}`);
  await adult.poll();
  await expect(adult.text('Мороженое')).not.toBeAttached();
  await expect(adult.price).toHaveValue('1');
  // She has 4 stars and the saved price is 8, so 4 are missing, although the typed price of 1
  // would be within reach.
  await expect(adult.button('Елизавета: не хватает 4 звёзд')).toBeDisabled();

  await anna.call(`PATCH ${game}`, { price: 9 });
  await adult.poll();
  // A refetch keeps the typed price while the saved one is unchanged, as with the 1 above. A new
  // saved price replaces it.
  await expect(adult.price).toHaveValue('9');
  await adult.price.fill('2');
  await service.spoil({ path: WISHES, ...REFUSAL });
  await adult.button('Выдать. Кому: Лёва').click();
  await expect(adult.sheet).toContainText(REFUSAL.message);
  await adult.button('Выдать. Кому: Лёва').dblclick();
  await expect(adult.sheet).toBeHidden();
  // 12 − 9 = 3: the saved price was taken, not the typed 2.
  await expect(adult.button('Лёва: 3 звезды, 1 на проверке')).toBeVisible();
  // The refused attempt and one grant; the double click gave the prize once.
  await expect.poll(() => bodies(service, WISHES)).toHaveLength(2);

  // The tile still says 9, so granting didn't save the typed price.
  await adult.button('Час игры с папой: 9 звёзд').click();
  await adult.choice('50 звёзд').click();
  await adult.button('Сохранить').click();
  await adult.button('Час игры с папой: 50 звёзд').click();
  await adult.button('Удалить приз').click();
  await adult.button('Точно удалить приз').click();
  await expect(adult.sheet).toBeHidden();
  await expect(adult.text('Час игры с папой')).toBeHidden();
});

test('a failure is reported even if the sheet was closed before the response', async ({
  page,
  service,
}) => {
  const { anna } = await demoShelf(service);
  const adult = await openShelf(page, anna.token);

  for (const [tile, action, path, told] of [
    ['Новый приз', 'Добавить приз', PRIZES, 'Приз не сохранился'],
    ['Мороженое: 5 звёзд', 'Выдать. Кому: Лёва', WISHES, 'Приз не выдан'],
  ] as const) {
    await service.spoil({ path, ...REFUSAL });
    const release = await holdAnswers(page, path);
    await adult.button(tile).click();
    // A new prize can't be added without a title. In the second round this is only an unsaved edit
    // of the ice cream.
    await adult.title.fill('Аквапарк');
    await adult.button(action).click();
    // The sheet closes while the answer is held, so the failure has to be shown outside it.
    await page.keyboard.press('Escape');
    await expect(adult.sheet).toBeHidden();
    release();
    await expect(adult.text(`${told}. ${REFUSAL.message}`)).toBeVisible();
  }
});

test('a task reopened after its stars were spent leaves a debt', async ({ page, service }) => {
  const { anna, leva, idOf } = await demoShelf(service);
  const [id] = await plan(service, [{ ...HOMEWORK, rewardStars: 3 }]);
  await anna.call(`PATCH ${FAMILY}/events/${id}`, { done: true });
  const gift = { prizeId: await idOf('Мороженое'), memberId: 'demo-leva' };
  // 12 + 3 = 15 stars pay for exactly three gifts at 5 each. Reopening the task then takes back 3
  // from a balance of 0.
  for (let given = 0; given < 3; given++) await anna.call(`POST ${WISHES}`, gift);
  await anna.call(`PATCH ${FAMILY}/events/${id}`, { done: false });

  const child = await openShelf(page, leva.token);
  await expect(child.stars('−3 звезды')).toHaveText('−3');
  // The bar stops at 0 in debt, but the remaining amount counts it: 5 + 3 = 8.
  await expect(child.bar).toHaveAttribute('aria-valuenow', '0');
  await expect(child.button('Копить на «Мороженое»')).toContainText('ещё 8');

  // The same page goes on with the adult's session, and the child's own page replaces the Family
  // tab.
  await keepSession(page, anna.token);
  await page.goto('/member/demo-leva');
  const adult = shelfOn(page);
  await expect(adult.button('Снять 1 звезду')).toBeDisabled();
  await adult.button('Добавить 1 звезду').click();
  await expect(page.getByTestId('balance')).toHaveAccessibleName('−2 звезды');
});
