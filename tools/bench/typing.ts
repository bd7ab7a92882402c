import type { Browser, Page } from '@playwright/test';
import { familyOfEight } from '../../tests/capture/familyOfEight';
import { lineOn } from '../../tests/capture/line';
import type { FamilyService } from '../../tests/familyService';
import { keepSession } from '../../tests/fixtures';

const PHRASE = 'каждую субботу в 10 бассейн с Лизой, Лёвой и Екатериной';
const FRAME_MS = 1000 / 60;
const ROUNDS = 5;

/** How long a letter takes from the key to the drawn ticket, on a slow phone in a family of eight. */
export async function measureTyping(browser: Browser, url: string, service: FamilyService) {
  const token = await familyOfEight(service);
  const context = await browser.newContext({ baseURL: url, viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  await keepSession(page, token);
  await page.goto('/lists');
  const line = lineOn(page);
  await line.open();
  await line.button('Голос').click({ trial: true });
  const device = await context.newCDPSession(page);
  await device.send('Emulation.setCPUThrottlingRate', { rate: 4 });

  await typeRounds('a keystroke, processor slowed 4 times', page, () => line.field.fill(''));
  await line.press('Изменить');
  // An empty line would fold the fields away.
  await typeRounds('the same with all fields open', page, () => line.field.fill('-'));

  // What the browser itself takes for a letter, on this machine as busy as it is just now.
  await page.goto('/metadata.json');
  await page.setContent('<input>');
  await typeRounds('the same in a bare text field', page, () => page.locator('input').fill(''));
  await context.close();
}

async function typeRounds(name: string, page: Page, startOver: () => Promise<void>) {
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await startOver();
    times.push(...(await page.evaluate(type, PHRASE)));
  }
  times.sort((a, b) => a - b);
  const at = (share: number) => (times[Math.floor((times.length - 1) * share)] ?? 0).toFixed(1);
  const late = times.filter((time) => time > FRAME_MS).length;
  console.log(
    `${name.padEnd(42)}${times.length} letters: half within ${at(0.5)} ms, 95 % within ` +
      `${at(0.95)}, the slowest ${at(1)}; ${late} over a frame`,
  );
}

/**
 * Runs in the page. A letter goes in as a frame begins, and a message posted then arrives when
 * that frame has been read, laid out and painted.
 */
async function type(phrase: string) {
  const times: number[] = [];
  const { port1, port2 } = new MessageChannel();
  for (const letter of phrase) {
    await new Promise((rested) => setTimeout(rested, 80));
    await new Promise(requestAnimationFrame);
    const start = performance.now();
    document.execCommand('insertText', false, letter);
    await new Promise((painted) => {
      port1.onmessage = painted;
      port2.postMessage(null);
    });
    times.push(performance.now() - start);
  }
  return times;
}
