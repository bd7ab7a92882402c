import type { Page } from '@playwright/test';

type Phone = {
  /** The system may still be asked for the permission. */
  canAskAgain?: boolean;
  /** What its owner then answers. */
  allows?: boolean;
};

/** The browser receives no notifications: this page plays a phone that does. */
export const playPhone = (page: Page, phone: Phone = {}) =>
  page.addInitScript((playedPhone) => Object.assign(globalThis, { playedPhone }), {
    granted: false,
    canAskAgain: true,
    ...phone,
  });
