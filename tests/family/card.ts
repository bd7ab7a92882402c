/*
 * Opens a member's card as a chosen person and gives the tests its elements. openCard sets the
 * clock, signs in and loads the address, in that order, so that the page starts with the test's
 * time and session. openOnOtherPhone does the same on a page of its own, which lets two people act
 * at once. bodiesAt shows the other side: what the service was sent, including requests that it
 * was told to fail.
 */
import type { Browser, Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { anotherPhone, MONDAY, signInAs, type Who } from '../people';

export const ANNA = '/member/demo-anna';
export const KONSTANTIN = '/member/demo-konstantin';
export const LEVA = '/member/demo-leva';
export const LIZA = '/member/demo-elizaveta';

/** The elements of a member's card, by their accessible names. */
export function cardOn(page: Page) {
  // Playwright ignores the exact option for a regular expression, so a pattern may match just a
  // part of the name.
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  const lines = (list: string) => page.getByRole('list', { name: list }).getByRole('listitem');
  const sheet = page.getByRole('dialog');

  return {
    page,
    button,
    sheet,
    // Hidden copies of a text are left out, as they could make the locator ambiguous.
    text: (words: string) => page.getByText(words, { exact: true }).filter({ visible: true }),
    heading: (name: string) => page.getByRole('heading', { name, exact: true }),
    alias: (name: string) => page.getByRole('checkbox', { name }),
    balance: page.getByTestId('balance'),
    tasks: lines('Задания'),
    history: lines('История звёзд'),
    // Matches the middle of a name such as «Лёва: задание «Сделать уроки», 2 звезды», whoever the
    // child is and whatever the reward. The title becomes part of a pattern, so it must not
    // contain special characters.
    chore: (title: string) => button(new RegExp(`: задание «${title}»`)),
    /** Presses a row, and confirms in its sheet. */
    async confirm(row: string, action: string) {
      await button(row).click();
      await sheet.getByRole('button', { name: action, exact: true }).click();
      // Waits until the sheet is gone, so that it can't catch the next press.
      await sheet.waitFor({ state: 'detached' });
    },
    /** The stars are refetched every 15 seconds. */
    nextPoll: () => page.clock.fastForward(15_000),
  };
}

export type Card = ReturnType<typeof cardOn>;

export async function openCard(who: Who, address: string, page: Page, service: FamilyService) {
  await page.clock.install({ time: MONDAY });
  await signInAs(who, page, service);
  await page.goto(address);
  await page.getByRole('button').first().waitFor();
  return cardOn(page);
}

export const openOnOtherPhone = async (
  who: Who,
  address: string,
  browser: Browser,
  service: FamilyService,
) => openCard(who, address, await anotherPhone(browser), service);

export const bodiesAt = async (service: FamilyService, path: string, method = 'POST') =>
  (await service.requests(path, method)).map(({ body }) => body);
