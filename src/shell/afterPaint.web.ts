import type { afterPaint as phone } from './afterPaint';

/** Some browsers keep the time of their first picture to themselves. */
const TOLD_WITHIN_MS = 1000;

/** On a slow computer, painting the first screen takes much longer than its frame. */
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
