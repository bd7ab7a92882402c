import type { Browser, Locator, Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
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

/** For `service.spoil`: the next action is refused, or succeeds but its response is lost. */
export const REFUSED = { path: ACTIONS, status: 429, message: 'Слишком часто, подожди минуту' };
export const LOST = { path: ACTIONS, connection: 'cut', carriedOut: true } as const;

export type Room = Awaited<ReturnType<typeof signInToRoom>>;

/** Monday morning in the demo family. Анна's chat is empty, and Тамиро answers at once. */
export async function beginMonday(service: FamilyService) {
  await service.reset(MONDAY);
  await service.giveChat({ clear: true });
  await thinkFor(service, 0);
}

/** Signs a member in and returns their chat. `open` opens the page. */
export async function signInToRoom(page: Page, service: FamilyService, account = DEMO_ACCOUNT) {
  const token = await service.client.signIn(account);
  await keepSession(page, token, MONDAY);

  /** The same member's requests, without the app: `ask`, `act`, `history`, `call`. */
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

  /** Waits until the last entry is an answer of Тамиро's that isn't among `known`. */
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
    /** An entry of Тамиро's on the page. */
    entry,
    lastAnswer,
    /** Long-presses an answer until «Что не так?» opens. A scrolling list cancels the press. */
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
    /** Types and sends a message, without waiting for the answer. */
    send,
    /** Types and sends a message. Returns the answer once it is on the page. */
    say: async (text: string) => {
      const known = await api.history();
      await send(text);
      return lastAnswer(known);
    },
    /** Adds entries that no phrase would bring. An entry with a known id replaces the old one. */
    give: async (...entries: GivenEntry[]) => {
      const { member } = await api.call('GET /auth/me');
      return service.giveChat({ memberId: member.id, entries });
    },
    /** The bodies of the actions that the service has received, oldest first. */
    actions: async () => (await service.requests(ACTIONS, 'POST')).map(({ body }) => body),
  };
}

/** The chat on Анна's other phone or, with another account, on Константин's. */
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
