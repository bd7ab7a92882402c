/*
 * Checks the Today tab as a child sees it: ticking tasks, the star balance and its animations, and
 * saving for a prize. A typical test seeds the service, opens the day through openDay, acts, and
 * compares the page with what the service got. Timing tests also stop the page's clock and advance
 * it by hand, so positions and in-between numbers can be read at a known moment. Changes made by
 * an adult go straight to the service and reach the open page at a later poll. The demo child
 * starts with 12 stars, from which the expected balances follow.
 */
import type { Locator, Page } from '@playwright/test';
import { foundFamily } from '../../service/testing/foundFamily';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { choresOn } from '../lists/chores';
import { sectionTab } from '../named';
import { askAsAnna, keepSession, signInAs } from '../people';
import { ANY_RECORD, HOMEWORK, march, patchesOf, plan, storedTasks, TASKS } from '../records';
import { stopTime } from '../stopTime';
import { ADDRESS, todayOn } from './day';
import { chore, kidDayOn, prizesOf } from './kidDay';

const POLL_MS = 15_000;
const HOUR_MS = 3_600_000;

/**
 * Returns once the heading is there and the wake-up screen is gone, but doesn't wait for the
 * tasks: a test that stops time has to see its boxes loaded first.
 */
async function openDay(page: Page, service: FamilyService) {
  await signInAs('Лёва', page, service);
  await page.goto(ADDRESS);
  const day = kidDayOn(page);
  await day.heading.waitFor();
  await page.getByLabel('Тамиро просыпается').waitFor({ state: 'detached' });
  return day;
}

const flying = (page: Page) => page.getByTestId('flying-star');
const bursts = (page: Page) => page.getByTestId('star-burst');

/**
 * Gives a point in the viewport, as page.mouse expects it: a box at x 10 with width 40 gives 30.
 * The point doesn't follow the element afterwards, which is what the tap tests rely on.
 */
async function middleOf(thing: Locator) {
  const box = await thing.boundingBox();
  if (!box) throw new Error('It is not on the screen');
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** Moves the stopped clock by the millisecond, until the pill gets this balance. */
const creepUntilGiven = (page: Page, stars: number) =>
  expect(async () => {
    // The label gets the new balance at once while the visible number still counts, so stopping
    // here catches the count at its start. The colon and the spaces keep 22 from matching 122 or
    // 220. The real pauses of 100 ms between tries leave time for answers to arrive.
    await page.clock.runFor(1);
    expect(await kidDayOn(page).pill.getAttribute('aria-label')).toContain(`: ${stars} `);
  }).toPass({ intervals: [100] });

test('a child’s tasks render together with the day’s other blocks, without a layout shift', async ({
  page,
  service,
}) => {
  await plan(service, [chore('Полить цветы', 10, { startsAt: march(3, 18) })]);
  await signInAs('Лёва', page, service);
  // The script runs before the page's own, so the observer is called after each batch of DOM
  // changes from the start. A mark is left if the chores block ever shows the task while the
  // child's own block is missing; a check after loading could not see that.
  await page.addInitScript(() => {
    new MutationObserver(() => {
      const blocks = document.querySelector('[data-testid=blocks]')?.textContent ?? '';
      const isLate = blocks.includes('0/1Полить цветы') && !blocks.includes('МОИ ЗАДАНИЯ');
      if (isLate) performance.mark('late');
    }).observe(document, { childList: true, subtree: true });
  });
  await page.goto(ADDRESS);
  await expect(todayOn(page).tasks).toContainText('0/1Полить цветы');
  await expect(kidDayOn(page).row('Полить цветы')).toBeVisible();
  expect(await page.evaluate(() => performance.getEntriesByName('late').length)).toBe(0);
});

test('three quick taps each tick the task that was shown under the finger', async ({
  page,
  service,
}) => {
  const titles = ['Пол', 'Посуда', 'Кот'];
  // The first one leaves the list, the second moves to its end.
  const wishes = titles.map((title, index) => chore(title, 1, { needsCheck: index === 1 }));
  await plan(service, wishes);
  const day = await openDay(page, service);
  // The points are measured before the first tap, since a finger aims at a place and not at an
  // element. If a row moved between taps, a later one would hit the wrong task.
  const places = await Promise.all(titles.map((title) => middleOf(day.box(title))));
  await stopTime(page);
  for (const { x, y } of places) {
    await page.mouse.click(x, y);
    await page.clock.runFor(500);
  }
  for (const title of titles) await expect(day.tickedBox(title)).toBeVisible();
});

test('a slow second tap on a task that is being saved keeps the others in place', async ({
  page,
  service,
}) => {
  await plan(service, [chore('Пол', 1), chore('Посуда', 1)]);
  const day = await openDay(page, service);
  const first = await middleOf(day.box('Пол'));
  const second = await middleOf(day.box('Посуда'));
  await holdAnswers(page, ANY_RECORD, 'PATCH');
  await stopTime(page);
  // The second tap lands on a box that is still being saved, 1.2 s after the first. It must
  // neither undo the tick nor let the list shift under the third.
  for (const { x, y } of [first, first, second]) {
    await page.mouse.click(x, y);
    await page.clock.runFor(1200);
  }
  for (const title of ['Пол', 'Посуда']) await expect(day.tickedBox(title)).toBeVisible();
});

test.describe('with motion', () => {
  test.use({ reducedMotion: 'no-preference' });

  test('a finger that set out while the rows were gliding ticks nothing', async ({
    page,
    service,
  }) => {
    await plan(service, [chore('Пол', 1), chore('Посуда', 1), chore('Кот', 1)]);
    const day = await openDay(page, service);
    const second = await middleOf(day.box('Посуда'));
    await stopTime(page);
    await day.box('Пол').click();
    await page.clock.runFor(2000);
    // Steps by 20 ms until the row is gone, which fixes the start of the glide closely enough to
    // place the next tap inside it.
    await expect
      .poll(() => page.clock.runFor(20).then(() => day.row('Пол').count()), { intervals: [20] })
      .toBe(0);
    await page.clock.runFor(450);
    // The point that belonged to the second row is now being reached by the third. A tap here is
    // ignored, while the same tap half a second later counts.
    await page.mouse.click(second.x, second.y);
    await page.clock.runFor(500);
    await expect(day.box('Кот')).toBeVisible();
    await page.mouse.click(second.x, second.y);
    await page.clock.runFor(500);
    await expect(day.tickedBox('Кот')).toBeVisible();
  });

  test('stars fly from the ticked box to the balance, also on a scrolled page', async ({
    page,
    service,
  }) => {
    await plan(service, [chore('Полить цветы', 10)]);
    const day = await openDay(page, service);
    const before = await middleOf(day.pill);
    await day.box('Полить цветы').hover();
    await page.mouse.wheel(0, 10);
    // The wheel call doesn't wait for the scrolling, so the test polls until the pill is 10 px
    // higher.
    await expect.poll(async () => (await middleOf(day.pill)).y).toBe(before.y - 10);
    await stopTime(page);
    const ends = { box: await middleOf(day.box('Полить цветы')), pill: await middleOf(day.pill) };
    const firstStarFrom = async ({ x, y }: { x: number; y: number }) => {
      const star = await middleOf(flying(page).first());
      return Math.hypot(star.x - x, star.y - y);
    };

    await page.mouse.click(ends.box.x, ends.box.y);
    await expect(flying(page)).toHaveCount(5);
    await page.clock.runFor(50);
    expect(await firstStarFrom(ends.box)).toBeLessThan(5);

    await expect(bursts(page)).toHaveCount(1);
    // Together with the 50 ms above this is 750 ms into the flight, when the first star has to be
    // at the pill.
    await page.clock.runFor(700);
    expect(await firstStarFrom(ends.pill)).toBeLessThan(5);

    await page.clock.resume();
    await expect(flying(page)).toHaveCount(0);
    await expect(day.pill).toHaveText('22');
    await expect(day.goal).toHaveAccessibleName('Копилка: «Велосипед», 22 из 60');
  });

  test('a task that needs a check moves to the end, and brings stars only once it is checked', async ({
    page,
    service,
  }) => {
    const [homework] = await plan(service, [HOMEWORK, chore('Позвонить бабушке')]);
    const day = await openDay(page, service);
    await day.box(HOMEWORK.title).waitFor();
    await stopTime(page);
    await day.box(HOMEWORK.title).click();
    await expect(bursts(page)).toHaveCount(1);
    await expect(flying(page)).toHaveCount(0);
    await page.clock.resume();

    await expect(day.rows.last()).toContainText('Ждёт проверки · Анна');
    // The child's report must have reached the service before the adult confirms it below with the
    // same kind of PATCH.
    await expect.poll(() => patchesOf(service, homework)).toHaveLength(1);
    await expect(day.pill).toHaveText('12');

    const ask = await askAsAnna(service);
    await ask(`PATCH /events/${homework}`, { done: true });
    // The page learns of the confirmation only by asking again, and then two stars turn 12 into
    // 14. The timeout leaves real time for a further poll.
    await page.clock.fastForward(POLL_MS);
    await expect(day.pill).toHaveText('14', { timeout: 2 * POLL_MS });
    await expect(day.rows).toHaveText(['Позвонить бабушке']);
  });

  test('of three quick ticks, the one that fails is reported and rolled back with its stars', async ({
    page,
    service,
  }) => {
    const chores = [
      chore('Полить цветы', 3),
      chore('Покормить кота', 5),
      chore('Вынести мусор', 1),
    ];
    const [, cat] = await plan(service, chores);
    // Only the second chore's path fails, and 300 ms late, so the other ticks can overlap with its
    // pending answer.
    await service.spoil({ path: ANY_RECORD.replace('*', `${cat}`), status: 500, delayMs: 300 });
    const day = await openDay(page, service);
    for (const { title } of chores) await day.box(title).press('Space');

    await expect(page.getByText('Отметка «Покормить кота» не сохранилась')).toBeVisible();
    // 12 + 3 + 1: the five stars of the failed tick are taken back.
    await expect(day.pill).toHaveText('16');
    await expect(day.rows).toHaveText([/Покормить кота/]);
    await expect(flying(page)).toHaveCount(0);
    await day.box('Покормить кота').click();
    await expect(day.pill).toHaveText('21');
  });

  test('the balance counts up or down step by step, and grows only for new stars', async ({
    page,
    service,
  }) => {
    const [flowers] = await plan(service, [chore('Полить цветы', 10)]);
    const day = await openDay(page, service);
    const ask = await askAsAnna(service);

    /** Records what the pill shows in each frame after the refetch. */
    async function film(done: boolean, stars: number) {
      // The adult changes the record, so no tick on the page starts the animation; the refetch
      // alone does.
      await ask(`PATCH /events/${flowers}`, { done });
      await page.clock.fastForward(2 * POLL_MS);
      await creepUntilGiven(page, stars);
      const frames = { counts: [] as number[], heights: [] as number[] };
      for (let frame = 0; frame < 6; frame++) {
        await page.clock.runFor(100);
        frames.counts.push(Number(await day.pill.textContent()));
        frames.heights.push((await day.pill.locator('div').first().boundingBox())?.height ?? 0);
      }
      return frames;
    }

    await day.box('Полить цветы').waitFor();
    await stopTime(page);
    const rise = await film(true, 22);
    expect(rise.counts[0]).toBeGreaterThan(12);
    expect(rise.counts[0]).toBeLessThan(22);
    expect(rise.counts.at(-1)).toBe(22);
    // The pill rests at 34 px and swells past 37 for a gain. For a loss, checked below, it never
    // grows beyond its resting height.
    expect(Math.max(...rise.heights)).toBeGreaterThan(37);

    const fall = await film(false, 12);
    expect(fall.counts.at(-1)).toBe(12);
    expect(Math.max(...fall.heights)).toBe(34);
  });

  test('stars that arrive during a count start a new one from its final number', async ({
    page,
    service,
  }) => {
    await plan(service, [chore('Полить цветы', 10), chore('Покормить кота', 5)]);
    const day = await openDay(page, service);
    await day.box('Полить цветы').waitFor();
    await stopTime(page);
    await day.box('Полить цветы').press('Space');
    await creepUntilGiven(page, 22);
    await day.box('Покормить кота').press('Space');
    await creepUntilGiven(page, 27);

    // The second reward arrives while the pill is still counting from 12 to 22. It first jumps to
    // 22, and from there a new count leads to 27.
    await page.clock.runFor(20);
    await expect(day.pill).toHaveText('22');
    await page.clock.resume();
    await expect(day.pill).toHaveText('27');
  });
});

test('four tasks are listed, and a double tap ticks only one before the next moves up', async ({
  page,
  service,
}) => {
  const titles = ['Первое', 'Второе', 'Третье', 'Четвёртое', 'Пятое', 'Шестое'];
  // The sister's chore is planned too, but must not take a place in the list. Of the child's six,
  // four are shown and the link counts the other two.
  const sisters = chore('Лизино', 1, { participantIds: ['demo-elizaveta'] });
  await plan(service, [sisters, ...titles.map((title) => chore(title, 2))]);
  const day = await openDay(page, service);
  await expect(page.getByRole('link', { name: 'Ещё 2 в «Делах»' })).toBeVisible();

  // The second click falls where the next task could have slid in; a balance of 14 instead of 16
  // and a single PATCH show that just one was ticked.
  await day.box('Первое').dblclick({ delay: 60 });
  await expect(flying(page).or(bursts(page))).toHaveCount(0);

  await expect(day.pill).toHaveText('14');
  await expect(day.rows).toContainText(titles.slice(1, 5));
  await expect.poll(() => service.requests(ANY_RECORD, 'PATCH')).toHaveLength(1);
  await page.getByRole('link', { name: 'Ещё 1 в «Делах»' }).click();
  await expect(sectionTab(page, 'Задачи')).toHaveAttribute('aria-selected', 'true');
});

test('a tick can be undone, but not while it is being saved', async ({ page, service }) => {
  const [homework] = await plan(service, [HOMEWORK]);
  const day = await openDay(page, service);
  // The PATCH is held on its way until this promise resolves, so the second press surely comes
  // during the save.
  const sent = Promise.withResolvers<void>();
  await page.route(`**/events/${homework}`, (route) => sent.promise.then(() => route.continue()));
  await day.box(HOMEWORK.title).press('Space');
  await day.tickedBox(HOMEWORK.title).press('Space');

  // The wait starts before the request is let go, or a quick answer could be missed.
  const refreshed = page.waitForResponse('**/tasks');
  sent.resolve();
  await refreshed;
  await expect(day.tickedBox(HOMEWORK.title)).toBeChecked();
  // The box is disabled until the page has processed the response.
  await expect(async () => {
    await day.tickedBox(HOMEWORK.title).click({ timeout: 1000 });
    await expect(day.box(HOMEWORK.title)).not.toBeChecked({ timeout: 1000 });
  }).toPass();
  await expect.poll(() => patchesOf(service, homework)).toEqual([{ done: true }, { done: false }]);
  await expect(page).toHaveURL(ADDRESS);
});

test('a daily task brings stars only once a day', async ({ page, service }) => {
  const repeat = { weekdays: [0, 1, 2, 3, 4, 5, 6], endsOn: null };
  await plan(service, [chore('Помыть посуду', 1, { startsAt: march(3), allDay: true, repeat })]);
  const day = await openDay(page, service);
  await day.box('Помыть посуду').click();
  await expect(day.pill).toHaveText('13');
  await expect(page.getByText('Пока заданий нет')).toBeVisible();

  await page.goto('/lists?tab=tasks');
  const { box, open, sheet } = choresOn(page);
  await expect(box('Помыть посуду')).toBeDisabled();
  await open('Помыть посуду');
  await expect(sheet.getByRole('checkbox')).toBeDisabled();

  // Completing one day's task leaves an open record for the next. Moving that one to today at
  // 19:00 must not make it tickable a second time.
  const next = (await storedTasks(service)).find(({ completedAt }) => !completedAt);
  const ask = await askAsAnna(service);
  await ask(`PATCH /events/${next?.id}`, { startsAt: march(3, 19), allDay: false });
  await page.goto('/lists?tab=tasks');
  await expect(box('Помыть посуду')).toBeDisabled();
  await open('Помыть посуду');
  await expect(sheet.getByText('Сегодня уже сделано — снова отметишь завтра')).toBeVisible();

  // Both clocks move, the service's and the page's, so that they agree that a new day has begun.
  await service.moveClock(march(4, 8));
  await page.clock.setSystemTime(march(4, 8));
  await page.goto(ADDRESS);
  await day.box('Помыть посуду').click();
  await expect(day.pill).toHaveText('14');
});

test('a prize is saved for, requested and granted, and the news of it ends after a day', async ({
  page,
  service,
}) => {
  await plan(service, [chore('Полить цветы', 5)]);
  const prizes = await prizesOf(service);
  await prizes.add('Кино', 15);
  await prizes.saveFor('Кино');
  const day = await openDay(page, service);
  await expect(day.goal).toContainText('Ещё 3 звезды12 / 15');
  await expect(day.want).toBeHidden();

  await day.box('Полить цветы').click();
  // The child now has 17 stars, but the goal shows no more than its price.
  await expect(day.goal).toContainText('Хватает!15 / 15');

  await service.spoil({ path: '/rewards/requests', status: 500 });
  await day.want.press('Enter');
  await expect(page.getByText('Просьба не отправилась')).toBeVisible();

  const counted = Promise.withResolvers<void>();
  // The pattern matches the list of rewards but not the request path, so the request is answered
  // while the recount waits.
  await page.route('**/rewards', (route) => counted.promise.then(() => route.continue()));
  const asked = page.waitForResponse('**/rewards/requests');
  await day.want.click();
  await (await asked).finished();
  await page.clock.runFor(100);
  await expect(day.want, 'it is not offered again before the recount').toBeDisabled();
  counted.resolve();
  await expect(day.goal).toContainText('Просьба у взрослых — ждём ответа15 / 15');
  await expect(day.want).toBeHidden();
  await expect(day.pill, 'nothing is paid before the answer').toHaveText('17');

  await prizes.grant();
  // An hour short of a day the news is still there; two more hours make 25 and end it. The price
  // was paid with the grant: 17 − 15 = 2.
  await page.clock.fastForward(23 * HOUR_MS);
  await expect(page.getByText('«Кино» — твой!')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Выбери следующий приз' })).toBeVisible();
  await expect(day.pill).toHaveText('2');

  await page.clock.fastForward(2 * HOUR_MS);
  await expect(page.getByText('ПРИЗ ВЫДАН')).toBeHidden();
  await page.getByRole('button', { name: 'Выбери приз, на который копишь' }).click();
  await expect(page).toHaveURL('/member/demo-leva');
});

test('while the tasks load, or after they failed, the day doesn’t say that there are none', async ({
  page,
  service,
}) => {
  await plan(service, [chore('Полить цветы')]);
  const answered = Promise.withResolvers<void>();
  await page.route('**/tasks', (route) => answered.promise.then(() => route.continue()));
  // The held request fails once it is let go, so the same load shows first the waiting and then
  // the failure.
  await service.spoil({ path: TASKS, status: 500 });
  const day = await openDay(page, service);
  await expect(day.goal).toBeVisible();
  await expect(page.getByText('Пока заданий нет')).toBeHidden();
  await expect(page.getByRole('progressbar', { name: 'Загрузка' })).toBeVisible();

  answered.resolve();
  await expect(page.getByText('Не получилось загрузить')).toBeVisible();
  await page.getByRole('button', { name: 'Повторить' }).click();
  await expect(day.rows).toHaveText(['Полить цветы']);
});

test('without prizes there is no goal to save for, and a row opens its task', async ({
  page,
  service,
}) => {
  const [flowers] = await plan(service, [chore('Полить цветы')]);
  await (await prizesOf(service)).clearShelf();
  const day = await openDay(page, service);
  await expect(page.getByText('КОПИЛКА')).toBeHidden();
  await day.row('Полить цветы').click();
  await expect(page).toHaveURL(`/today/${flowers}`);
});

test('a child sees no tasks block until the family has its first prize', async ({
  page,
  service,
}) => {
  const family = await foundFamily(service.client);
  await keepSession(page, (await family.addChild('Миша')).token);
  await page.clock.install();
  // The block is also hidden while nothing has loaded. So the test waits for the rewards, the
  // empty day and 100 ms of page time before it checks the absence.
  const answered = page.waitForResponse('**/rewards');
  await page.goto(ADDRESS);
  await answered;
  await page.getByText('Планов нет').waitFor();
  await page.clock.runFor(100);
  await expect(kidDayOn(page).heading).toBeHidden();

  await family.call('POST /rewards/prizes', { title: 'Кино', price: 5, repeatable: true });
  await page.clock.fastForward(POLL_MS);
  await expect(page.getByText('Пока заданий нет')).toBeVisible();
  await expect(kidDayOn(page).pill).toHaveAccessibleName('Мои звёзды: 0 звёзд');
});
