import type { Page } from '@playwright/test';

type Phone = {
  /** Whether the system would still show the permission dialog. */
  canAskAgain?: boolean;
  /** The member's answer to that dialog. */
  allows?: boolean;
};

/** Mocks the phone's notifications, which a browser doesn't have. */
export const playPhone = (page: Page, phone: Phone = {}) =>
  page.addInitScript((playedPhone) => Object.assign(globalThis, { playedPhone }), {
    granted: false,
    canAskAgain: true,
    ...phone,
  });
