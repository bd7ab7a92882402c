import type { afterPaint as phone } from './afterPaint';

/** Some browsers don't report their first paint. */
const TOLD_WITHIN_MS = 1000;

/** Waits for the first contentful paint, which on slow computers comes long after its frame. */
export const afterPaint: typeof phone = (then) => {
  const goOn = () => {
    clearTimeout(timer);
    observer.disconnect();
    then();
  };
  const timer = setTimeout(goOn, TOLD_WITHIN_MS);
  const observer = new PerformanceObserver((list) => {
    if (list.getEntriesByName('first-contentful-paint').length > 0) goOn();
  });
  observer.observe({ type: 'paint', buffered: true });
};
