import { expect, type Locator, type Page } from '@playwright/test';
import { stopTime } from '../stopTime';

/** The film is as long with a third of its pictures, and each of them costs. */
function drawSeldom() {
  window.requestAnimationFrame = (draw) => window.setTimeout(() => draw(performance.now()), 50);
  window.cancelAnimationFrame = clearTimeout;
}

/** The story that a first visit opens. It moves only while a scenario plays it, frame by frame. */
export function storyOn(page: Page) {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const field = (name: string) => page.getByRole('textbox', { name, exact: true });
  const play = (seconds: number) => page.clock.runFor(seconds * 1000);

  /** Plays on until it can be seen. */
  const playUntil = (thing: Locator) =>
    expect
      .poll(() => play(0.1).then(() => thing.isVisible()), { intervals: [0], timeout: 20_000 })
      .toBe(true);

  /** A finger, where no word lies if nothing else is said. */
  const tap = ({ x, y } = { x: 200, y: 150 }) => page.touchscreen.tap(x, y);

  return {
    skip: button('Пропустить'),
    // For fingers. Whoever only listens finds him while a press on him does something.
    mascot: page.getByRole('button', { name: 'Тамиро', exact: true, includeHidden: true }),
    create: button('Создать семью'),
    phrase: field('Что нельзя забыть'),
    family: field('Название семьи'),
    press: (name: string) => button(name).click(),
    play,
    playUntil,
    tap,

    /** Four words, one after the other, each in its place when the next is taken. */
    fillDay: async () => {
      await play(4);
      for (const _ of ['event', 'reminder', 'purchase', 'chore']) {
        await tap();
        await play(1.2);
      }
    },

    /** The first start of the app, up to where its splash has just left. */
    open: async (pictures: 'few' | 'all' = 'few') => {
      await page.clock.install();
      if (pictures === 'few') await page.addInitScript(drawSeldom);
      await stopTime(page);
      await page.goto('/');
      await page.waitForURL('/onboarding');
      const splash = page.getByLabel('Тамиро просыпается');
      while ((await splash.count()) > 0) await play(0.05);
    },

    /** Whether words that the film fades in and out are there to be read. */
    shows: (text: string) =>
      page
        .getByText(text, { exact: true })
        .evaluate((words) => words.checkVisibility({ opacityProperty: true })),
  };
}

/** In degrees, as a browser tells it. */
export const tilt = (page: Page, turn: Pick<DeviceOrientationEventInit, 'beta' | 'gamma'>) =>
  page.evaluate(
    (init) => dispatchEvent(new DeviceOrientationEvent('deviceorientation', init)),
    turn,
  );
