import { chromium } from '@playwright/test';

type Point = { x: number; y: number };

/** What Playwright is about to press. Presses of `page.mouse` come without an element. */
type Pressed = {
  evaluateInUtility?: <T>(
    inPage: (given: [unknown, Element, Point]) => T,
    point: Point,
  ) => Promise<T | string>;
};

type Progress = { metadata: { method: string }; wait: (ms: number) => Promise<void> };
type BeforePress = (progress: Progress, pressed: Pressed, point?: Point) => Promise<void>;

type Insides = {
  _connection: {
    toImpl: (own: typeof chromium) => {
      instrumentation: {
        addListener: (listener: { onBeforeInputAction: BeforePress }, context: null) => void;
      };
    };
  };
};

type Window = { lastPress?: { at: number; x: number; y: number; control: Element | null } };

/**
 * How much of a person's pause is left, in milliseconds. The page itself remembers its presses: a
 * busy machine may take its time between Playwright's word and the press.
 */
function pauseLeft([, element, { x, y }]: [unknown, Element, Point]): number {
  const page = globalThis as Window;
  if (!page.lastPress) {
    page.lastPress = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0, control: null };
    addEventListener(
      'click',
      ({ clientX, clientY, target }) => {
        const control = (target as Element).closest('[tabindex]');
        // Not the event's own time: with a clock of Playwright's, the app sees when it arrived.
        page.lastPress = { at: performance.now(), x: clientX, y: clientY, control };
      },
      true,
    );
  }
  const last = page.lastPress;
  const isSameControl = last.control !== null && last.control === element.closest('[tabindex]');
  const isSameSpot = Math.hypot(last.x - x, last.y - y) < 30;
  return isSameControl || isSameSpot ? last.at + 850 - performance.now() : 0;
}

/**
 * Playwright presses the same spot twice within milliseconds, which the app rightly takes for a
 * double tap. A scenario's `click`, `tap` and `check` wait there as long as a person would; what
 * means a double tap says `dblclick` or `page.mouse`. Playwright has no setting for it: should its
 * insides change, look for the place where it tells its own tools of a press.
 */
(chromium as unknown as Insides)._connection.toImpl(chromium).instrumentation.addListener(
  {
    onBeforeInputAction: async (progress, pressed, point) => {
      if (!point || !pressed.evaluateInUtility || progress.metadata.method === 'hover') return;
      const left = await pressed.evaluateInUtility(pauseLeft, point);
      if (typeof left === 'number' && left > 0) await progress.wait(left);
    },
  },
  null,
);
