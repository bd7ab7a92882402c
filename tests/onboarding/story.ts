import { expect, type Locator, type Page } from '@playwright/test';
import { stopTime } from '../stopTime';

/** Draws only a third of the frames. The story takes as long, but the scenario is quicker. */
function drawSeldom() {
  window.requestAnimationFrame = (draw) => window.setTimeout(() => draw(performance.now()), 50);
  window.cancelAnimationFrame = clearTimeout;
}

/** The story of the first visit. It moves only while a scenario calls `play`. */
export function storyOn(page: Page) {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const field = (name: string) => page.getByRole('textbox', { name, exact: true });
  const play = (seconds: number) => page.clock.runFor(seconds * 1000);

  /** Plays until the element is visible. */
  const playUntil = (thing: Locator) =>
    expect
      .poll(() => play(0.1).then(() => thing.isVisible()), { intervals: [0], timeout: 20_000 })
      .toBe(true);

  /** A tap, by default on a spot without words. */
  const tap = ({ x, y } = { x: 200, y: 150 }) => page.touchscreen.tap(x, y);

  return {
    skip: button('Пропустить'),
    // Hidden from screen readers while a press on him has no effect.
    mascot: page.getByRole('button', { name: 'Тамиро', exact: true, includeHidden: true }),
    create: button('Создать семью'),
    phrase: field('Что нельзя забыть'),
    family: field('Название семьи'),
    press: (name: string) => button(name).click(),
    play,
    playUntil,
    tap,

    /** Taps four times, and each time waits until the word is in its place. */
    fillDay: async () => {
      await play(4);
      for (const _ of ['event', 'reminder', 'purchase', 'chore']) {
        await tap();
        await play(1.2);
      }
    },

    /** Opens the app for the first time, and plays until the splash screen has just closed. */
    open: async (pictures: 'few' | 'all' = 'few') => {
      await page.clock.install();
      if (pictures === 'few') await page.addInitScript(drawSeldom);
      await stopTime(page);
      await page.goto('/');
      await page.waitForURL('/onboarding');
      const splash = page.getByLabel('Тамиро просыпается');
      while ((await splash.count()) > 0) await play(0.05);
    },

    /** Whether the words are visible: the story fades them in and out. */
    shows: (text: string) =>
      page
        .getByText(text, { exact: true })
        .evaluate((words) => words.checkVisibility({ opacityProperty: true })),
  };
}

/** Tilts the phone. The angles are in degrees, as in the browser's event. */
export const tilt = (page: Page, turn: Pick<DeviceOrientationEventInit, 'beta' | 'gamma'>) =>
  page.evaluate(
    (init) => dispatchEvent(new DeviceOrientationEvent('deviceorientation', init)),
    turn,
  );
