/*
 * Tests the screen with the facts that the family's memory holds: adding, correcting, hiding,
 * filtering and forgetting them, also by way of the chat. The `memory` fixture wraps the page of
 * the `room` fixture, so both act on one screen, while `anotherRoom` opens a second one for the
 * other adult. Many tests concern requests whose outcome the app can't know. They prepare the
 * fault first, act through the sheet, and then compare the list on the page with what the service
 * has stored. The demo family starts with five facts, which the counts in the tests build on.
 */
import type { Locator } from '@playwright/test';
import { DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { MEMORY_LIST_LIMIT } from '../../src/contracts/constants';
import { sampleMemory } from '../../src/features/family/memory/sampleMemory';
import { anotherRoom, test as base, expect } from '../chat/room';
import { forgetAll, memoryOn, remembered } from './memoryScreen';

const test = base.extend<{ memory: ReturnType<typeof memoryOn> }>({
  memory: ({ room }, use) => use(memoryOn(room.page)),
});

const NUTS = 'Аллергия на орехи';
const ONE = '/memory/*';
const BUSY = { status: 429, message: 'Слишком часто, подожди минуту' };
const ADDING = { path: '/memory', method: 'POST' };
const BROKEN = { status: 502, message: 'Сбой' };
/**
 * The service carries the change out, yet the app sees the same error as with `BROKEN`, which
 * changes nothing. The app can't tell the two apart from the response.
 */
const LOST = { ...BROKEN, carriedOut: true };
/** With this, the app can't check either whether a lost request has succeeded. */
const BLIND = { path: '/memory', method: 'GET', ...BROKEN };

test('a person is added from the Family tab, corrected and forgotten', async ({
  memory,
  room,
  page,
  service,
}) => {
  const { add, sheet, text, choice, inSheet, row, forget } = memory;
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.goto('/family');
  // The double click must open the screen once. A second copy would show at the end of the test,
  // where a single «Назад» has to reach the Family tab.
  await row('Память семьи: 5 сведений').dblclick();
  await add.click();
  await expect(text).toBeFocused();
  await text.fill('Тренер по плаванию ');
  await choice('Человек').click();
  // For a person the text alone isn't enough: the button stays disabled until there is a name.
  await expect(inSheet('Запомнить')).toBeDisabled();
  await sheet.getByLabel('Имя человека').fill('Олег');
  await choice('Лёва').click();
  await inSheet('Запомнить').dblclick();
  await expect(row('Олег. Лёва. Тренер по плаванию. Ты · сегодня')).toContainText('Лёва');
  await expect.poll(() => service.requests('/memory', 'POST')).toHaveLength(1);

  await row('Олег').click();
  // Only the spaces around the text differ, so nothing has changed and no request may be sent. The
  // list of PATCH bodies below proves it by holding just the later correction.
  await text.fill(' Тренер по плаванию\n');
  await inSheet('Сохранить').click();
  await expect(sheet).toHaveCount(0);

  await row('Олег').click();
  await text.fill('');
  // The text goes to the focused field, which the preceding `fill('')` has emptied and focused.
  // Too long an input is cut, not refused: 310 characters become 300, and the 90 of the name
  // become 80.
  await page.keyboard.insertText('т'.repeat(310));
  await sheet.getByLabel('Имя человека').fill('');
  await page.keyboard.insertText('О'.repeat(90));
  // Лёва was chosen when the fact was added, so this tap clears the choice, and `subjectMemberId`
  // is sent as null.
  await choice('Лёва').click();
  await inSheet('Сохранить').click();
  await expect(sheet).toHaveCount(0);
  await expect
    .poll(async () => (await service.requests(ONE, 'PATCH')).map(({ body }) => body))
    .toEqual([
      {
        text: 'т'.repeat(300),
        replaces: 'Тренер по плаванию',
        label: 'О'.repeat(80),
        subjectMemberId: null,
      },
    ]);

  await row('ООО').click();
  await forget();
  await expect(sheet).toHaveCount(0);
  await expect(row('ООО')).toHaveCount(0);
  await room.press('Назад');
  await expect(row('Память семьи: 5 сведений')).toBeVisible();
});

test('a fact from the chat appears in the memory, and correcting it updates the chat', async ({
  memory,
  room,
  service,
}) => {
  const { row, text, inSheet, sheet } = memory;
  await room.open();
  const card = await room.say('Запомни: Лиза не ест рыбу');
  await room.button('Открыть «Что Тамиро знает о семье»').press('Enter');
  // Елизавета starts with one fact. The count of 2 shows that «Лиза» in the message was understood
  // as her.
  await expect(memory.filter('Елизавета · 2')).toBeVisible();

  await row('Лиза не ест рыбу. Ты').click();
  await text.fill('Лиза не ест треску');
  const reads = async () => (await service.requests('/chat/messages', 'GET')).length;
  // The count has to be taken before saving, since the save itself must make the app read the chat
  // again.
  const before = await reads();
  await inSheet('Сохранить').click();
  await expect(sheet).toHaveCount(0);
  await expect.poll(reads).toBeGreaterThan(before);

  await room.press('Назад');
  await card.getByRole('button', { name: 'Отменить — не запоминать' }).press('Enter');
  // The chat's undo belongs to the fact as it was first remembered. After the correction it must
  // be refused, or it would discard a newer change.
  await expect(card).toContainText('Уже не отменить — память меняли в приложении.');

  // Only the corrected text mentions «треска», so the count can return to 1 only if the chat works
  // with the correction.
  await room.say('Забудь про треску');
  await room.button('Открыть «Что Тамиро знает о семье»').press('Enter');
  await expect(memory.filter('Елизавета · 1')).toBeVisible();
});

test('a filter whose section is empty shows everything, and applies again once it isn’t', async ({
  memory,
  room,
  page,
}) => {
  const { add, sheet, text, choice, inSheet, row, filter, forget } = memory;
  await page.goto('/memory?filter=places');
  await expect(filter('Места · 1')).toBeChecked();
  await expect(filter('Места · 1')).toBeInViewport({ ratio: 1 });
  await expect(row(NUTS)).toHaveCount(0);

  await row('Бассейн').click();
  await forget();
  // Forgetting the only place leaves four facts and an empty section, so the list falls back to
  // showing everything. The chosen filter is merely suspended: adding «Дача» brings «Места» back
  // without a tap.
  await expect(filter('Всё · 4')).toBeChecked();
  await expect(filter('Всё · 4')).toBeInViewport({ ratio: 1 });
  await expect(row(NUTS)).toBeVisible();

  await add.click();
  await choice('Место').click();
  await sheet.getByLabel('Название места').fill('Дача');
  await text.fill('Ключ под крыльцом');
  await inSheet('Запомнить').click();
  await expect(filter('Места · 1')).toBeChecked();
  await expect(filter('Места · 1')).toBeInViewport({ ratio: 1 });
  await expect(row(NUTS)).toHaveCount(0);

  await filter('Лёва · 1').click();
  await expect(row(NUTS)).toBeVisible();
  await expect(row('Дача')).toHaveCount(0);
  // One step back must be enough, however many times the filter has changed.
  await room.press('Назад');
  await expect(page).toHaveURL('/family');
});

test('only the author can hide a fact, but the other adult can correct it', async ({
  memory: hers,
  page,
  browser,
  service,
}) => {
  // An unknown filter in the address must not empty the list, so the row is expected as usual.
  await page.goto('/memory?filter=nonsense');
  await hers.row(NUTS).click();
  await hers.onlyMine.click();
  await hers.inSheet('Сохранить').click();
  await expect(hers.sheet).toHaveCount(0);
  await expect(hers.row(NUTS)).toContainText('Только я · Ты · сегодня');

  const konstantin = await anotherRoom(browser, service, DEMO_SECOND_ACCOUNT);
  const his = memoryOn(konstantin.page);
  await konstantin.page.goto('/memory');
  await his.row('Учительница Лёвы. Анна · сегодня').click();
  await expect(his.sheet.getByLabel('Видимость: Видно семье')).toBeVisible();
  await expect(his.onlyMine).toHaveCount(0);
  await his.text.fill('Классная руководительница');
  await his.inSheet('Сохранить').click();
  await expect(his.sheet).toHaveCount(0);
  await expect(his.row('Классная руководительница')).toBeVisible();
  // The hidden fact's absence means something only once the list has loaded, which the row checked
  // just before guarantees.
  await expect(his.row(NUTS)).toHaveCount(0);
});

test('a failed save keeps the typed text, and a failed deletion restores the row', async ({
  memory,
  page,
  service,
}) => {
  const { sheet, text, inSheet, row, forget } = memory;
  await page.goto('/memory');
  await row(NUTS).click();
  await text.fill('Аллергия на арахис');
  await service.spoil({ path: ONE, ...BUSY });
  await inSheet('Сохранить').click();
  await expect(sheet).toContainText(BUSY.message);
  await expect(text).toHaveValue('Аллергия на арахис');
  await inSheet('Закрыть').click();

  // Closing the sheet keeps the draft but not the error, which belonged to the earlier attempt.
  await row(NUTS).click();
  await expect(text).toHaveValue('Аллергия на арахис');
  await expect(sheet).not.toContainText(BUSY.message);

  // The deletion is held before it fails, so that the test can see the list without the row, at 4
  // facts out of 5. The row must return once the request is aborted.
  const mayFail = Promise.withResolvers<void>();
  await page.route('**/memory/*', (route) => mayFail.promise.then(() => route.abort()));
  await service.stop();
  await forget();
  await expect(page.getByText('4 сведения')).toBeVisible();
  mayFail.resolve();
  await expect(sheet).toContainText(/интернет|связ/i);
  await inSheet('Закрыть').click();
  await expect(row(NUTS)).toBeVisible();
});

test('a late response doesn’t touch the next sheet, and a late failure is reported', async ({
  memory,
  page,
  service,
}) => {
  const { add, text, inSheet, row, sheet } = memory;
  let answer = Promise.withResolvers<void>();
  // The pattern matches requests for a single fact but not the list itself, which can still load.
  // The handler reads `answer` anew for each request, so assigning another promise later holds the
  // next correction.
  await page.route('**/memory/*', (route) => answer.promise.then(() => route.continue()));
  const correctAndLeave = async (old: string, typed: string) => {
    await row(old).click();
    await text.fill(typed);
    await inSheet('Сохранить').click();
    await inSheet('Закрыть').click();
    await expect(sheet).toHaveCount(0);
    await expect(row(typed)).toBeVisible();
  };
  await page.goto('/memory');

  await service.spoil({ path: ONE, ...BUSY });
  await correctAndLeave(NUTS, 'Аллергия на арахис');
  answer.resolve();
  // The sheet is already closed, so the failure has to be reported on the list. The row also
  // returns to its old text, by which the next correction finds it.
  await expect(page.getByText(`Память семьи не изменилась. ${BUSY.message}`)).toBeVisible();

  answer = Promise.withResolvers();
  await correctAndLeave(NUTS, 'Аллергия на фундук');
  await add.click();
  await text.fill('Левша');
  // The list is read again after the late save. Waiting for that makes sure the response has
  // arrived while the next sheet is open, and «Левша» must still be in it.
  const refetched = page.waitForResponse('**/memory');
  answer.resolve();
  await refetched;
  await inSheet('Запомнить').click();
  await expect(row('Левша')).toBeVisible();
});

test('retrying after a lost response doesn’t store the fact twice', async ({
  memory,
  room,
  page,
  service,
}) => {
  const { button, text, inSheet, sheet, row } = memory;
  // Starting from an empty memory, the final count of one can only be the fact added here.
  await forgetAll(room.api);
  await page.goto('/memory');
  await expect(page.getByText('Пока ничего не знаю')).toBeVisible();
  await button('Запомнить').click();
  await text.fill('Ключи у соседки');
  await service.spoil({ ...ADDING, ...LOST });
  await service.spoil(BLIND);
  await inSheet('Запомнить').click();
  await expect(sheet).toContainText('Сбой');
  await inSheet('Запомнить').click();
  await expect(sheet).toHaveCount(0);
  await expect(row('Ключи у соседки')).toBeVisible();
  await expect.poll(() => remembered(room.api)).toHaveLength(1);
});

test('a fact made private on the retry after a lost response isn’t left visible to the family', async ({
  memory,
  room,
  page,
  service,
}) => {
  const { button, add, text, onlyMine, inSheet, sheet, row } = memory;
  // The first text has a typo and was stored by the lost attempt; the second is the retry. Since
  // the texts differ, two facts remain, and the forgotten first one must become private as well.
  const secrets = [
    { text: 'Подарить спининг', visibility: 'PRIVATE' },
    { text: 'Подарить спиннинг', visibility: 'PRIVATE' },
  ];
  const hideAndRetry = async (save: string, opener: Locator) => {
    await expect(sheet).toContainText(LOST.message);
    await inSheet('Закрыть').click();
    await opener.click();
    await text.fill('Подарить спиннинг');
    await onlyMine.click();
    await inSheet(save).click();
    await expect(sheet).toHaveCount(0);
    await expect.poll(() => remembered(room.api)).toMatchObject(secrets);
  };
  await forgetAll(room.api);
  await page.goto('/memory');
  await button('Запомнить').click();
  await text.fill('Подарить спининг');
  await service.spoil({ ...ADDING, ...LOST });
  await service.spoil(BLIND);
  await inSheet('Запомнить').click();
  await hideAndRetry('Запомнить', add);

  // This tap makes the private fact visible, and the service does so although the app gets an
  // error. In the app's last known list the fact is still private, so the retry looks like no
  // change at all. It must reach the service anyway, or the fact would stay visible.
  await row('Подарить спиннинг').click();
  await onlyMine.click();
  await service.spoil({ path: ONE, ...LOST });
  await service.spoil(BLIND);
  await inSheet('Сохранить').click();
  await hideAndRetry('Сохранить', row('Подарить спиннинг'));
});

test('an older fact with the same text isn’t mistaken for the failed attempt', async ({
  memory,
  page,
  service,
}) => {
  const { add, text, choice, inSheet, sheet, row } = memory;
  await page.goto('/memory');
  // The app must already know the older fact, or there would be nothing to mistake for the failed
  // attempt.
  await row(NUTS).waitFor();
  await add.click();
  await text.fill(NUTS);
  await choice('Лёва').click();
  await service.spoil({ ...ADDING, ...BROKEN });
  await inSheet('Запомнить').click();
  await expect(sheet).toContainText(BROKEN.message);
  await choice('Елизавета').click();
  await inSheet('Запомнить').click();
  // Nothing was stored by the failed attempt, so the retry adds a fact and Елизавета goes from 1
  // to 2. Had the older fact been taken for that attempt, Лёва's would have been altered or no new
  // one added.
  await expect(memory.filter('Елизавета · 2')).toBeVisible();
  await expect(memory.filter('Лёва · 1')).toBeVisible();
});

for (const [state, fault] of [
  ['failed', BUSY],
  ['is on its way', { connection: 'stall' }],
] as const) {
  test(`«+» adds a fact while the list ${state}`, async ({ memory, page, service }) => {
    const { add, text, inSheet, row } = memory;
    // Only reading the list is disturbed, so the new fact can still be saved, and its row must
    // appear without a loaded list.
    await service.spoil({ path: '/memory', method: 'GET', ...fault });
    await page.goto('/memory');
    await add.waitFor();
    await expect(
      state === 'failed' ? page.getByText(BUSY.message) : page.getByLabel('Загрузка'),
    ).toBeVisible();
    await add.click();
    await text.fill('Ключи у соседки');
    await inSheet('Запомнить').click();
    await expect(row('Ключи у соседки')).toBeVisible();
  });
}

test('a failed first load can be retried', async ({ memory, page, service }) => {
  await service.spoil({ path: '/memory', method: 'GET', ...BROKEN, times: null });
  await page.goto('/memory');
  await page.getByText(BROKEN.message).waitFor();
  await service.mend();
  await memory.button('Повторить').click();
  await expect(memory.row(NUTS)).toBeVisible();
});

test('the memory opens for a member without a time zone', async ({ memory, room, page }) => {
  // The real answer is passed on with just the time zone removed, so «сегодня» below has to be
  // worked out without it.
  await page.route('**/auth/me', async (route) => {
    const me = await room.api.call('GET /auth/me');
    const json = { ...me, member: { ...me.member, timezone: null } };
    await route.fulfill({ json });
  });
  await page.goto('/memory');
  await expect(memory.row(`${NUTS}. Ты · сегодня`)).toBeVisible();
});

test('of 500 facts only the visible rows are rendered', async ({ memory, page }) => {
  const { row, filter } = memory;
  const items = Array.from({ length: MEMORY_LIST_LIMIT }, (_, at) =>
    sampleMemory({
      id: `${at}`,
      text: `Привычка № ${at + 1}`,
      subjectMemberId: at % 2 ? null : 'demo-leva',
    }),
  );
  await page.route('http://service.test/memory', (route) => route.fulfill({ json: { items } }));
  await page.goto('/memory');
  // The full stop keeps «№ 10» and the like from matching. Hovering also puts the mouse over the
  // list, where the wheel will scroll it.
  await row('Привычка № 1.').hover();
  await expect(filter('Всё · 500')).toBeChecked();
  // One turn of the wheel may not reach the end, so scrolling repeats until the last row is in
  // view. The short timeout lets the next turn come soon.
  await expect(async () => {
    await page.mouse.wheel(0, 20_000);
    await expect(row('Привычка № 500.')).toBeInViewport({ timeout: 500 });
  }).toPass();
  // Counted at the end of the list, this also shows that rows scrolled past have been removed
  // again.
  expect(await row('Привычка').count()).toBeLessThan(60);
});
