import type { Page } from '@playwright/test';
import type { UpdateSelfRequest } from '../../src/contracts/family';
import type { FamilyService } from '../familyService';
import { pressable } from '../named';
import { asAnna } from '../people';

export const SELF = '/families/members/self';

export type Settings = ReturnType<typeof settingsOn>;

/** The elements of a settings screen, by their accessible names. */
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
    /** Opens the sheet of a row, and presses one of its buttons or colours. */
    async choose(row: string, title: string, answer: string) {
      await button(row).click();
      await pressable(sheet(title), answer).click();
    },
    async pickZone(city: RegExp) {
      await button(/часовой пояс: /i).click();
      const zones = sheet('Часовой пояс');
      await zones.getByRole('radio', { name: city }).click();
      await zones.waitFor({ state: 'detached' });
    },
  };
}

/** Анна changes her settings on another device. */
export const changeElsewhere = (service: FamilyService, patch: UpdateSelfRequest) =>
  asAnna(service, `PATCH ${SELF}`, patch);

export async function linkAnna(service: FamilyService) {
  const { code } = await asAnna(service, `POST ${SELF}/telegram-code`);
  await service.linkTelegram(code);
}

/** The requested changes of Анна's settings, in order. */
export const changesOf = async (service: FamilyService) =>
  (await service.requests(SELF, 'PATCH')).map(({ body }) => body);

export const REFUSED = { path: SELF, method: 'PATCH', status: 429, message: 'Подожди минуту' };
