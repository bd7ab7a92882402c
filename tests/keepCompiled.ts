import type { BrowserContext } from '@playwright/test';

type Insides = {
  _connection?: {
    toImpl?: (context: BrowserContext) => { clearCache: () => Promise<void> } | undefined;
  };
};

/**
 * Keeps the browser's cache between scenarios. They share a context, and Playwright clears both its
 * storage and its cache, which has the app's compiled scripts. Compiling them again takes a quarter
 * of a scenario's time. Playwright has no setting for it. If its internals change, scenarios only
 * take longer.
 */
export function keepCompiled(context: BrowserContext) {
  const inside = (context as Insides)._connection?.toImpl?.(context);
  if (inside) inside.clearCache = async () => {};
}
