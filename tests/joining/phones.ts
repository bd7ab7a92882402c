import type { Page } from '@playwright/test';

type Messenger = Window & { sent?: string[] };

/** Mocks the phone's share sheet: shared texts are stored in a list. */
export const installMessenger = (page: Page) =>
  page.addInitScript(() => {
    const messenger: Messenger = window;
    messenger.sent = [];
    Object.defineProperty(navigator, 'share', {
      value: async ({ text }: { text: string }) => {
        messenger.sent?.push(text);
      },
    });
  });

export const lastMessage = (page: Page) =>
  page.evaluate(() => (window as Messenger).sent?.at(-1) ?? '');

/** The route to which an invite's link leads. */
export const joinPathOf = (message: string) => /\/join\?\S+/.exec(message)?.[0] ?? 'no link';

/** Waits for words that show for a moment. Call it before they can appear, await it later. */
export const flashOf = (page: Page, text: string) =>
  page.waitForFunction(
    // The texts may contain non-breaking spaces.
    (words) => document.body.textContent.replaceAll('\u00A0', ' ').includes(words),
    text,
  );

/** As if the member had been in another app for a moment. */
export const returnToApp = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
