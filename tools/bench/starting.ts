import { readFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Browser, BrowserContextOptions } from '@playwright/test';
import { keepSession } from '../../tests/people';
import { median } from './measure';

const ROUNDS = 11;

type Start = {
  name: string;
  /** The folder of the built app, and its URL. */
  folder: string;
  url: string;
  /** The selector of an element that is visible once the app can be used. */
  ready: string;
  /** What an earlier visit has stored. */
  storageState?: BrowserContextOptions['storageState'];
};
type Run = Awaited<ReturnType<typeof open>>;

/**
 * Opens apps many times, each time in a new browser context. The apps take turns, so that a busy
 * moment of the machine affects all of them. The others are compared with the first.
 */
export async function measureStarts(browser: Browser, starts: Start[]) {
  const measured = starts.map((start) => ({ ...start, runs: [] as Run[] }));
  for (let round = 0; round < ROUNDS; round++) {
    for (const start of measured) start.runs.push(await open(browser, start));
  }

  const picture = (runs: Run[] = []) => median(runs.map((run) => run.picture));
  const kilobytes = (parts: Buffer[]) =>
    Math.round(parts.reduce((sum, part) => sum + part.length, 0) / 1024);
  for (const { name, folder, runs } of measured) {
    const files = (runs[0]?.scripts ?? []).map((script) => readFileSync(path.join(folder, script)));
    console.log(
      `${name.padEnd(36)}${picture(runs).toFixed(0).padStart(5)} ms to the first paint ` +
        `(×${(picture(runs) / picture(measured[0]?.runs)).toFixed(2)})` +
        `${median(runs.map((run) => run.use))
          .toFixed(0)
          .padStart(6)} ms to its use` +
        `${String(kilobytes(files)).padStart(6)} KB, ${kilobytes(files.map((file) => gzipSync(file)))} compressed`,
    );
  }
}

/** In the family's own time zone. In another one, Today has more to calculate. */
const PHONE = {
  viewport: { width: 390, height: 844 },
  reducedMotion: 'reduce',
  timezoneId: 'Europe/Moscow',
} as const;

/** Stored states of three visits: the story was seen, a member signed in, the day was persisted. */
export async function leaveVisits(browser: Browser, baseURL: string, token: string) {
  const context = await browser.newContext({ ...PHONE, baseURL });
  const page = await context.newPage();
  await page.goto('/');
  await page.getByRole('button', { name: 'Войти' }).click();
  await page.waitForURL('/login');
  const storySeen = await context.storageState();
  await keepSession(page, token);
  const signedIn = await context.storageState();
  await page.goto('/');
  await page.waitForFunction(() =>
    Object.values(localStorage).some((text) => text.includes('deeds-purchases')),
  );
  const dayBefore = await context.storageState();
  await context.close();
  return { storySeen, signedIn, dayBefore };
}

async function open(browser: Browser, { url, ready, storageState }: Start) {
  const context = await browser.newContext({ ...PHONE, baseURL: url, storageState });
  const page = await context.newPage();
  await page.addInitScript(markWhenThere, ready);
  await page.goto('/');
  await page.waitForFunction(
    () =>
      performance.getEntriesByName('ready').length > 0 &&
      performance.getEntriesByName('first-contentful-paint').length > 0,
  );
  const timeline = await page.evaluate(() =>
    performance.getEntries().map(({ name, startTime }) => ({ name, startTime })),
  );
  await context.close();

  const at = (mark: string) => timeline.find(({ name }) => name === mark)?.startTime ?? 0;
  return {
    picture: at('first-contentful-paint'),
    use: at('ready'),
    scripts: timeline
      .filter(({ name, startTime }) => name.endsWith('.js') && startTime < at('ready'))
      .map(({ name }) => new URL(name).pathname),
  };
}

function markWhenThere(selector: string) {
  new MutationObserver((_, observer) => {
    if (!document.querySelector(selector)) return;
    performance.mark('ready');
    observer.disconnect();
  }).observe(document, { childList: true, subtree: true });
}
