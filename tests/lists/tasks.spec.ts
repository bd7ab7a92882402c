/*
 * Checks the list of tasks as a whole: loading, failing and offline states, ticks made by fast
 * taps, two members working at once, and the cost of scrolling. The service keeps the records that
 * the screen is compared with. Much here depends on timing, so tests hold requests to choose the
 * order of answers, or stop the page's clock and move it by hand. Places on the screen are
 * measured before the taps that will move the rows.
 */
import { takeRedraws, watchRedraws } from '../../tools/bench/redraws';
import { expect, test } from '../fixtures';
import { returnToApp } from '../joining/phones';
import { sectionTab } from '../named';
import { anotherPhone } from '../people';
import { ANY_RECORD, HOMEWORK, march, patchesOf, plan, storedTasks, TASKS } from '../records';
import { stopTime } from '../stopTime';
import { ADDRESS, choresOn, openAs } from './chores';

/**
 * Numbers start at 1, so a shorter list repeats the first titles of a longer one: `numbered(10)`
 * names the ten tasks to tick out of `numbered(40)`.
 */
const numbered = (count: number) =>
  Array.from({ length: count }, (_, at) => ({ title: `Дело ${at + 1}` }));

test('the tasks load, fail and are empty, then a new task stays visible offline', async ({
  page,
  service,
}) => {
  await plan(service, []);
  // Requests for the list wait on one promise, which keeps the progress bar on the screen for as
  // long as the check needs. Once it is resolved, later requests pass straight through.
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route(`**${TASKS}`, (route) => released.then(() => route.continue()));
  await service.spoil({ path: TASKS, status: 500, message: 'Уже чиним', times: null });
  const chores = await openAs('Анна', page, service);
  await expect(page.getByRole('progressbar', { name: 'Загрузка' })).toBeVisible();
  release();
  await expect(page.getByText('Уже чиним')).toBeVisible();
  await service.mend();
  await page.getByRole('button', { name: 'Повторить' }).click();
  await expect(page.getByText('Задач нет')).toBeVisible();

  await page.getByRole('button', { name: 'Новая задача' }).click();
  await page.getByTestId('ticket').waitFor();
  await page.keyboard.type('Полить цветы');
  await page.keyboard.press('Enter');
  await expect(chores.box('Полить цветы')).toBeVisible();
  await expect(page.getByText('На сегодня всё')).toBeVisible();

  const saved = () => page.evaluate(() => JSON.stringify(localStorage));
  // The new task must be in the device's storage before the service stops, or the reload would
  // have nothing to show.
  await expect.poll(saved).toContain('Полить цветы');
  await service.stop();
  await page.reload();
  await chores.box('Полить цветы').click();
  await expect(page.getByText('Отметка «Полить цветы» не сохранилась')).toBeVisible();
  const banner = page.getByRole('button', { name: /Проверить связь$/ });
  // Counted once, without waiting, because the banner must be missing at the moment the toast is
  // shown. An expectation that waits could pass at a later moment.
  expect(await banner.count()).toBe(0);
  await expect(chores.box('Полить цветы')).toBeVisible();
  await page.clock.fastForward(6000);
  await expect(banner).toBeVisible();
});

test('ten quick ticks stay right when responses arrive in reverse and one fails', async ({
  page,
  service,
}) => {
  // Motion is switched on, so ticked rows may still be animating while the next ones are clicked.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await plan(service, numbered(40));
  const held: (() => Promise<void>)[] = [];
  await page.route(`**${ANY_RECORD}`, async (route) => {
    if (route.request().method() !== 'PATCH') return route.continue();
    // Patches queue up in the order of the clicks, so index 3 belongs to «Дело 4».
    held.push(() => route.continue());
  });
  const chores = await openAs('Анна', page, service);
  for (const { title } of numbered(10)) {
    // Click and reading happen inside the page. Awaiting a resolved promise lets pending
    // microtasks run but no frame be drawn, so the tick has to show without any delay.
    const beforeNextFrame = await chores.box(title).evaluate(async (box: HTMLElement) => {
      box.click();
      await Promise.resolve();
      return box.ariaChecked;
    });
    expect(beforeNextFrame).toBe('true');
  }
  // 40 tasks less 10 ticks leave 30, though no answer has arrived yet.
  await expect(sectionTab(page, 'Задачи')).toHaveText('Задачи · 30');
  await expect.poll(() => held.length).toBe(10);

  const refusal = 'Отметка «Дело 4» не сохранилась. Уже чиним';
  for (const [place, letGo] of [...held.entries()].reverse()) {
    // The fault is set just before this patch is let go. The later ones have been answered by
    // then, and the earlier ones are still held, so it hits «Дело 4» alone.
    if (place === 3) await service.spoil({ path: ANY_RECORD, status: 500, message: 'Уже чиним' });
    // Waiting for the response begins before the request is let go, so a quick answer can't be
    // missed.
    await Promise.all([page.waitForResponse(`**${ANY_RECORD}`), letGo()]);
    // Checked here, since the toast closes before the last responses.
    if (place === 3) await expect(page.getByText(refusal)).toBeInViewport();
    // Places 9 to 4 leave the count at 30. At place 3 the refused tick is taken back, which makes
    // it 31 from there on.
    await expect(sectionTab(page, 'Задачи')).toHaveText(`Задачи · ${place > 3 ? 30 : 31}`);
  }
  await expect(page.getByRole('checkbox').first()).toHaveAccessibleName(/Дело 4$/);
  const done = (await storedTasks(service)).filter(({ completedAt }) => completedAt);
  // Sorting is by text, which puts «Дело 10» right after «Дело 1».
  expect(done.map(({ title }) => title).sort()).toEqual(
    [1, 10, 2, 3, 5, 6, 7, 8, 9].map((number) => `Дело ${number}`),
  );
});

test('a double tap ticks one task, though the next one has moved under the finger', async ({
  signedInPage: page,
  service,
}) => {
  await plan(service, numbered(3));
  await page.goto(ADDRESS);
  const chores = choresOn(page);
  // A trial click does all the waiting of a real one without pressing, so the row stands still
  // when it is measured.
  await chores.box('Дело 1').click({ trial: true });
  const { x = 0, y = 0 } = (await chores.box('Дело 1').boundingBox()) ?? {};
  // The events have explicit timestamps, so that a slow machine doesn't change the pause.
  const input = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  const tapAt = async (seconds: number) => {
    const tap = { x: x + 20, y: y + 20, button: 'left', clickCount: 1 } as const;
    for (const type of ['mousePressed', 'mouseReleased'] as const) {
      await input.send('Input.dispatchMouseEvent', { ...tap, type, timestamp: start + seconds });
    }
  };

  // The taps at 0 and 0.75 s should tick. Those at 0.2, 0.9 and 1.4 s follow the tap before them
  // by 0.2, 0.15 and 0.5 s and must tick nothing, while 0.75 s comes 0.55 s after its predecessor
  // and counts.
  await tapAt(0);
  // The next tap must find «Дело 2» exactly where «Дело 1» was, or it would prove nothing about a
  // moved row.
  await expect.poll(async () => (await chores.box('Дело 2').boundingBox())?.y).toBe(y);
  await chores.box('Дело 2').click({ trial: true });
  await tapAt(0.2);
  await tapAt(0.75);
  await tapAt(0.9);
  await expect(chores.box('Дело 2')).toBeHidden();
  await expect.poll(async () => (await chores.box('Дело 3').boundingBox())?.y).toBe(y);
  await tapAt(1.4);
  await chores.completed.click();
  await expect(chores.doneBox('Дело 2')).toBeVisible();
  await expect(chores.box('Дело 3')).toBeVisible();
});

test('quick taps tick the tasks that were shown under the finger', async ({ page, service }) => {
  await plan(service, numbered(5));
  const chores = await openAs('Анна', page, service);
  await chores.box('Дело 5').waitFor();
  // Both places are measured before the first tap. If the rows close up after «Дело 1», the old
  // place of «Дело 3» may belong to «Дело 4», but the second tap must still tick «Дело 3».
  const places = [1, 3].map((number) => chores.box(`Дело ${number}`).boundingBox());
  const seen = await Promise.all(places);
  await stopTime(page);
  for (const box of seen) {
    await page.mouse.click((box?.x ?? 0) + 20, (box?.y ?? 0) + 20);
    await page.clock.runFor(400);
  }
  await page.clock.resume();
  await expect(chores.row('Дело 3')).toHaveCount(0);
  for (const number of [2, 4, 5]) await expect(chores.box(`Дело ${number}`)).toBeVisible();
});

test('a finger on its way while the rows move ticks nothing', async ({ page, service }) => {
  await plan(service, numbered(3));
  const chores = await openAs('Анна', page, service);
  await chores.box('Дело 3').waitFor();
  // This is the place of «Дело 2». Once «Дело 1» has gone, «Дело 3» moves into it.
  const { x = 0, y = 0 } = (await chores.box('Дело 2').boundingBox()) ?? {};
  const tap = () => page.mouse.click(x + 20, y + 20);
  const standsThere = async () => (await chores.box('Дело 3').boundingBox())?.y === y;
  await stopTime(page);
  await chores.box('Дело 1').click();
  await page.clock.runFor(2000);
  // Time moves in steps of 20 ms with a look after each, so the tap comes right after the row has
  // arrived. Such a tap is ignored, and the same tap 500 ms later counts.
  await expect.poll(() => page.clock.runFor(20).then(standsThere), { intervals: [20] }).toBe(true);
  await tap();
  await page.clock.runFor(500);
  await expect(chores.box('Дело 3')).not.toBeChecked();
  await tap();
  await expect(chores.doneBox('Дело 3')).toBeVisible();
});

test('«Нет связи» disappears once the connection is back', async ({ page, service }) => {
  await plan(service, [{ title: 'Полить цветы' }]);
  const { box } = await openAs('Анна', page, service);
  await box('Полить цветы').waitFor();
  await service.stop();
  await box('Полить цветы').click();
  const line = page.getByText('Нет связи с сервером, проверь интернет', { exact: true });
  await expect(line).toBeVisible();
  await service.start();
  // The tick isn't repeated: coming back to the app must be enough to clear the line.
  await returnToApp(page);
  await expect(line).toBeHidden();
});

test('a child reports a task, an adult checks it, and each sees the other’s tick', async ({
  page,
  browser,
  service,
}) => {
  const [homework] = await plan(service, [
    { ...HOMEWORK, startsAt: march(3), allDay: true },
    { title: 'Оплатить кружок', startsAt: march(3, 18) },
  ]);
  const anna = await openAs('Анна', page, service);
  const phone = await anotherPhone(browser);
  const leva = await openAs('Лёва', phone, service);
  await expect(anna.row('Оплатить кружок')).toContainText('сегодня в 18:00');

  await leva.open('Сделать уроки');
  // A child may report the task but not change it: the title is locked, and the note, the dates
  // and the deletion aren't offered.
  await expect(leva.title).not.toBeEditable();
  await expect(leva.note).toBeHidden();
  await expect(leva.button(/Удалить задачу|На завтра|Без срока/)).toHaveCount(0);
  // The response never arrives, so the text must be the optimistic update.
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', connection: 'stall', carriedOut: true });
  await leva.sheet.getByRole('checkbox').click();
  await expect(phone.getByText('Сделано — ждёт проверки взрослого')).toBeVisible({ timeout: 5000 });
  // A reported task is not a completed one, so the box stays empty until an adult ticks it.
  await expect(leva.sheet.getByRole('checkbox')).not.toBeChecked();
  await leva.close();
  await expect.poll(() => patchesOf(service, homework)).toEqual([{ done: true }]);

  await page.clock.fastForward(15_000);
  await expect(anna.row('Сделать уроки')).toContainText('Сделано — ждёт проверки');
  await anna.box('Сделать уроки').click();
  await expect(page.getByText('1 из 2')).toBeVisible();
  await anna.box('Оплатить кружок').press('Space');
  await expect
    .poll(async () => (await storedTasks(service)).every((one) => one.completedAt))
    .toBe(true);

  // The jump and the look are repeated together, since one refetch may bring an answer from before
  // the adult's ticks, and waiting longer on a still clock wouldn't start another.
  await expect(async () => {
    await phone.clock.fastForward(15_000);
    await expect(phone.getByText('2 из 2')).toBeVisible({ timeout: 2000 });
  }).toPass();
  await leva.completed.click();
  await expect(leva.doneBox('Сделать уроки'), 'its stars are counted').toBeDisabled();
  await expect(leva.doneBox('Оплатить кружок')).toBeDisabled();
});

test('scrolling a long list re-renders it only once per new row', async ({ page, service }) => {
  await plan(service, numbered(80));
  await watchRedraws(page, 'h1');
  await openAs('Анна', page, service);
  const rows = page.getByRole('checkbox');
  // The wheel scrolls whatever is under the mouse, so the mouse has to rest on the list first.
  await rows.first().hover();

  // Names are collected in a set, so a row seen in many steps counts once.
  const seen = new Set<string | null>();
  const look = async () => {
    for (const name of await rows.evaluateAll((all) => all.map((row) => row.ariaLabel)))
      seen.add(name);
  };
  await look();
  const before = seen.size;
  // The result is dropped on purpose of counting: redraws from opening the page must not be added
  // to those from scrolling.
  await takeRedraws(page);
  for (let step = 0; step < 50; step++) {
    await page.mouse.wheel(0, 50);
    // Waiting for a frame lets the new rows appear and be recorded before the next 50 pixels.
    await page.evaluate(() => new Promise(requestAnimationFrame));
    await look();
  }
  const scrolledIn = seen.size - before;
  // Without enough new rows the limit below would say little. With 40 of them, it allows fewer
  // than 56 re-renders.
  expect(scrolledIn).toBeGreaterThan(30);
  // A few more re-renders may come from the clock and from refetches.
  expect((await takeRedraws(page)).length).toBeLessThan(scrolledIn * 1.4);
});
