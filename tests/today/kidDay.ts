/*
 * Prepares a child's day for tests: builds task records, finds the controls of the child's Today
 * screen, and changes prizes through the service's API. `prizesOf` signs in once, and its actions
 * share that token. The actions go around the page, so a test sees their effect after the app has
 * fetched again.
 */
import type { Page } from '@playwright/test';
import type { RewardsOverview } from '../../src/contracts/rewards';
import type { FamilyService } from '../familyService';
import type { Wish } from '../records';

/** A task for Лёва that needs no check. He starts with 12 stars and saves for a bicycle of 60. */
export const chore = (title: string, rewardStars?: number, more?: Partial<Wish>): Wish => ({
  title,
  participantIds: ['demo-leva'],
  ...(rewardStars && { rewardStars, needsCheck: false }),
  ...more,
});

export const kidDayOn = (page: Page) => ({
  heading: page.getByRole('heading', { name: 'МОИ ЗАДАНИЯ' }),
  pill: page.getByRole('button', { name: 'Мои звёзды' }),
  rows: page.getByRole('button', { name: 'Открыть «' }),
  row: (title: string) => page.getByRole('button', { name: `Открыть «${title}»` }),
  box: (title: string) => page.getByRole('checkbox', { name: `Готово: ${title}` }),
  // The checkbox is named after what a press would do, so `box` no longer finds a task once it is
  // ticked.
  tickedBox: (title: string) => page.getByRole('checkbox', { name: `Снять отметку: ${title}` }),
  goal: page.getByRole('button', { name: 'Копилка: «' }),
  /** The button on the goal's card. Тамиро has one with the same name. */
  want: page.getByTestId('blocks').getByRole('button', { name: 'Хочу' }),
});

/** Changes Лёва's prizes as another phone would. */
export async function prizesOf(service: FamilyService) {
  const token = await service.client.signIn();
  const ask = async (route: string, body?: unknown) => {
    const answer = await service.client.send(route, { token, body });
    // Fails at the refused request, with its route and message, so that a broken preparation
    // doesn't show up as a puzzling assertion later.
    if (answer.status >= 300) throw new Error(`${route}: ${answer.body?.message}`);
    return answer.body;
  };
  const overview = (): Promise<RewardsOverview> => ask('GET /rewards');
  // A null or unknown title gives null, so `saveFor(null)` sends `prizeId: null`. If titles
  // repeat, the first prize is taken.
  const idOf = async (title: string | null) =>
    (await overview()).prizes.find((prize) => prize.title === title)?.id ?? null;

  return {
    add: (title: string, price: number) =>
      ask('POST /rewards/prizes', { title, price, repeatable: false }),
    saveFor: async (title: string | null) =>
      ask('POST /rewards/goal', { memberId: 'demo-leva', prizeId: await idOf(title) }),
    async grant() {
      // Decides on the first request in the list, so one must have been made before.
      const [wish] = (await overview()).requests;
      await ask(`POST /rewards/requests/${wish?.id}/decision`, { grant: true });
    },
    give: async (title: string) =>
      ask('POST /rewards/requests', { memberId: 'demo-leva', prizeId: await idOf(title) }),
    async clearShelf() {
      for (const { id } of (await overview()).prizes) {
        await ask(`DELETE /rewards/prizes/${id}`);
      }
    },
  };
}
