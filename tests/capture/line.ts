import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { test as base, keepSession } from '../fixtures';
import { pressable } from '../named';

/** Nine in the morning in Moscow, long before the demo family's own week. */
export const MONDAY = '2025-03-03T06:00:00.000Z';

export const EVENTS = '/calendar/families/demo-family/events';
export const PURCHASES = '/calendar/families/demo-family/purchases/batch';
export const MESSAGES = '/chat/messages';

/** The line over the tabs, as a person handles it. */
export function lineOn(page: Page) {
  const field = page.getByRole('textbox', { name: 'Напиши или спроси…' });
  const button = (name: string | RegExp) => pressable(page, name);
  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names) await button(name).click();
  };

  return {
    field,
    button,
    press,
    ticket: page.getByTestId('ticket'),
    open: async (text?: string) => {
      await press('Спроси Тамиро');
      await (text === undefined ? field.waitFor() : field.fill(text));
    },
    close: async () => {
      await page.keyboard.press('Escape');
      await field.waitFor({ state: 'detached' });
    },
  };
}

export async function signInOnMonday(page: Page, service: FamilyService) {
  await service.moveClock(MONDAY);
  await page.clock.setSystemTime(MONDAY);
  await keepSession(page, await service.client.signIn());
}

type Own = {
  /** Анна's, on Monday morning. */
  line: ReturnType<typeof lineOn>;
  /** The bodies that have reached the service at a path. */
  posted: (path: string) => Promise<Record<string, unknown>[]>;
};

export const test = base.extend<Own>({
  line: async ({ page, service }, use) => {
    await signInOnMonday(page, service);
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
