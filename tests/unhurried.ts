import { chromium } from '@playwright/test';

type Point = { x: number; y: number };

/** The element that Playwright is about to press. With `page.mouse` there is none. */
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
 * How much of a person's pause is left, in milliseconds. Measured in the page, since on a busy
 * machine the click may come long after Playwright's call.
 */
function pauseLeft([, element, { x, y }]: [unknown, Element, Point]): number {
  const page = globalThis as Window;
  if (!page.lastPress) {
    page.lastPress = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0, control: null };
    addEventListener(
      'click',
      ({ clientX, clientY, target }) => {
        const control = (target as Element).closest('[tabindex]');
        // Not `event.timeStamp`: with Playwright's clock, the app uses the current time, too.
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
 * Playwright clicks the same spot twice within milliseconds, which the app rightly takes for a
 * double tap. So `click`, `tap` and `check` wait there as long as a person would. For a double tap,
 * use `dblclick` or `page.mouse`. Playwright has no setting for it. If its internals change, look
 * for the place where it reports input actions to its own tools.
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
