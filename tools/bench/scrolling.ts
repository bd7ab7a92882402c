import { loadavg } from 'node:os';
import type { Browser, CDPSession, Locator, Page } from '@playwright/test';
import { median } from './measure';

const FRAMES = 600;
const ROUNDS = 3;
export const SLOWDOWN = 4;
/** A frame is due every 16.7 ms. One that takes half as long again counts as dropped. */
export const DROPPED_MS = 25;
const LATE_MS = 50;
/** The splash, the screens that follow by themselves and the first snapshot aren't measured. */
export const WAKING_MS = 5000;

export type List = {
  name: string;
  /** Opens the list, and returns an element that scrolls with it. */
  open: (page: Page) => Promise<Locator>;
  /** The list opens at its end. */
  backwards?: boolean;
  /** Finds the rows if they aren't recognisable by their text. */
  rowSelector?: string;
};

/** Printed with the results, which mean little on a busy machine. */
export const conditions = () =>
  `processor slowed ${SLOWDOWN} times, load ${loadavg()[0]?.toFixed(1)}`;

type Run = Awaited<ReturnType<typeof flick>>;

/**
 * Measures how smoothly long lists scroll on a slow phone. The lists take turns, so that a busy
 * moment of the machine affects all of them. The others are compared with the first.
 */
export async function measureScrolling(browser: Browser, lists: List[]) {
  const measured = lists.map((list) => ({ ...list, runs: [] as Run[] }));
  for (let round = 0; round < ROUNDS; round++) {
    for (const list of measured) list.runs.push(await flick(browser, list));
  }

  console.log(`Long lists for up to ${FRAMES} frames, ${conditions()}:`);
  const middle = (runs: Run[], figure: keyof Run) => median(runs.map((run) => run[figure]));
  const plain = measured[0]?.runs ?? [];
  for (const { name, runs } of measured) {
    const times = (figure: keyof Run) => {
      const base = middle(plain, figure);
      return runs === plain || base === 0 ? '' : ` (×${(middle(runs, figure) / base).toFixed(2)})`;
    };
    console.log(
      `  ${name.padEnd(34)}${middle(runs, 'dropped')} of ${middle(runs, 'frames')} frames dropped, ` +
        `${middle(runs, 'late')} over ${LATE_MS} ms, ` +
        `95 % within ${middle(runs, 'slow').toFixed(0)} ms${times('slow')}, ` +
        `${middle(runs, 'mean').toFixed(1)} ms on average${times('mean')}, ` +
        `${middle(runs, 'work').toFixed(1)} ms of work in each${times('work')}, ` +
        `${middle(runs, 'blank')} with a gap in the list`,
    );
  }
}

async function flick(browser: Browser, list: List) {
  const { open, backwards = false, rowSelector = '[dir], [role=button]' } = list;
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const row = await open(page);
  await row.waitFor();
  await page.waitForTimeout(WAKING_MS);
  const device = await context.newCDPSession(page);
  await device.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await device.send('Performance.enable', { timeDomain: 'threadTicks' });
  const workedBefore = await workedMs(device);
  const { frames, blank } = await row.evaluate(scroll, { count: FRAMES, backwards, rowSelector });
  const worked = (await workedMs(device)) - workedBefore;
  await context.close();

  const gaps = frames.slice(1).map((time, index) => time - (frames[index] ?? 0));
  gaps.sort((a, b) => a - b);
  return {
    frames: frames.length,
    dropped: gaps.filter((gap) => gap > DROPPED_MS).length,
    late: gaps.filter((gap) => gap > LATE_MS).length,
    slow: gaps[Math.floor(gaps.length * 0.95)] ?? 0,
    mean: gaps.reduce((sum, gap) => sum + gap, 0) / gaps.length,
    work: worked / frames.length,
    blank,
  };
}

/** CPU time of the page's main thread. Unlike the length of a frame, it can be below 16.7 ms. */
export async function workedMs(device: CDPSession) {
  const { metrics } = await device.send('Performance.getMetrics');
  const tasks = metrics.find(({ name }) => name === 'TaskDuration');
  if (!tasks) throw new Error('the browser does not tell how long it has worked');
  return tasks.value * 1000;
}

type Push = { count: number; backwards: boolean; rowSelector: string };

/** Runs in the page: scrolls 40 pixels a frame, and checks each time for a row near the middle. */
async function scroll(row: Element, { count, backwards, rowSelector }: Push) {
  let list: Element | null = row;
  while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement;
  if (!list) throw new Error('the row stands in nothing that scrolls');

  const frames: number[] = [];
  let blank = 0;
  let moved = 0;
  // Backwards, the end of the list is only the end of the pages loaded so far.
  while (
    frames.length < count &&
    (backwards || list.scrollTop + list.clientHeight < list.scrollHeight - 900)
  ) {
    frames.push(await new Promise(requestAnimationFrame));
    // A single point could be between two cards.
    const seen = [422, 440, 470].some((y) =>
      document.elementFromPoint(130, y)?.closest(rowSelector),
    );
    if (!seen) blank++;
    const before = list.scrollTop;
    list.scrollTop += backwards ? -40 : 40;
    moved += Math.abs(list.scrollTop - before);
  }
  // A list that snaps back has moved in every frame, but is still where it began.
  const hasLeft = !row.isConnected || Math.abs(row.getBoundingClientRect().y) > innerHeight;
  if (!hasLeft || frames.length < count / 3 || moved < frames.length * 30)
    throw new Error('the list has not moved as far as it was pushed');
  return { frames, blank };
}
