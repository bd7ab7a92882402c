import type { Browser, Page } from '@playwright/test';
import { DEMO_ACCOUNT, DEMO_CHILD_CODE, DEMO_SECOND_ACCOUNT } from '../service/demo/demoFamily';
import { conversationOf } from '../service/testing/conversation';
import type { FamilyService } from './familyService';

/** Nine in the morning in Moscow, long before the records of the demo family. */
export const MONDAY = '2025-03-03T06:00:00.000Z';

/** The path of the demo family's records, purchases and notes. */
export const FAMILY = '/calendar/families/demo-family';

/**
 * Stores a session in the browser, as an earlier visit would have, and clears everything else.
 * `now` sets the page's clock, not the service's.
 */
export async function keepSession(page: Page, token: string, now?: string) {
  if (now) await page.clock.setSystemTime(now);
  // Any file of the app's origin gives access to its storage, without starting the app.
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

/** Signs Анна in, at the real time. */
export const signIn = async (page: Page, { client }: FamilyService, account = DEMO_ACCOUNT) =>
  keepSession(page, await client.signIn(account));

/** Signs a member in, and sets the phone's clock to Monday. */
export const signInAs = async (who: Who, page: Page, service: FamilyService) =>
  keepSession(page, await TOKENS[who](service), MONDAY);

/** Signs Анна in, and sets the clocks of her phone and of the service. */
export async function signInAt(page: Page, service: FamilyService, now = MONDAY) {
  await service.moveClock(now);
  await keepSession(page, await service.client.signIn(), now);
}

/** Another phone: a browser context with its own storage and the same service. */
export async function anotherPhone(browser: Browser): Promise<Page> {
  const context = await browser.newContext();
  return context.newPage();
}

/** Another phone with a member signed in, by default Константин, the family's other adult. */
export async function secondPhone(
  browser: Browser,
  service: FamilyService,
  account = DEMO_SECOND_ACCOUNT,
) {
  const page = await anotherPhone(browser);
  await signIn(page, service, account);
  return page;
}

/** Sends a request as Анна, without the app: `await asAnna(service, 'GET /rewards')`. */
export const asAnna = async ({ client }: FamilyService, route: string, body?: unknown) =>
  conversationOf(client, await client.signIn()).call(route, body);

/** The same for the paths under `FAMILY`: `await ask('POST /notes', { text })`. */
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
/** Only in a family of two does one tap hand a task over. */
export const leaveAnnaAndLeva = remove('elizaveta', 'konstantin');
export const leaveAnnaAlone = remove('elizaveta', 'konstantin', 'leva');
