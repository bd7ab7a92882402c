import type { Browser } from '@playwright/test';
import { median } from './measure';

const FRAMES = 600;
const ROUNDS = 3;
const SLOWDOWN = 4;
const LATE_MS = 50;

type List = { name: string; path: string };
type Run = Awaited<ReturnType<typeof flick>>;

/**
 * How evenly lists of 1,000 rows move at a quick flick's pace, on a slow phone. They take turns,
 * so that a busy moment of the machine hits them alike; the first is what the others are held to.
 */
export async function measureScrolling(browser: Browser, url: string, lists: List[]) {
  const measured = lists.map((list) => ({ ...list, runs: [] as Run[] }));
  for (let round = 0; round < ROUNDS; round++) {
    for (const { path, runs } of measured) runs.push(await flick(browser, url + path));
  }

  console.log(`1,000 rows for ${FRAMES} frames, processor slowed ${SLOWDOWN} times:`);
  const middle = (runs: Run[], figure: keyof Run) => median(runs.map((run) => run[figure]));
  const plain = measured[0]?.runs ?? [];
  for (const { name, runs } of measured) {
    const times = (figure: keyof Run) => {
      const base = middle(plain, figure);
      return runs === plain || base === 0 ? '' : ` (×${(middle(runs, figure) / base).toFixed(2)})`;
    };
    console.log(
      `  ${name.padEnd(34)}${middle(runs, 'late')} frames over ${LATE_MS} ms${times('late')}, ` +
        `95 % within ${middle(runs, 'slow').toFixed(0)} ms${times('slow')}, ` +
        `${middle(runs, 'mean').toFixed(1)} ms on average${times('mean')}, ` +
        `${middle(runs, 'blank')} with a gap in the list`,
    );
  }
}

async function flick(browser: Browser, url: string) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  await page.goto(url);
  const row = page.getByText('Врач, 3', { exact: true });
  await row.waitFor();
  const device = await context.newCDPSession(page);
  await device.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const { frames, blank } = await row.evaluate(scroll, FRAMES);
  await context.close();

  const gaps = frames.slice(1).map((time, index) => time - (frames[index] ?? 0));
  gaps.sort((a, b) => a - b);
  return {
    late: gaps.filter((gap) => gap > LATE_MS).length,
    slow: gaps[Math.floor(gaps.length * 0.95)] ?? 0,
    mean: gaps.reduce((sum, gap) => sum + gap, 0) / gaps.length,
    blank,
  };
}

/** Runs in the page: 40 pixels a frame, looking each time whether there is a row in the middle. */
async function scroll(row: Element, count: number) {
  let list: Element | null = row;
  while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement;
  if (!list) throw new Error('the row stands in nothing that scrolls');

  const frames: number[] = [];
  let blank = 0;
  while (frames.length < count) {
    frames.push(await new Promise(requestAnimationFrame));
    if (!document.elementFromPoint(195, 422)?.closest('[dir], [role=button]')) blank++;
    list.scrollTop += 40;
  }
  if (list.scrollTop < count * 30)
    throw new Error('the list has not moved as far as it was pushed');
  return { frames, blank };
}
