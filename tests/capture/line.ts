/*
 * Gives the capture specs their shared `test`, with two fixtures on top of the base one. `line`
 * signs in and then wraps the page in locators and actions, so a spec navigates afterwards;
 * `posted` reads back what the service received.
 */
import type { Page } from '@playwright/test';
import { test as base } from '../fixtures';
import { pressable } from '../named';
import { FAMILY, signInAt } from '../people';

export const EVENTS = `${FAMILY}/events`;
export const PURCHASES = `${FAMILY}/purchases/batch`;
export const MESSAGES = '/chat/messages';

/** The input line that opens over the tabs. */
export function lineOn(page: Page) {
  const field = page.getByRole('textbox', { name: 'Напиши или спроси…' });
  const button = (name: string | RegExp) => pressable(page, name);
  // Clicks run strictly in order, because a later button may appear only after an earlier one is
  // pressed.
  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names) await button(name).click();
  };

  return {
    field,
    button,
    press,
    ticket: page.getByTestId('ticket'),
    // Without text the existing draft stays untouched; with text, even an empty one, `fill`
    // replaces it.
    open: async (text?: string) => {
      await press('Спроси Тамиро');
      await (text === undefined ? field.waitFor() : field.fill(text));
    },
    // Escape closes one layer, so with a sheet open the wait for the field would time out.
    close: async () => {
      await page.keyboard.press('Escape');
      await field.waitFor({ state: 'detached' });
    },
  };
}

type Own = {
  /** Анна's input line, on Monday morning. */
  line: ReturnType<typeof lineOn>;
  /** The bodies of the POST requests to a path. */
  posted: (path: string) => Promise<Record<string, unknown>[]>;
};

export const test = base.extend<Own>({
  line: async ({ page, service }, use) => {
    await signInAt(page, service);
    await use(lineOn(page));
  },
  posted: async ({ service }, use) => {
    await use(async (path) =>
      (await service.requests(path, 'POST')).map(({ body }) => body as Record<string, unknown>),
    );
  },
});

export const { expect } = test;

export const A_REQUEST_KEY = expect.stringMatching(/^app-[0-9a-f]{32}$/);
export const AN_EXTERNAL_ID = expect.stringMatching(/^app-[0-9a-f]{16}$/);
