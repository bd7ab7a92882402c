import { readFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Browser, Page } from '@playwright/test';
import { median } from './measure';

const STARTS = 15;

type Start = {
  /** The built app and where it is served. */
  folder: string;
  url: string;
  /** What stands on the screen once the app can be used. */
  ready: string;
  before?: (page: Page) => Promise<void>;
};

/** Opens an app over and over, each time in a browser that has never seen it. */
export async function measureStart(name: string, browser: Browser, start: Start) {
  const pictures: number[] = [];
  const uses: number[] = [];
  let scripts: string[] = [];

  for (let round = 0; round < STARTS; round++) {
    const context = await browser.newContext({
      baseURL: start.url,
      viewport: { width: 390, height: 844 },
      reducedMotion: 'reduce',
    });
    const page = await context.newPage();
    await start.before?.(page);
    await page.addInitScript(markWhenThere, start.ready);
    await page.goto('/');
    await page.waitForFunction(
      () =>
        performance.getEntriesByName('ready').length > 0 &&
        performance.getEntriesByName('first-contentful-paint').length > 0,
    );
    const timeline = await page.evaluate(() =>
      performance.getEntries().map(({ name, startTime }) => ({ name, startTime })),
    );
    const at = (mark: string) => timeline.find(({ name }) => name === mark)?.startTime ?? 0;
    pictures.push(at('first-contentful-paint'));
    uses.push(at('ready'));
    scripts = timeline
      .filter(({ name, startTime }) => name.endsWith('.js') && startTime < at('ready'))
      .map(({ name }) => new URL(name).pathname);
    await context.close();
  }

  const files = scripts.map((script) => readFileSync(path.join(start.folder, script)));
  const kilobytes = (parts: Buffer[]) =>
    Math.round(parts.reduce((sum, part) => sum + part.length, 0) / 1024);
  console.log(
    `${name.padEnd(36)}${median(pictures).toFixed(0).padStart(5)} ms to the first picture` +
      `${median(uses).toFixed(0).padStart(6)} ms to its use` +
      `${String(kilobytes(files)).padStart(6)} KB, ${kilobytes(files.map((file) => gzipSync(file)))} compressed`,
  );
}

function markWhenThere(selector: string) {
  new MutationObserver((_, observer) => {
    if (!document.querySelector(selector)) return;
    performance.mark('ready');
    observer.disconnect();
  }).observe(document, { childList: true, subtree: true });
}
