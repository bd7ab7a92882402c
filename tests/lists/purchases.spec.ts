/*
 * Tests how purchases are added, edited and removed, with the failures and races that can occur on
 * the way. Most tests stock the list through the service first, act through the object from
 * shopOn, and then compare the screen with the list or the requests that the service holds. Faults
 * planned with spoil and answers held back decide in which order things happen, so they are set up
 * before the action that they should hit.
 */
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { sectionTab } from '../named';
import { secondPhone } from '../people';
import { ADDRESS, goods, listed, PURCHASES, shopOn, stock } from './shop';

const BATCH = `${PURCHASES}/batch`;

test('the list fails, is retried and is empty, then a purchase is added, ticked and cleared', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  const tab = sectionTab(page, 'Покупки');
  await stock(service, []);
  // With times set to null the failure repeats until mend is called, so automatic retries can't
  // get past it.
  await service.spoil({ path: PURCHASES, status: 500, message: 'Уже чиним', times: null });
  await page.goto(ADDRESS);
  await expect(page.getByText('Уже чиним')).toBeVisible();

  const { promise: answered, resolve: answer } = Promise.withResolvers<void>();
  // The pattern ends with the list's own address, so requests to add a batch pass by this route.
  // It is in place before the retry, which keeps the progress bar on the screen until answer is
  // called.
  await page.route(`**${PURCHASES}`, (route) => answered.then(() => route.continue()));
  await service.mend();
  await shop.button('Повторить').click();
  await expect(page.getByRole('progressbar', { name: 'Загрузка' })).toBeVisible();
  // The tab shows no number while the list is unknown, not even a zero.
  await expect(tab).toHaveText('Покупки');
  answer();
  await expect(page.getByText('Список пуст — впиши, что купить')).toBeVisible();
  await expect(shop.field).not.toBeFocused();

  // The second item has 39 letters and 81 emoji: 120 characters to a reader, but 201 UTF-16 units.
  // The message quotes the 39 letters, the first one now a capital, and a cut one unit later would
  // split an emoji.
  await shop.field.fill(`хлеб, ${'я'.repeat(39)}${'🍎'.repeat(81)}`);
  await shop.field.press('Enter');
  await expect(page.getByRole('alert')).toHaveText(
    `Слишком длинная позиция: «Я${'я'.repeat(38)}…» — сократи её`,
  );
  // A comma inside a number doesn't separate purchases, so this is one purchase and the tab counts
  // 1. Typing also removes the old error.
  await shop.field.fill('1,5 л молока');
  await expect(page.getByRole('alert')).toBeHidden();
  await page.getByRole('switch', { name: 'Только я' }).click();
  await shop.field.press('Enter');
  await expect(tab).toHaveText('Покупки · 1');
  // The field is empty and keeps the focus, so the next purchase can be typed at once.
  await expect(shop.field).toBeFocused();
  await expect(shop.field).toHaveValue('');
  await expect(page.getByRole('img', { name: 'Только ты' })).toBeVisible();

  await shop.box('1,5 л молока').click();
  await expect(page.getByText('Всё куплено')).toBeVisible();
  await shop.chip('1,5 л молока').click();
  await expect(shop.box('1,5 л молока')).not.toBeChecked();
  await shop.box('1,5 л молока').click();
  await shop.button('Очистить купленное').click();
  // Clearing takes two presses, and the second button has a name of its own.
  await shop.button('Точно очистить купленное').click();
  await expect(page.getByText('Список пуст')).toBeVisible();
});

test('of 65 purchases pasted at once, those that failed return to the field', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  const pasted = ['хлеб', ...goods(64)];
  // The list has «Хлеб» and the pasted text has «хлеб», so the comparison must ignore case.
  await stock(service, ['Хлеб']);
  // The two faults are used up in turn: the first batch is only slow, and the second one is
  // refused.
  await service.spoil({ path: BATCH, delayMs: 300 });
  await service.spoil({ path: BATCH, status: 429, message: 'Слишком часто' });
  await page.goto(ADDRESS);
  await shop.newOne.click();
  await expect(shop.field).toBeFocused();
  // Inserts the text as one input without key presses, so the line breaks in it don't act as
  // Enter.
  await page.keyboard.insertText(pasted.join('\n'));
  // Both clicks run in one call inside the page, before a test step could come between them. A
  // second submission would show up as an extra batch below.
  await shop.button('Добавить покупку').evaluate((button: HTMLElement) => {
    button.click();
    button.click();
  });

  await expect(page.getByRole('alert')).toHaveText('Слишком часто');
  // The first batch of 30 went through, so the other 35 titles return to the field, including
  // those that were never sent.
  await expect(shop.field).toHaveValue(pasted.slice(30).join(', '));
  await expect(page.getByText('Уже в списке: Хлеб')).toBeVisible();
  // «хлеб» was already there, so the batch added 29 purchases to the one in the list.
  await expect(sectionTab(page, 'Покупки')).toHaveText('Покупки · 30');

  await shop.field.press('Enter');
  await expect(sectionTab(page, 'Покупки')).toHaveText('Покупки · 65');
  await expect(page.getByText('Уже в списке')).toBeHidden();
  await expect
    .poll(async () => (await listed(service)).map(({ title }) => title))
    .toEqual(['Хлеб', ...goods(64)]);
  // The first POST came from stock. Then follow the batch that was saved, the refused one, and the
  // 35 remaining titles as 30 and 5.
  const batches = (await service.requests(BATCH, 'POST')).slice(1);
  expect(batches.map(({ body }) => (body as { items: [] }).items.length)).toEqual([30, 30, 30, 5]);
});

test('after a lost response, other words are another purchase', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  await stock(service, ['Хлеб']);
  await page.goto(ADDRESS);
  await shop.newOne.click();
  // One pair differs in a number, and in the other the first text is the beginning of the second.
  // Neither may be taken for a repeat of the lost request.
  for (const [typed, added] of [
    ['рис 1 кг', 'Рис 2 кг'],
    ['сыр', 'Сырники'],
  ] as const) {
    // The service saves the purchase although the page gets an error, so the first text is in the
    // list, too.
    await service.spoil({ path: BATCH, status: 502, message: 'Ответ потерялся', carriedOut: true });
    await shop.field.fill(typed);
    await shop.field.press('Enter');
    await expect(page.getByRole('alert')).toHaveText('Ответ потерялся');
    await shop.field.fill(added);
    await shop.field.press('Enter');
    await expect(shop.row(added)).toBeVisible();
  }
  const titles = (await listed(service)).map(({ title }) => title);
  expect(titles).toEqual(['Хлеб', 'Рис 1 кг', 'Рис 2 кг', 'Сыр', 'Сырники']);
});

test('text typed while the last purchase is being saved is kept', async ({
  signedInPage: page,
  service,
}) => {
  const shop = shopOn(page);
  await stock(service, []);
  // No answer arrives until release, so all three purchases are entered while the first one is
  // still being saved.
  const release = await holdAnswers(page, BATCH);
  await page.goto(ADDRESS);
  await shop.field.click();
  for (const title of ['Молоко', 'Сахар', 'Хлеб']) {
    await page.keyboard.type(title);
    await page.keyboard.press('Enter');
  }
  await page.keyboard.type('Сы');
  release();
  await expect(sectionTab(page, 'Покупки')).toHaveText('Покупки · 3');
  // The answers may clear only what they have saved, not the letters typed since.
  await expect(shop.field).toHaveValue('Сы');
  await expect
    .poll(async () => (await listed(service)).map(({ title }) => title))
    .toEqual(['Молоко', 'Сахар', 'Хлеб']);

  const pasted = goods(70).map((title) => `${title} для бабушки`);
  await shop.field.fill(pasted.join('\n'));
  await shop.field.press('Enter');
  // These are the 3 earlier purchases and 70 new ones. The unfinished «Сы» was replaced by the
  // fill and isn't counted.
  await expect(sectionTab(page, 'Покупки')).toHaveText('Покупки · 73');
});

test('two phones edit one list, and deleted or hidden purchases disappear without an error', async ({
  signedInPage: page,
  service,
  browser,
}) => {
  const other = await secondPhone(browser, service);
  const [anna, konstantin] = [shopOn(page), shopOn(other)];
  await Promise.all([page.goto(ADDRESS), other.goto(ADDRESS)]);
  // Her sheet opens before he renames the purchase, so it holds the old title when she saves.
  await anna.row('Молоко').click();

  await konstantin.row('Молоко').click();
  await expect(other.getByText('Видимость меняет автор покупки')).toBeVisible();
  await other.getByLabel('Что купить').fill('Кефир');
  await other.getByLabel('Что купить').press('Enter');
  await expect(konstantin.row('Кефир')).toBeVisible();

  await page.getByLabel('Уточнение').fill('1 л');
  // The failure happens once. The sheet must stay open with her text, so that the same button
  // succeeds the second time.
  await service.spoil({ path: `${PURCHASES}/*`, method: 'PATCH', status: 500, message: 'Сбой' });
  await anna.button('Сохранить').click();
  await expect(anna.sheet.getByText('Сбой')).toBeVisible();
  await anna.button('Сохранить').click();
  // His new title and her amount are both there: saving her stale sheet must not bring «Молоко»
  // back.
  await expect(anna.row('Кефир')).toContainText('1 л');

  await anna.row('Хлеб').click();
  await anna.button('Удалить покупку').click();
  await anna.button('Точно удалить покупку').click();
  await expect(anna.sheet).toBeHidden();
  await anna.row('Яйца').click();
  await anna.sheet.getByRole('switch', { name: 'Только я' }).click();
  const eggs = async () => (await listed(service)).find(({ title }) => title === 'Яйца');
  // The service must know that the eggs are private before he touches them, or he would delete a
  // purchase he can still see.
  await expect.poll(async () => (await eggs())?.visibility).toBe('PRIVATE');

  // His stale list has what she deleted. It disappears when he ticks it, even without a refetch.
  await service.spoil({ path: PURCHASES, method: 'GET', status: 503, times: null });
  await konstantin.box('Хлеб').click();
  await expect(konstantin.row('Хлеб')).toBeHidden();
  await konstantin.row('Яйца').click();
  await konstantin.button('Удалить покупку').click();
  await konstantin.button('Точно удалить покупку').click();
  await expect(konstantin.sheet).toBeHidden();
  await expect(konstantin.row('Яйца')).toBeHidden();
  // He wanted these rows gone, so a message that they no longer exist would only disturb him.
  await expect(other.getByText(/уже нет/)).toHaveCount(0);
  await service.mend();
  await other.goto(ADDRESS);
  await expect(konstantin.row('Кефир')).toContainText('1 л');
});

test('words typed under «Только я» stay a secret, even if the lock’s own request fails', async ({
  signedInPage: page,
  service,
}) => {
  const { row, sheet, button } = shopOn(page);
  await page.goto(ADDRESS);
  await row('Яйца').click();
  await service.spoil({ path: `${PURCHASES}/*`, method: 'PATCH', status: 500, message: 'Сбой' });
  await sheet.getByRole('switch', { name: 'Только я' }).click();
  // The service has refused the lock, so for it the purchase is still visible to the family.
  await expect(sheet.getByText('Сбой')).toBeVisible();
  await page.getByLabel('Что купить').fill('Часы Косте');
  await button('Сохранить').click();
  await expect(row('Часы Косте')).toBeVisible();
  const bodies = (await service.requests(`${PURCHASES}/*`, 'PATCH')).map(({ body }) => body);
  // The last PATCH must carry both fields. A title sent alone would show the secret to everybody,
  // as the lock was never saved.
  expect(bodies.at(-1)).toEqual({ title: 'Часы Косте', visibility: 'PRIVATE' });
});

test('an unfinished purchase is still there after a visit to the notes', async ({
  signedInPage: page,
}) => {
  const shop = shopOn(page);
  await page.goto(ADDRESS);
  await shop.newOne.click();
  await shop.field.fill('Подарок Лёве');
  await page.getByRole('switch', { name: 'Только я' }).click();
  await sectionTab(page, 'Заметки').click();
  // The field is removed, not just hidden, so the draft has to be kept somewhere outside it.
  await expect(shop.field).toHaveCount(0);
  await sectionTab(page, 'Покупки').click();
  await expect(shop.field).toHaveValue('Подарок Лёве');
  await expect(page.getByRole('switch', { name: 'Только я' })).toBeChecked();
});
