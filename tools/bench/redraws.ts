import type { Page } from '@playwright/test';

/** One time that React has drawn. */
export type Redraw = {
  /** How many components were drawn anew. */
  components: number;
  /** Whether a part of the screen with the watched element in it was among them. */
  isAround: boolean;
};

declare global {
  var redraws: Redraw[];
}

/** Before the page opens. From then on it notes whatever is drawn anew. */
export async function watchRedraws(page: Page, selector: string) {
  // tsx wraps the inner functions of what runs in the page in a helper of this name.
  await page.addInitScript('globalThis.__name = (inner) => inner');
  await page.addInitScript(watch, selector);
}

/** What has been drawn since the last call. */
export const takeRedraws = (page: Page) => page.evaluate(() => globalThis.redraws.splice(0));

type Fiber = {
  tag: number;
  flags: number;
  stateNode: unknown;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
};

/** Runs in the page, and takes the place of React's developer tools, which are told the same. */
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
    // What has kept its children has left them as they were.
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
      // What holds the tabs as well is the app's frame, and leaves the screens in it alone.
      const tabs = document.querySelector('[role=tablist]');
      const isAround = drawn
        .map(elementOf)
        .some((element) => element?.contains(watched) && !element.contains(tabs));
      globalThis.redraws.push({ components: drawn.length, isAround });
    },
  };
  Object.assign(globalThis, { __REACT_DEVTOOLS_GLOBAL_HOOK__: hook });
}
