import type { Locator, Page } from '@playwright/test';
import { expect, type Room } from './room';

const scroller = ({ list }: Room) => list.locator('> div').first();

/** One of the member's messages in a given history, by its number. */
export const numbered = ({ list }: Room, number: number) => list.getByText(`(№ ${number})`);

/** Scrolls by the mouse wheel, and waits until the list stands still. Negative is up. */
export async function wheel(room: Room, by: number) {
  await room.list.hover({ position: { x: 4, y: 200 } });
  await room.page.mouse.wheel(0, by);
  await atRest(room);
}

export const atRest = (room: Room) =>
  scroller(room).evaluate(async (list) => {
    for (let calm = 0, last = ''; calm < 8; ) {
      await new Promise(requestAnimationFrame);
      const now = `${list.scrollTop} ${list.scrollHeight}`;
      calm = now === last ? calm + 1 : 0;
      last = now;
    }
  });

export const wheelUntil = (room: Room, by: number, wanted: Locator) =>
  expect(async () => {
    await wheel(room, by);
    await expect(wanted).toBeInViewport({ timeout: 1 });
  }).toPass({ intervals: [0], timeout: 35_000 });

/** Scrolls to the top of the loaded pages. There a late wheel event can't move the list. */
export const wheelToTop = (room: Room) =>
  expect(async () => {
    await wheel(room, -2500);
    expect(await scroller(room).evaluate((list) => list.scrollTop)).toBe(0);
  }).toPass({ intervals: [0], timeout: 35_000 });

/** The message nearest to the middle of the screen: what the member is reading. */
export async function beingRead({ list }: Room) {
  const text = await list.getByText(/\(№ \d+\)/).evaluateAll((messages) => {
    const away = (one: Element) => Math.abs(one.getBoundingClientRect().y - 400);
    return messages.toSorted((a, b) => away(a) - away(b))[0]?.textContent ?? '';
  });
  return list.getByText(text, { exact: true });
}

/** Records the element's position in each frame. The returned function stops and returns them. */
export async function watchPlace(what: Locator) {
  const places = await what.evaluateHandle((element) => {
    const seen: number[] = [];
    const look = () => {
      const y = element.isConnected ? Math.round(element.getBoundingClientRect().y) : Number.NaN;
      if (Math.abs(y - (seen.at(-1) ?? Number.POSITIVE_INFINITY)) > 1 || Number.isNaN(y))
        seen.push(y);
    };
    // A ResizeObserver runs last in a frame, so moves that are undone before the paint don't count.
    const watcher = new ResizeObserver(look);
    const inNextFrame = () => {
      watcher.disconnect();
      watcher.observe(document.body);
      requestAnimationFrame(inNextFrame);
    };
    look();
    inNextFrame();
    return seen;
  });
  return () => places.jsonValue();
}

/** Holds back the older pages. The returned function releases them. */
export async function holdOlderPages(page: Page) {
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  await page.route(/chat\/messages\?cursor/, async (route) => {
    await released;
    await route.continue();
  });
  return () => release();
}

/** The empty space between this element and the end of the list, in pixels. */
export async function roomUnder({ list }: Room, last: Locator) {
  const [frame, box] = [await list.boundingBox(), await last.boundingBox()];
  return frame && box ? frame.y + frame.height - (box.y + box.height) : Number.NaN;
}
