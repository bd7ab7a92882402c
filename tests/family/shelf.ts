import type { Page } from '@playwright/test';
import { DEMO_CHILD_CODE } from '../../service/demo/demoFamily';
import { conversationOf } from '../../service/testing/conversation';
import type { RewardsOverview } from '../../src/contracts/rewards';
import type { FamilyService } from '../familyService';
import { keepSession, MONDAY } from '../people';

export const PRIZES = '/rewards/prizes';
export const WISHES = '/rewards/requests';
export const DECISIONS = `${WISHES}/*/decision`;

/** The rewards of the Family tab and the prize sheet: elements by their accessible names. */
export function shelfOn(page: Page) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  const sheet = page.getByRole('dialog');

  return {
    page,
    button,
    sheet,
    heading: page.getByRole('heading', { name: 'ЗАДАНИЯ И НАГРАДЫ' }),
    queue: page.getByRole('heading', { name: 'Ждут тебя' }),
    text: (words: string) => page.getByText(words, { exact: true }),
    /** The balance that a child sees. */
    stars: (label: string) => page.getByRole('img', { name: label, exact: true }),
    bar: page.getByRole('progressbar', { name: 'Копилка' }),
    /** The button «Хочу» on a child's tile. */
    wish: (tile: string) => button(tile).locator('..').getByRole('button', { name: 'Хочу' }),
    title: sheet.getByRole('textbox', { name: 'Название приза' }),
    price: sheet.getByRole('textbox', { name: 'Своя цена' }),
    choice: (name: string) => sheet.getByRole('radio', { name, exact: true }),
    /** Skips to the next refetch of stars and tasks. */
    poll: () => page.clock.fastForward(15_000),
  };
}

export type Shelf = ReturnType<typeof shelfOn>;

export async function openShelf(page: Page, token: string) {
  await keepSession(page, token, MONDAY);
  await page.goto('/family');
  return shelfOn(page);
}

/**
 * Monday in the demo family. Лёва has 12 stars, saves for «Велосипед» (60) and waits for a check of
 * «Убрать комнату» (2); Елизавета has 4. «Мороженое» costs 5, «Час игры с папой» 8.
 */
export async function demoShelf(service: FamilyService) {
  const { client } = service;
  await service.reset(MONDAY);
  const member = (token: string) => ({ token, call: conversationOf(client, token).call });
  const anna = member(await client.signIn());
  const joined = await client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } });
  const leva = member(joined.body.token);

  const overview = (): Promise<RewardsOverview> => anna.call('GET /rewards');
  const idOf = async (title: string) =>
    (await overview()).prizes.find((prize) => prize.title === title)?.id;

  return {
    anna,
    leva,
    overview,
    idOf,
    wish: async (title: string) => leva.call(`POST ${WISHES}`, { prizeId: await idOf(title) }),
  };
}
