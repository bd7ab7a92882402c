import type { Page } from '@playwright/test';

declare global {
  var drawn: number;
}

/** Before the page opens. Answers with a way to ask how often its live mascots have been drawn. */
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
