/*
 * Leaves the start page alone for three minutes and prints, for each, the main thread's work, the
 * mascot's moves and the redraws. `measureToday` prepares the session, the stubbed answers and the
 * redraw watch before it loads the page. `countWalks` then both fills the minute and counts the
 * moves.
 */
import { loadavg } from 'node:os';
import type { Browser, Page } from '@playwright/test';
import { showRecords } from '../../tests/calendar/busyYear';
import type { FamilyService } from '../../tests/familyService';
import { signIn } from '../../tests/people';
import { hearHimOut } from '../../tests/today/silence';
import { takeRedraws, watchRedraws } from './redraws';
import { WAKING_MS, workedMs } from './scrolling';

const MINUTES = ['first', 'second', 'third'];

/** Measures what the tab costs while nobody touches it, and what re-renders when Тамиро walks. */
export async function measureToday(browser: Browser, baseURL: string, service: FamilyService) {
  const viewport = { width: 390, height: 844 };
  const context = await browser.newContext({ baseURL, viewport, timezoneId: zoneOfDay() });
  const page = await context.newPage();
  await signIn(page, service);
  await hearHimOut(page);
  await showRecords(page, []);
  // Routes apply only to later requests, so this must come before `goto`.
  await page.route(/\/(tasks|reminders)$/, (route) =>
    route.fulfill({ json: { tasks: [], reminders: [] } }),
  );
  await watchRedraws(page, 'h1');
  await page.goto('/');
  await page.waitForTimeout(WAKING_MS);

  const device = await context.newCDPSession(page);
  await device.send('Performance.enable', { timeDomain: 'threadTicks' });
  console.log(`Today with nobody touching it, load ${loadavg()[0]?.toFixed(1)}:`);
  for (const minute of MINUTES) {
    const workedBefore = await workedMs(device);
    // The result is dropped: only what the second call returns counts for this minute.
    await takeRedraws(page);
    const walks = await countWalks(page);
    // Read before the redraws are collected, so that collecting them isn't counted as work.
    const work = (await workedMs(device)) - workedBefore;
    const redraws = await takeRedraws(page);
    const header = redraws.filter(({ isAround }) => isAround).length;
    // This can be empty. The 0 in `Math.max` below then keeps the output from being -Infinity.
    const others = redraws.filter(({ isAround }) => !isAround).map(({ components }) => components);
    console.log(
      `  ${`the ${minute} minute`.padEnd(20)}${work.toFixed(0)} ms of work, ${walks} walks; ` +
        `the header drawn ${header} times, and ${others.length} times something without it, ` +
        `at most ${Math.max(0, ...others)} components`,
    );
  }
  await context.close();
}

/** A time zone where it is two in the afternoon, since Тамиро sleeps at night. */
function zoneOfDay() {
  // The signs of the `Etc/GMT` zones are reversed: at 09:00 UTC, `ahead` is 5 and `Etc/GMT-5` is
  // five hours ahead, so it is 14:00 there. At 20:00 UTC it is -6, which gives `Etc/GMT+6`. The
  // range from -9 to 14 stays within the zones that exist.
  const ahead = 14 - new Date().getUTCHours();
  return `Etc/GMT${ahead < 0 ? '+' : '-'}${Math.abs(ahead)}`;
}

/** Checks his position every two seconds for a minute. */
async function countWalks(page: Page) {
  const mascot = page.getByRole('button', { name: 'Тамиро', exact: true });
  const places: number[] = [];
  for (let look = 0; look < 30; look++) {
    await page.waitForTimeout(2000);
    places.push((await mascot.boundingBox())?.x ?? Number.NaN);
  }
  // Counts changes between looks, not whole walks: 100, 100, 140, 180 gives 2.
  return places.filter((x, index) => index > 0 && x !== places[index - 1]).length;
}
