/*
 * Fills the service with a busy year, visits the calendar several times, each in a new browser
 * context, and prints the medians. A visit measures the opening of the tab first, then the swipes
 * of months, and after folding the month those of weeks. `turn` does the swiping while `watch`
 * notes every frame inside the page; the frames are sorted into moving and resting ones only
 * afterwards, so that this costs the page nothing.
 */
import type { Browser, Page } from '@playwright/test';
import type { CalendarEntry } from '../../src/contracts/calendar';
import { busyYear, showRecords } from '../../tests/calendar/busyYear';
import { fingerOn } from '../../tests/calendar/finger';
import type { FamilyService } from '../../tests/familyService';
import { keepSession, MONDAY } from '../../tests/people';
import { median } from './measure';
import { conditions, DROPPED_MS, SLOWDOWN, WAKING_MS, workedMs } from './scrolling';

const ROUNDS = 3;
/** Three pages forward and back: first new ones, then cached ones. */
const SWIPES = ['next', 'next', 'next', 'previous', 'previous', 'previous'] as const;
/** Enough for a page to stop moving and to get its marks. */
const SETTLING_MS = 1200;

/**
 * `at` is the frame's time in milliseconds, `shift` the CSS transform of the current page,
 * `selected` the beginning of the chosen day's label.
 */
type Frame = { at: number; shift: string; selected: string };
type Watched = { frames: Frame[] };

/** Measures how fast a busy family's calendar opens, and how smoothly its pages are swiped. */
export async function measureCalendar(browser: Browser, url: string, service: FamilyService) {
  // Another run may have added records.
  await service.reset();
  const records = await busyYear(service);
  const token = await service.client.signIn();
  const visits: Awaited<ReturnType<typeof visit>>[] = [];
  for (let round = 0; round < ROUNDS; round++)
    visits.push(await visit(browser, url, token, records));
  // The other measurements use the same service and shouldn't find these records.
  await service.reset();

  // Each figure has its own median, so the numbers in one printed line may come from different
  // rounds.
  const middle = (figure: (one: (typeof visits)[number]) => number) =>
    median(visits.map(figure)).toFixed(0);
  console.log(`The calendar of eight people with 1,500 records a year, ${conditions()}:`);
  console.log(
    `  ${'opening the tab'.padEnd(20)}the days after ${middle((one) => one.days)} ms, ` +
      `their marks after ${middle((one) => one.marks)} ms`,
  );
  for (const view of ['months', 'weeks'] as const) {
    const of = (figure: keyof Turns) => middle((one) => one[view][figure]);
    console.log(
      `  ${`${SWIPES.length} swipes of ${view}`.padEnd(20)}` +
        `${of('dropped')} of ${of('moving')} moving frames dropped; at rest ${of('held')} held up, ` +
        `the longest for ${of('longest')} ms; ${of('work')} ms of work for a swipe`,
    );
  }
}

async function visit(browser: Browser, baseURL: string, token: string, records: CalendarEntry[]) {
  const viewport = { width: 390, height: 844 };
  const context = await browser.newContext({ baseURL, viewport, hasTouch: true });
  // tsx wraps inner functions in a helper of this name, which the page lacks.
  await context.addInitScript('globalThis.__name = (inner) => inner');
  const page = await context.newPage();
  // What was at `MONDAY` is now, and a record two hours after it starts in two hours.
  await keepSession(page, token);
  // The records are moved to today: setting the page's clock would replace the browser's frames.
  await showRecords(page, movedBy(records, Date.now() - Date.parse(MONDAY)));
  await page.goto('/');
  const tab = page.getByRole('tab', { name: 'Календарь' });
  await tab.waitFor();
  await page.waitForTimeout(WAKING_MS);
  const device = await context.newCDPSession(page);
  // Only now, so that loading and waking up aren't slowed, just what is measured.
  await device.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  // Counts the time in which the thread really ran, without its waiting.
  await device.send('Performance.enable', { timeDomain: 'threadTicks' });

  // The function is sent to the page as text, so it can use only its argument and the page's
  // globals.
  const opening = await tab.evaluate(open);
  const months = await turn(page, () => workedMs(device));
  await page.getByRole('button', { name: 'Свернуть месяц' }).click();
  const weeks = await turn(page, () => workedMs(device));
  await context.close();
  return { ...opening, months, weeks };
}

function movedBy(records: CalendarEntry[], ms: number) {
  // A missing time stays null.
  const moved = (instant: string | null) =>
    instant && new Date(Date.parse(instant) + ms).toISOString();
  return records.map((one) => ({
    ...one,
    startsAt: moved(one.startsAt),
    endsAt: moved(one.endsAt),
  }));
}

/** Runs in the page: measures the time from the tap to the first days, and to the first marks. */
async function open(tab: HTMLElement) {
  const start = performance.now();
  // Looks once per frame, so the result is exact to about one frame. Both times count from the
  // same start, before the tap.
  const until = async (selector: string) => {
    while (!document.querySelector(selector)) await new Promise(requestAnimationFrame);
    return performance.now() - start;
  };
  tab.click();
  const days = await until('[aria-label*="записей"]');
  return { days, marks: await until('[aria-label*="записей: 3"]') };
}

type Turns = Awaited<ReturnType<typeof turn>>;

async function turn(page: Page, worked: () => Promise<number>) {
  const finger = await fingerOn(page);
  await page.waitForTimeout(SETTLING_MS);
  // The page has settled by now, so its opening isn't counted among the moving frames.
  const watched = await page.evaluateHandle(watch);
  const workedBefore = await worked();
  for (const to of SWIPES) {
    const from = await watched.evaluate(({ frames }) => frames.at(-1)?.selected);
    await finger.swipe(to);
    // Goes on only after a frame with another chosen day was recorded. The swipe itself may end
    // before the page has turned.
    await page.waitForFunction(([seen, day]) => seen.frames.at(-1)?.selected !== day, [
      watched,
      from,
    ] as const);
    await page.waitForTimeout(SETTLING_MS);
  }
  // Includes the work while the page settles after each swipe.
  const work = ((await worked()) - workedBefore) / SWIPES.length;
  const frames = await watched.evaluate((seen) => seen.frames.splice(0));

  // Each step is the time between two frames: frames at 100, 116 and 150 ms give steps of 16 and
  // 34 ms. When another page becomes the current one, its shift can't be compared with the last
  // one, so this step counts as resting.
  const steps = frames.slice(1).map((frame, index) => {
    const before = frames[index] ?? frame;
    const isTurned = frame.selected !== before.selected;
    return { ms: frame.at - before.at, isTurned, moves: frame.shift !== before.shift && !isTurned };
  });
  // More or fewer turns would make the figures for one swipe wrong. It also means that `resting`
  // has at least the six turning steps, so the longest of them is a real number.
  if (steps.filter(({ isTurned }) => isTurned).length !== SWIPES.length)
    throw new Error('a swipe has not turned exactly one page');
  const moving = steps.filter(({ moves }) => moves).map(({ ms }) => ms);
  const resting = steps.filter(({ moves }) => !moves).map(({ ms }) => ms);
  return {
    moving: moving.length,
    dropped: moving.filter((ms) => ms > DROPPED_MS).length,
    held: resting.filter((ms) => ms > DROPPED_MS).length,
    longest: Math.max(...resting),
    work,
  };
}

/** Runs in the page without causing a layout: records the current page's position in each frame. */
function watch(): Watched {
  const frames: Frame[] = [];
  const pager = document.querySelector('[data-testid=days]');
  const note = (at: number) => {
    // Ends the loop once the calendar has left the page.
    if (!pager?.isConnected) return;
    const current = pager.querySelector<HTMLElement>(':scope > :not([inert])');
    // Cut at the first comma, so that a change in the rest of the label doesn't look like a turned
    // page.
    const selected = current?.querySelector('[aria-selected=true]')?.ariaLabel?.split(',')[0];
    frames.push({ at, shift: current?.style.transform ?? '', selected: selected ?? '' });
    requestAnimationFrame(note);
  };
  // The returned object holds the same array that `note` keeps filling, so the handle in the test
  // sees later frames too.
  requestAnimationFrame(note);
  return { frames };
}
