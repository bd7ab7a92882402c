/*
 * Checks when Тамиро walks, sits, sleeps and celebrates, and when he is drawn at all. Most tests
 * prepare a Monday on which he is silent, open the app, stop the page's clock and then move it by
 * hand, which lets them read his position and the number of drawings at known moments. The silence
 * matters, since a reminder sends him back to his place and would hide the walks. Motion is
 * switched on for the whole file, and the group with reduced motion overrides that.
 */
import type { Page } from '@playwright/test';
import { lineOn } from '../capture/line';
import { countDrawing } from '../drawing';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { choresOn } from '../lists/chores';
import { keepSession } from '../people';
import { addEvents, march, type Wish } from '../records';
import { stopTime } from '../stopTime';
import { ADDRESS } from './day';
import { hearHimOut } from './silence';
import { comeDue, quietMonday, speechOn } from './speech';

test.use({ reducedMotion: 'no-preference' });

/**
 * The left edge of his usual place, in whole pixels. `places` rounds its readings, so they can be
 * compared with it exactly.
 */
const HOME = 252;
const SHOWN = '/reminders/deliveries/shown';

const mascot = (page: Page) => page.getByRole('button', { name: 'Тамиро', exact: true });
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

/** Signs Анна in on a Monday on which Тамиро has nothing to say. */
async function silentMonday(page: Page, service: FamilyService, hour: number, tasks?: Wish[]) {
  const { anna } = await quietMonday(service, tasks);
  await keepSession(page, anna.token, march(3, hour));
  // Writes to the localStorage of the page that is open at this moment, so it comes after the
  // session is set up and before the test starts the app.
  await hearHimOut(page);
}

/** Opens the app, and waits until the splash screen has closed. */
async function start(page: Page, address = ADDRESS) {
  const splash = page.getByLabel('Тамиро просыпается');
  // With `commit`, this returns as soon as the response begins. Waiting for the full load could
  // miss the splash screen, and the next line would then wait in vain.
  await page.goto(address, { waitUntil: 'commit' });
  await splash.waitFor();
  await splash.waitFor({ state: 'detached', timeout: 20_000 });
}

/** His distance from the left edge of the screen, once a second. */
async function places(page: Page, seconds: number) {
  const seen: number[] = [];
  for (let second = 0; second < seconds; second++) {
    await page.clock.runFor(1000);
    const box = await mascot(page).boundingBox();
    // NaN stands for a missing box. It is neither equal to HOME nor greater or less than it.
    seen.push(Math.round(box?.x ?? Number.NaN));
  }
  return seen;
}

test('Тамиро walks in from the right, only once per start of the app', async ({
  page,
  service,
}) => {
  await silentMonday(page, service, 12);
  // Starting on another tab leaves his entrance for later: Today is opened when the clock has
  // already stopped, so the first reading is taken one second into the walk.
  await start(page, '/family');
  await stopTime(page);
  await openTab(page, 'Сегодня');
  const [first = 0, ...rest] = await places(page, 3);
  expect(first).toBeGreaterThan(HOME);
  expect(rest.at(-1)).toBe(HOME);

  await openTab(page, 'Календарь');
  // The readings are ignored here. The call just lets a second pass on the other tab.
  await places(page, 1);
  await openTab(page, 'Сегодня');
  expect(await places(page, 3)).toEqual([HOME, HOME, HOME]);
});

test('with nothing to say he walks about, sits down for a while, and walks again', async ({
  page,
  service,
}) => {
  // The clock is stepped through 140 seconds.
  test.slow();
  await silentMonday(page, service, 12);
  const drawn = await countDrawing(page);
  await start(page);
  await stopTime(page);
  // The number of different positions, read once a second. One means that he stayed where he was,
  // more than one that he walked.
  const variety = async (seconds: number) => new Set(await places(page, seconds)).size;
  expect(await variety(35)).toBeGreaterThan(1);
  // While he sits he only blinks, which costs the phone few frames.
  const before = await drawn();
  expect(await variety(60)).toBe(1);
  // Fewer than 600 drawings in 60 seconds means fewer than 10 a second on average.
  expect((await drawn()) - before).toBeLessThan(600);
  expect(await variety(45)).toBeGreaterThan(1);
});

test('during an event of the member he stays in his place', async ({ page, service }) => {
  await silentMonday(page, service, 12);
  // The page's clock shows 12:00, so this event is under way during the whole measurement. Without
  // an event, 35 seconds are enough to see him walk, as the test above shows.
  const meeting = { title: 'Планёрка', startsAt: march(3, 11), endsAt: march(3, 14) };
  await addEvents(service, [{ ...meeting, participantIds: ['demo-anna'] }]);
  await start(page);
  await stopTime(page);
  expect(new Set(await places(page, 35))).toEqual(new Set([HOME]));
});

test('he isn’t animated behind the composer, but is drawn again when the screen is resized', async ({
  page,
  service,
}) => {
  await silentMonday(page, service, 12);
  const drawn = await countDrawing(page);
  await start(page);
  await lineOn(page).open();
  await stopTime(page);
  await page.clock.runFor(1000);
  const before = await drawn();
  await page.clock.runFor(1000);
  // A full second has passed on the page's clock, so an equal count means that nothing was drawn
  // in it.
  expect(await drawn()).toBe(before);
  await page.setViewportSize({ width: 360, height: 640 });
  // Polled, because the browser may handle the new size some time after the call above returns.
  await expect.poll(drawn).toBeGreaterThan(before);
});

test('after a walk the animation goes on until both feet are on the ground', async ({
  page,
  service,
}) => {
  await silentMonday(page, service, 12);
  const drawn = await countDrawing(page);
  await start(page);
  await stopTime(page);
  const walks = await places(page, 1);
  // Goes on until two readings in a row agree away from HOME, which means that he has walked
  // somewhere and stopped. Readings of 252, 252 continue the loop, and 252, 200, 200 would end it.
  // After the first reading `at(-2)` is undefined, so at least two are taken.
  while (walks.at(-1) === HOME || walks.at(-1) !== walks.at(-2)) {
    walks.push(...(await places(page, 1)));
  }
  const before = await drawn();
  await places(page, 1);
  // His position has settled, so further drawings come from the animation finishing its last step.
  expect(await drawn()).toBeGreaterThan(before);
});

test('a reminder returns him to his place, and is reported as shown once he says it', async ({
  page,
  service,
}) => {
  await silentMonday(page, service, 11);
  await start(page);
  await stopTime(page);
  // His first walk begins within twelve seconds, and takes two at most.
  expect((await places(page, 14)).at(-1)).toBeLessThan(HOME);

  await openTab(page, 'Календарь');
  await page.clock.resume();
  await comeDue(service, [{ title: 'Окулист' }]);
  await page.clock.fastForward(30_000);
  const reports = async () => (await service.requests(SHOWN)).length;
  // The reminder is due and half a minute has passed, but on another tab he hasn't said it. A
  // report at this point would claim something the member hasn't seen.
  expect(await reports()).toBe(0);

  await openTab(page, 'Сегодня');
  await speechOn(page).says('Напоминаю: «Окулист».').waitFor();
  // Zero digits allow a difference of less than half a pixel, since this box isn't rounded as in
  // `places`.
  expect((await mascot(page).boundingBox())?.x).toBeCloseTo(HOME, 0);
  await expect.poll(reports).toBe(1);
});

test('at night he stays awake for a moment after the splash screen or a tap, then sleeps', async ({
  page,
  service,
}) => {
  await silentMonday(page, service, 23);
  await start(page);
  await stopTime(page);
  expect(await places(page, 2)).toEqual([HOME, HOME]);
  await mascot(page).click();
  await expect(page).toHaveURL('/chat');
  await page.goBack();

  // After 16 seconds without a tap he is asleep. The next tap just wakes him, so the address stays
  // the same even a second later, and the tap after that opens the chat.
  await page.clock.runFor(16_000);
  await mascot(page).click();
  await page.clock.runFor(1000);
  await expect(page).toHaveURL(ADDRESS);
  await mascot(page).click();
  await expect(page).toHaveURL('/chat');
});

test('he celebrates a finished day once, even if a reminder is due', async ({ page, service }) => {
  await silentMonday(page, service, 11, [{ title: 'Забрать посылку', startsAt: march(3, 19) }]);
  // Without the animation's file, a still picture hops: 31 pixels for joy, otherwise 13.
  await page.route('**/*.riv', (route) => route.abort());
  await start(page);
  const jumpsForJoy = async () => {
    await openTab(page, 'Сегодня');
    const picture = mascot(page).locator('..').locator('img');
    const heights: number[] = [];
    for (let step = 0; step < 12; step++) {
      heights.push((await picture.boundingBox())?.y ?? Number.NaN);
      await page.clock.runFor(50);
    }
    // The highest minus the lowest of twelve readings, 50 ms apart, is the height of the hop. The
    // limit lies halfway between the two hops: 31 counts as joy, 13 doesn't.
    return Math.max(...heights) - Math.min(...heights) > 22;
  };

  await openTab(page, 'Списки');
  await choresOn(page).box('Забрать посылку').click();
  await expect(choresOn(page).box('Забрать посылку')).toBeHidden();
  // The day's task is already done, and now a reminder falls due while another tab is open. Both
  // wait for him when Today opens, and the joy must still be seen.
  await comeDue(service, [{ title: 'Окулист' }]);
  await page.clock.fastForward(30_000);
  await stopTime(page);
  expect(await jumpsForJoy()).toBe(true);
  // Leaving the tab and coming back must not repeat the celebration.
  await openTab(page, 'Календарь');
  expect(await jumpsForJoy()).toBe(false);
});

test.describe('with reduced motion', () => {
  test.use({ reducedMotion: 'reduce' });

  test('he stays in his place, and a tap opens the chat', async ({ page, service }) => {
    await silentMonday(page, service, 12);
    await page.goto(ADDRESS);
    await expect(mascot(page)).toBeVisible();
    await stopTime(page);
    // Longer than the 35 seconds in which he would have set off with full motion.
    expect(new Set(await places(page, 40))).toEqual(new Set([HOME]));
    await mascot(page).click();
    await expect(page).toHaveURL('/chat');
  });
});
