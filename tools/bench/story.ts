import type { Browser, Page } from '@playwright/test';
import { median } from './measure';
import { conditions, DROPPED_MS, SLOWDOWN, workedMs } from './scrolling';

const ROUNDS = 3;
/** Enough for the story to pause at a point where it waits for a tap, and to come to rest there. */
const AT_REST_MS = 8000;
const MINUTE_MS = 60_000;

type Act = { name: string; frames: number[]; work: number };

/** Measures how smoothly each part of the opening story runs, and skipping it. */
export async function measureStory(browser: Browser, baseURL: string) {
  const rounds: Act[][] = [];
  for (let round = 0; round < ROUNDS; round++) {
    rounds.push([
      ...(await watchFilm(browser, baseURL, async ({ page, act }) => {
        await act('the words fall', () => page.waitForTimeout(4000));
        await act('four words taken', async () => {
          for (let word = 0; word < 4; word++) {
            await page.touchscreen.tap(195, 300);
            await page.waitForTimeout(1300);
          }
        });
        await act('the day becomes a year', () => page.waitForTimeout(5500));
        const create = await aimAt(page, 'Создать семью');
        await act('the sheet opens', async () => {
          await create();
          await page.waitForTimeout(1500);
        });
      })),
      ...(await watchFilm(browser, baseURL, async ({ page, act }) => {
        const skip = await aimAt(page, 'Пропустить');
        await page.waitForTimeout(2000);
        await act('skipped', async () => {
          await skip();
          await page.waitForTimeout(1800);
        });
      })),
    ]);
  }

  console.log(`The opening story, ${conditions()}:`);
  rounds[0]?.forEach(({ name }, index) => {
    const acts = rounds.flatMap((acts) => acts[index] ?? []);
    const middle = (figure: (act: Act) => number) => median(acts.map(figure));
    const inTime = middle(
      ({ frames }) => frames.filter((ms) => ms <= DROPPED_MS).length / frames.length,
    );
    console.log(
      `  ${name.padEnd(24)}${(inTime * 100).toFixed(1).padStart(5)} % of ` +
        `${middle(({ frames }) => frames.length)} frames in time, the longest ` +
        `${middle(({ frames }) => Math.max(...frames)).toFixed(0)} ms; ` +
        `${middle(({ work, frames }) => work / frames.length).toFixed(1)} ms of work in each`,
    );
  });
}

/** Measures the CPU time that the story takes on an unattended phone, while it waits for a tap. */
export async function measureGates(browser: Browser, baseURL: string) {
  const page = await openFilm(browser, baseURL);
  const meter = await browser.newBrowserCDPSession();
  // Measures the whole browser, since much of the painting happens outside the page's thread.
  const spent = async () => {
    const { processInfo } = await meter.send('SystemInfo.getProcessInfo');
    return processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0);
  };
  const minute = async (gate: string) => {
    await page.waitForTimeout(AT_REST_MS);
    const before = await spent();
    await page.waitForTimeout(MINUTE_MS);
    console.log(
      `  a minute ${gate.padEnd(24)}${((await spent()) - before).toFixed(1)} s of processor time`,
    );
  };
  await minute('before the first tap');
  await page.getByRole('button', { name: 'Пропустить' }).tap();
  await minute('before «Создать семью»');
  await page.context().close();
}

type Seat = { page: Page; act: (name: string, play: () => Promise<void>) => Promise<void> };

async function watchFilm(browser: Browser, baseURL: string, play: (seat: Seat) => Promise<void>) {
  const page = await openFilm(browser, baseURL, SLOWDOWN);
  const device = await page.context().newCDPSession(page);
  await device.send('Performance.enable', { timeDomain: 'threadTicks' });
  const acts: Act[] = [];
  const seen = await page.evaluateHandle(watch);
  await play({
    page,
    async act(name, perform) {
      await seen.evaluate((times) => times.splice(0));
      const workedBefore = await workedMs(device);
      await perform();
      const work = (await workedMs(device)) - workedBefore;
      const times = await seen.evaluate((all) => all.slice());
      const frames = times.slice(1).map((time, index) => time - (times[index] ?? 0));
      acts.push({ name, frames, work });
    },
  });
  await page.context().close();
  return acts;
}

/** Finding a button takes the page several frames, so it is done before the measurement. */
async function aimAt(page: Page, name: string) {
  const box = await page.getByRole('button', { name }).boundingBox();
  if (!box) throw new Error(`«${name}» is not on the screen`);
  return () => page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
}

/** Opens the story on a first visit, up to the moment when the first word falls. */
async function openFilm(browser: Browser, baseURL: string, rate = 1) {
  const viewport = { width: 390, height: 844 };
  const context = await browser.newContext({ baseURL, viewport, hasTouch: true });
  // tsx wraps inner functions in a helper of this name, which the page lacks.
  await context.addInitScript('globalThis.__name = (inner) => inner');
  const page = await context.newPage();
  const device = await context.newCDPSession(page);
  await device.send('Emulation.setCPUThrottlingRate', { rate });
  await page.goto('/');
  await page.getByText('подарок учительнице').first().evaluate(hasFallen);
  return page;
}

/** Runs in the page, as does `watch`. */
async function hasFallen(word: HTMLElement | SVGElement) {
  while (word.style.opacity === '0') await new Promise(requestAnimationFrame);
}

function watch() {
  const frames: number[] = [];
  requestAnimationFrame(function note(at) {
    frames.push(at);
    requestAnimationFrame(note);
  });
  return frames;
}
