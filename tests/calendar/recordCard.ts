/*
 * Supplies the calendar tests with three sample records, a way to ask Тамиро something, and the
 * controls of an opened record. A card is reached by its address or through a task's sheet. What
 * the taps on it caused can then be read back from the requests the service has noted for that
 * record.
 */
import type { Page } from '@playwright/test';
import { conversationOf } from '../../service/testing/conversation';
import { thinkFor } from '../capture/talk';
import type { FamilyService } from '../familyService';
import type { choresOn } from '../lists/chores';
import { FAMILY, signInAs, type Who } from '../people';
import { march, type Wish } from '../records';

/**
 * Reminders are in minutes before the start: 1440 is a whole day, so 15:00 on 3 March, and 60
 * gives 14:00 on 4 March.
 */
export const FEAST: Wish = {
  recordType: 'EVENT',
  title: 'Праздник',
  startsAt: march(4, 15),
  endsAt: march(4, 17),
  location: 'Парк «Сокольники»',
  participantIds: ['demo-elizaveta', 'demo-anna', 'demo-leva'],
  reminderOffsetsMin: [1440, 60],
};

/** A series of four Mondays. */
export const CHESS: Wish = {
  recordType: 'EVENT',
  title: 'Шахматы',
  startsAt: march(3, 16),
  endsAt: march(3, 17),
  participantIds: ['demo-leva'],
  repeat: { weekdays: [1], endsOn: '2025-03-24' },
};

export const DISHES: Wish = {
  title: 'Помыть посуду',
  startsAt: march(3, 20),
  participantIds: ['demo-leva'],
  rewardStars: 1,
  repeat: { weekdays: [1, 2, 3, 4, 5], endsOn: null },
};

/** Sends Тамиро a message. Only he can link purchases to a record: «купить торт к празднику». */
export async function tellTamiro(service: FamilyService, phrase: string) {
  await thinkFor(service, 0);
  await conversationOf(service.client, await service.client.signIn()).ask(phrase);
}

/** The elements of a record's card, by their accessible names. */
export function cardOn(page: Page) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  const menu = page.getByRole('dialog');
  const row = (name: string | RegExp) => menu.getByRole('button', { name, exact: true });

  return {
    button,
    menu,
    row,
    title: (name: string) => page.getByRole('heading', { name, exact: true }),
    text: (text: string | RegExp) =>
      page.getByText(text, { exact: true }).filter({ visible: true }),
    box: (name: string) => page.getByRole('checkbox', { name, exact: true }),
    /** Opens the menu and taps these rows. */
    choose: async (...rows: (string | RegExp)[]) => {
      await button('Ещё').click();
      // Rows are looked up inside the dialog, so a button of the same name on the page behind
      // isn't tapped. Each click waits for its row, which lets one row lead to the next.
      for (const name of rows) await row(name).click();
    },
  };
}

export async function openCard(who: Who, page: Page, service: FamilyService, id?: string) {
  await signInAs(who, page, service);
  await page.goto(`/today/${id}`);
  return cardOn(page);
}

export async function openFromSheet(chores: ReturnType<typeof choresOn>, title: string) {
  await chores.open(title);
  await chores.sheet.getByRole('link', { name: 'Открыть запись задачи' }).click();
  // The card is ready for use only when the sheet no longer lies over it.
  await chores.sheet.waitFor({ state: 'detached' });
}

/** All requests that changed a record: `['PATCH', { done: true }]`. */
export async function changesOf(service: FamilyService, id: string | undefined) {
  const path = `${FAMILY}/events/${id}`;
  // Changes to the record itself come first, then those below its path, so the order isn't that of
  // time.
  const asked = [...(await service.requests(path)), ...(await service.requests(`${path}/*`))];
  // What follows the record's path is kept as a suffix: a POST to its /cancel becomes
  // «POST/cancel».
  return asked
    .filter(({ method }) => method !== 'GET' && method !== 'OPTIONS')
    .map(({ method, path: full, body }) => [method + full.slice(path.length), body]);
}
