import type { Browser, Page } from '@playwright/test';
import type { ChatEntry } from '../../src/contracts/chat/entries';
import type { FamilyService } from '../../tests/familyService';
import { median } from './measure';
import { conditions, type List, SLOWDOWN, WAKING_MS } from './scrolling';

const LONG = 1000;
const SHORT = 30;
const ROUNDS = 5;

/** The service sends thirty entries at a time. This is the chat after all pages were loaded. */
const allAtOnce = (page: Page, entries: ChatEntry[]) =>
  page.route('**/chat/messages', (route) => route.fulfill({ json: { entries, nextCursor: null } }));

const WAYS_TO_SAY = [
  {},
  { inputType: 'voice', durationSec: 7 },
  { inputType: 'photo' },
  { forwarded: true },
] as const;

/** The service's history has every kind of reply, but only typed messages. */
async function giveLongChat(service: FamilyService) {
  const typed = await service.giveChat({ clear: true, history: LONG });
  let said = 0;
  const entries = typed.map((entry) =>
    entry.kind === 'user' ? { ...entry, ...WAYS_TO_SAY[said++ % WAYS_TO_SAY.length] } : entry,
  );
  return service.giveChat({ clear: true, entries });
}

async function signIn(page: Page, service: FamilyService) {
  const token = await service.client.signIn();
  await page.addInitScript((kept) => localStorage.setItem('tamiro.session-token', kept), token);
}

/** A thousand entries of every kind, scrolled backwards: all loaded at once, and page by page. */
export function longChats(appUrl: string, service: FamilyService): List[] {
  return [true, false].map((isLoaded) => ({
    name: `1,000 chat entries, ${isLoaded ? 'all loaded' : 'in pages'}`,
    backwards: true,
    // If a bubble is on the right, the left of its row is empty.
    rowSelector: '[style*="contain:"]',
    async open(page) {
      const entries = await giveLongChat(service);
      await signIn(page, service);
      if (isLoaded) await allAtOnce(page, entries);
      await page.goto(`${appUrl}/chat`);
      return page.getByText(`(№ ${LONG - 1})`);
    },
  }));
}

/** Measures the time from the tap on Тамиро until the newest message can be read. */
export async function measureChatOpening(browser: Browser, appUrl: string, service: FamilyService) {
  const entries = await giveLongChat(service);
  const chats = [
    { name: `${SHORT} entries`, kept: entries.slice(-SHORT), isLoaded: false },
    { name: '1,000 entries', kept: entries, isLoaded: false },
    { name: '1,000 entries in one answer', kept: entries, isLoaded: true },
  ].map((chat) => ({ ...chat, times: [] as number[] }));

  for (let round = 0; round < ROUNDS; round++) {
    for (const { kept, isLoaded, times } of chats) {
      await service.giveChat({ clear: true, entries: kept });
      const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
      const page = await context.newPage();
      await signIn(page, service);
      if (isLoaded) await allAtOnce(page, kept);
      await page.goto(`${appUrl}/today`);
      const button = page.getByRole('button', { name: 'Чат с Тамиро' });
      await button.waitFor();
      await page.waitForTimeout(WAKING_MS);
      const device = await context.newCDPSession(page);
      await device.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
      times.push(await button.evaluate(tapAndWait, `(№ ${LONG - 1})`));
      await context.close();
    }
  }

  console.log(`Opening the chat, ${conditions()}:`);
  const short = median(chats[0]?.times ?? []);
  for (const { name, times } of chats) {
    const ms = median(times);
    console.log(`  ${name.padEnd(34)}${ms.toFixed(0)} ms (×${(ms / short).toFixed(2)})`);
  }
}

/** Runs in the page. */
async function tapAndWait(button: HTMLElement, words: string) {
  const start = performance.now();
  button.click();
  while (performance.now() - start < 60_000) {
    await new Promise(requestAnimationFrame);
    for (const text of document.querySelectorAll('[data-testid=chat-list] [dir]')) {
      const isThere =
        text.textContent.endsWith(words) &&
        text.checkVisibility({ opacityProperty: true }) &&
        text.getBoundingClientRect().bottom < innerHeight;
      if (isThere) return performance.now() - start;
    }
  }
  throw new Error('the chat has not opened on its newest message');
}
