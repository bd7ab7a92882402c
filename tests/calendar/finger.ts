import type { Page } from '@playwright/test';

const FRAME_MS = 16;
const STEPS = 10;

/** Touch events. Unlike a mouse, they also scroll, and the browser may cancel them for that. */
export async function fingerOn(page: Page) {
  const device = await page.context().newCDPSession(page);
  let at = { x: 0, y: 0 };
  const touch = (type: 'touchStart' | 'touchMove') =>
    device.send('Input.dispatchTouchEvent', { type, touchPoints: [at] });

  const down = async (x: number, y: number) => {
    at = { x, y };
    await touch('touchStart');
  };
  const move = async (right: number, lower = 0) => {
    const sent = [];
    for (let step = 0; step < STEPS; step++) {
      at = { x: at.x + right / STEPS, y: at.y + lower / STEPS };
      // Not awaited: a finger doesn't wait for the page either.
      sent.push(touch('touchMove'));
      await new Promise((next) => setTimeout(next, FRAME_MS));
    }
    await Promise.all(sent);
  };
  const lift = () => device.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });

  return {
    down,
    move,
    lift,
    /** Swipes across the first row of days. */
    swipe: async (to: 'next' | 'previous') => {
      await down(to === 'next' ? 300 : 90, 120);
      await move(to === 'next' ? -200 : 200);
      await lift();
    },
  };
}
