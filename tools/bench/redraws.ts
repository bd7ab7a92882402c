import type { Page } from '@playwright/test';

/** One commit of React. */
export type Redraw = {
  /** How many components were rendered. */
  components: number;
  /** Whether a part of the screen that contains the watched element was re-rendered. */
  isAround: boolean;
};

declare global {
  var redraws: Redraw[];
}

/** To be called before the page opens. From then on all renders are recorded. */
export async function watchRedraws(page: Page, selector: string) {
  // tsx wraps inner functions in a helper of this name, which the page lacks.
  await page.addInitScript('globalThis.__name = (inner) => inner');
  await page.addInitScript(watch, selector);
}

/** The renders since the last call. */
export const takeRedraws = (page: Page) => page.evaluate(() => globalThis.redraws.splice(0));

type Fiber = {
  tag: number;
  flags: number;
  stateNode: unknown;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
};

/** Runs in the page, in place of React's developer tools, which get the same data. */
function watch(selector: string) {
  const COMPONENTS = [0, 11, 14, 15];
  const HAS_WORKED = 1;
  globalThis.redraws = [];

  const elementOf = (fiber: Fiber | null): Element | null =>
    !fiber || fiber.stateNode instanceof Element
      ? ((fiber?.stateNode as Element) ?? null)
      : elementOf(fiber.child);

  function collect(fiber: Fiber, drawn: Fiber[]) {
    if (COMPONENTS.includes(fiber.tag) && fiber.flags & HAS_WORKED) drawn.push(fiber);
    // A component that kept its children didn't re-render anything below it.
    if (fiber.child === fiber.alternate?.child) return;
    for (let child = fiber.child; child; child = child.sibling) collect(child, drawn);
  }

  const hook = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberUnmount() {},
    onCommitFiberRoot(_renderer: number, root: { current: Fiber }) {
      const drawn: Fiber[] = [];
      collect(root.current, drawn);
      const watched = document.querySelector(selector);
      // An element that also contains the tabs is the app's frame, not a part of the screen.
      const tabs = document.querySelector('[role=tablist]');
      const isAround = drawn
        .map(elementOf)
        .some((element) => element?.contains(watched) && !element.contains(tabs));
      globalThis.redraws.push({ components: drawn.length, isAround });
    },
  };
  Object.assign(globalThis, { __REACT_DEVTOOLS_GLOBAL_HOOK__: hook });
}
