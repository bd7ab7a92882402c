import type { Browser } from '@playwright/test';

const FRAMES = 600;

/** How evenly a list of 1,000 records moves at a quick flick's pace, on a slow phone. */
export async function measureScrolling(browser: Browser, url: string, slowdown: number) {
  const context = await browser.newContext({
    baseURL: url,
    viewport: { width: 390, height: 844 },
  });
  const page = await context.newPage();
  await page.goto('/list');
  await page.getByText('Врач, 3').waitFor();
  const device = await context.newCDPSession(page);
  await device.send('Emulation.setCPUThrottlingRate', { rate: slowdown });

  const seen = await page.evaluate(scroll, FRAMES);
  await context.close();

  const gaps = seen.frames.slice(1).map((time, index) => time - (seen.frames[index] ?? 0));
  gaps.sort((a, b) => a - b);
  const at = (share: number) => (gaps[Math.floor(gaps.length * share)] ?? 0).toFixed(1);
  const late = gaps.filter((gap) => gap > 50).length;
  console.log(
    `1,000 rows, processor slowed ${slowdown} times`.padEnd(42) +
      `${gaps.length} frames: half within ${at(0.5)} ms, 95 % within ${at(0.95)}, ` +
      `99 % within ${at(0.99)}, ${late} over 50; ${seen.blank} with a gap in the list`,
  );
}

/** Runs in the page: 40 pixels a frame, looking each time whether there is a row in the middle. */
async function scroll(count: number) {
  const list = document.querySelector('[data-testid=rows]');
  const frames: number[] = [];
  let blank = 0;
  while (list && frames.length < count) {
    frames.push(await new Promise(requestAnimationFrame));
    if (!document.elementFromPoint(195, 422)?.closest('button, [role=button]')) blank++;
    list.scrollTop += 40;
  }
  return { frames, blank };
}
