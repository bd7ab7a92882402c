import type { BrowserContext } from '@playwright/test';

type Insides = {
  _connection?: {
    toImpl?: (context: BrowserContext) => { clearCache: () => Promise<void> } | undefined;
  };
};

/**
 * One window serves scenario after scenario, and Playwright empties all of it in between: what the
 * app has stored, which must go, and the browser's cache, with the app's compiled scripts. Compiling
 * them anew is a quarter of what a scenario costs, so the cache stays. Playwright has no setting for
 * it; should its insides change, scenarios only take longer.
 */
export function keepCompiled(context: BrowserContext) {
  const inside = (context as Insides)._connection?.toImpl?.(context);
  if (inside) inside.clearCache = async () => {};
}
