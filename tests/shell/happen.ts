import type { Page } from '@playwright/test';

type Event = 'notification-tap' | 'shared-content';

/** Plays what a phone would tell the app. */
export const happen = (page: Page, event: Event, detail: object) =>
  page.evaluate(([type, init]) => dispatchEvent(new CustomEvent(type, init)), [
    event,
    { detail },
  ] as const);
