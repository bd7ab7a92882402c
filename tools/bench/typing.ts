import type { Browser, Page } from '@playwright/test';
import { familyOfEight } from '../../tests/capture/familyOfEight';
import { lineOn } from '../../tests/capture/line';
import type { FamilyService } from '../../tests/familyService';
import { keepSession } from '../../tests/people';

const PHRASE = 'каждую субботу в 10 бассейн с Лизой, Лёвой и Екатериной';
const FRAME_MS = 1000 / 60;
const ROUNDS = 5;

/** Measures the time from a keystroke to the painted preview, on a slow phone, eight members. */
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
  // If the text were empty, the other fields would collapse.
  await typeRounds('the same with all fields open', page, () => line.field.fill('-'));

  // For comparison: what the browser itself needs for a letter on this machine right now.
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
 * Runs in the page. Inserts each letter at the start of a frame. A message posted right after that
 * arrives once the frame has been laid out and painted.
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
