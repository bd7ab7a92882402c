import type { Browser, Page } from '@playwright/test';
import { DEMO_ACCOUNT, DEMO_CHILD_CODE, DEMO_SECOND_ACCOUNT } from '../service/demoFamily';
import { conversationOf } from '../service/testing/conversation';
import type { FamilyService } from './familyService';

/** Nine in the morning in Moscow, long before the demo family's own week. */
export const MONDAY = '2025-03-03T06:00:00.000Z';

/** Where the service has the demo family's records, purchases and notes. */
export const FAMILY = '/calendar/families/demo-family';

/**
 * Leaves a session in the browser, as an earlier visit would have, and nothing else. `now` sets the
 * page's clock, not the service's.
 */
export async function keepSession(page: Page, token: string, now?: string) {
  if (now) await page.clock.setSystemTime(now);
  // Any file of the app's address opens its storage without starting the app.
  await page.goto('/metadata.json');
  await page.evaluate((value) => {
    localStorage.clear();
    localStorage.setItem('tamiro.session-token', value);
  }, token);
}

const TOKENS = {
  Анна: ({ client }: FamilyService) => client.signIn(),
  Константин: ({ client }: FamilyService) => client.signIn(DEMO_SECOND_ACCOUNT),
  Лёва: async ({ client }: FamilyService): Promise<string> =>
    (await client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } })).body.token,
};

export type Who = keyof typeof TOKENS;

/** The phone's clock stays right. */
export const signIn = async (page: Page, { client }: FamilyService, account = DEMO_ACCOUNT) =>
  keepSession(page, await client.signIn(account));

/** It is Monday on this member's phone. */
export const signInAs = async (who: Who, page: Page, service: FamilyService) =>
  keepSession(page, await TOKENS[who](service), MONDAY);

/** It is `now` on Анна's phone and at the service. */
export async function signInAt(page: Page, service: FamilyService, now = MONDAY) {
  await service.moveClock(now);
  await keepSession(page, await service.client.signIn(), now);
}

/** Somebody else's phone: a browser that knows nothing of the first one, before the same service. */
export async function anotherPhone(browser: Browser): Promise<Page> {
  const context = await browser.newContext();
  return context.newPage();
}

/** Another phone, by default that of Константин, the family's other adult. */
export async function secondPhone(
  browser: Browser,
  service: FamilyService,
  account = DEMO_SECOND_ACCOUNT,
) {
  const page = await anotherPhone(browser);
  await signIn(page, service, account);
  return page;
}

/** Calls the service as Анна, past the screen: `await asAnna(service, 'GET /rewards')`. */
export const asAnna = async ({ client }: FamilyService, route: string, body?: unknown) =>
  conversationOf(client, await client.signIn()).call(route, body);

/** The same for what the family has written down: `await ask('POST /notes', { text })`. */
export async function askAsAnna({ client }: FamilyService) {
  const { call } = conversationOf(client, await client.signIn());
  return (route: string, body?: unknown) => call(route.replace(' ', ` ${FAMILY}`), body);
}

const remove =
  (...names: string[]) =>
  async (service: FamilyService) => {
    for (const name of names) await asAnna(service, `DELETE /families/members/demo-${name}`);
  };

export const removeLiza = remove('elizaveta');
/** A task is handed over by a tap only in a family of two. */
export const leaveAnnaAndLeva = remove('elizaveta', 'konstantin');
export const leaveAnnaAlone = remove('elizaveta', 'konstantin', 'leva');
