import type { Page } from '@playwright/test';

declare global {
  var drawn: number;
}

/** Call it before the page opens. The returned function counts the drawn frames of its mascots. */
export async function countDrawing(page: Page) {
  await page.addInitScript(() => {
    globalThis.drawn = 0;
    const { clearRect } = CanvasRenderingContext2D.prototype;
    CanvasRenderingContext2D.prototype.clearRect = function (...place) {
      globalThis.drawn++;
      clearRect.apply(this, place);
    };
  });
  return () => page.evaluate(() => globalThis.drawn);
}
