import type { Browser, Locator, Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../service/demoFamily';
import { conversationOf } from '../../service/testing/conversation';
import type { GivenEntry } from '../../service/testing/givenChat';
import { test as base, expect } from '../capture/line';
import { ACTIONS, thinkFor } from '../capture/talk';
import type { FamilyService } from '../familyService';
import { pressable } from '../named';
import { anotherPhone, keepSession, MONDAY } from '../people';

export { MESSAGES } from '../capture/line';
export { ACTIONS, NEVER_MS, thinkFor } from '../capture/talk';
export { expect };

/** For `service.spoil`: the next action is refused, or carried out with its answer lost. */
export const REFUSED = { path: ACTIONS, status: 429, message: 'Слишком часто, подожди минуту' };
export const LOST = { path: ACTIONS, connection: 'cut', carriedOut: true } as const;

export type Room = Awaited<ReturnType<typeof signInToRoom>>;

/** Monday morning at the Соколовы, with their week around it; Анна's chat is empty, Тамиро quick. */
export async function beginMonday(service: FamilyService) {
  await service.reset(MONDAY);
  await service.giveChat({ clear: true });
  await thinkFor(service, 0);
}

/** A member's chat, as they handle it. The page stays closed until `open`. */
export async function signInToRoom(page: Page, service: FamilyService, account = DEMO_ACCOUNT) {
  const token = await service.client.signIn(account);
  await keepSession(page, token, MONDAY);

  /** The same member past the screen: `ask`, `act`, `history`, `call`. */
  const api = conversationOf(service.client, token);
  const field = page.getByRole('textbox', { name: 'Сообщение для Тамиро' });
  const button = (name: string | RegExp) => pressable(page, name);
  const entry = ({ id }: { id: string }) => page.getByTestId(`answer-${id}`);

  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names) await button(name).click();
  };
  const send = async (text: string) => {
    await field.fill(text);
    await press('Отправить');
  };

  /** The last entry of the chat, once it is Тамиро's and not among `known`. */
  async function lastAnswer(known: readonly { id: string }[] = []) {
    let id = '';
    await expect(async () => {
      const last = (await api.history()).at(-1);
      id = last?.kind === 'assistant' ? last.id : '';
      expect(id !== '' && known.every((one) => one.id !== id), 'Тамиро has answered').toBe(true);
    }).toPass({ intervals: [20, 50, 100], timeout: 15_000 });
    await entry({ id }).waitFor();
    return entry({ id });
  }

  return {
    page,
    api,
    field,
    button,
    press,
    /** Where an entry of Тамиро's stands on the page. */
    entry,
    lastAnswer,
    /** Holds an answer until «Что не так?» comes. A list that still moves lets go of the finger. */
    hold: (answer: Locator) =>
      expect(async () => {
        await answer.hover();
        await page.mouse.down();
        await page
          .getByRole('dialog')
          .waitFor({ timeout: 3000 })
          .finally(() => page.mouse.up());
      }).toPass(),
    list: page.getByTestId('chat-list'),
    open: async () => {
      await page.goto('/chat');
      await field.waitFor();
    },
    /** Types and sends, and waits for nothing. */
    send,
    /** Types, sends, and gives the answer once it stands on the page. */
    say: async (text: string) => {
      const known = await api.history();
      await send(text);
      return lastAnswer(known);
    },
    /** Entries that no phrase would bring. One with a known id takes that entry's place. */
    give: async (...entries: GivenEntry[]) => {
      const { member } = await api.call('GET /auth/me');
      return service.giveChat({ memberId: member.id, entries });
    },
    /** The bodies of the actions that have reached the service, oldest first. */
    actions: async () => (await service.requests(ACTIONS, 'POST')).map(({ body }) => body),
  };
}

/** Анна's other phone, or, with his account, Константин's. */
export const anotherRoom = async (
  browser: Browser,
  service: FamilyService,
  account = DEMO_ACCOUNT,
) => signInToRoom(await anotherPhone(browser), service, account);

export const test = base.extend<{ room: Room }>({
  room: async ({ page, service }, use) => {
    await beginMonday(service);
    await use(await signInToRoom(page, service));
  },
});
