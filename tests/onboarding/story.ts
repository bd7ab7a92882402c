import { expect, type Locator, type Page } from '@playwright/test';
import { stopTime } from '../stopTime';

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

  return {
    skip: button('Пропустить'),
    mascot: button('Тамиро'),
    create: button('Создать семью'),
    phrase: field('Что нельзя забыть'),
    family: field('Название семьи'),
    press: (name: string) => button(name).click(),
    /** A finger where no word lies. */
    tap: () => page.touchscreen.tap(200, 250),

    play,
    playUntil,

    /** From the first start of the app to where its splash has just left. */
    open: async (address = '/') => {
      await page.clock.install();
      await stopTime(page);
      await page.goto(address);
      const splash = page.getByLabel('Тамиро просыпается');
      await splash.waitFor({ state: 'attached' });
      while ((await splash.count()) > 0) await play(0.05);
    },

    /** Whether words that the film fades in and out are there to be read. */
    shows: (text: string) =>
      page.getByText(text).evaluate((words) => words.checkVisibility({ opacityProperty: true })),
  };
}
