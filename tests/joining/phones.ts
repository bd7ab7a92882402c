import type { Page } from '@playwright/test';

type Messenger = Window & { sent?: string[] };

/** Plays the phone's share sheet: what somebody shares ends up in a list instead of a messenger. */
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

/** The address in our app that an invite leads to. */
export const joinPathOf = (message: string) => /\/join\?\S+/.exec(message)?.[0] ?? 'no link';

/** Waits for words that show for a moment only: ask before they can come, and await the answer after. */
export const flashOf = (page: Page, text: string) =>
  page.waitForFunction(
    // A space that holds two words together is one, too.
    (words) => document.body.textContent.replaceAll('\u00A0', ' ').includes(words),
    text,
  );

/** As if one had looked into another app for a moment. */
export const returnToApp = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
