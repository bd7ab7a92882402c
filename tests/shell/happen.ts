import type { Page } from '@playwright/test';

type Event = 'notification-tap' | 'shared-content';

/** Sends an event that the app would get from a phone. */
export const happen = (page: Page, event: Event, detail: object) =>
  page.evaluate(([type, init]) => dispatchEvent(new CustomEvent(type, init)), [
    event,
    { detail },
  ] as const);
