import type { Page } from '@playwright/test';
import type { UpdateSelfRequest } from '../../src/contracts/family';
import type { FamilyService } from '../familyService';

export const SELF = '/families/members/self';

/** A screen of the settings as a screen reader names it. */
export function settingsOn(page: Page) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  const sheet = (name: string) => page.getByRole('dialog', { name, exact: true });

  return {
    page,
    button,
    sheet,
    title: (name: string) => page.getByRole('heading', { name, exact: true }),
    text: (words: string | RegExp) => page.getByText(words, { exact: true }),
    toggle: (name: string) => page.getByRole('switch', { name, exact: true }),
    back: () => button('Назад').filter({ visible: true }).click(),
    /** Opens the sheet of a row, and answers with one of its buttons. */
    async choose(row: string, title: string, answer: string) {
      await button(row).click();
      await sheet(title).getByRole('button', { name: answer, exact: true }).click();
    },
  };
}

/** Анна changes her settings on another device. */
export async function changeElsewhere({ client }: FamilyService, patch: UpdateSelfRequest) {
  const token = await client.signIn();
  const answer = await client.send(`PATCH ${SELF}`, { token, body: patch });
  if (answer.status !== 200) throw new Error(answer.body?.message);
}

/** What the service was asked to change, in order. */
export const changesOf = async (service: FamilyService) =>
  (await service.requests(SELF, 'PATCH')).map(({ body }) => body);
