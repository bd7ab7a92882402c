import { randomBytes } from 'node:crypto';
import type { Page } from '@playwright/test';
import { DEMO_CHILD_CODE, DEMO_SECOND_ACCOUNT } from '../../service/demoFamily';
import type { CalendarEntry, CreateEventRequest } from '../../src/contracts/calendar';
import { MONDAY } from '../capture/line';
import type { FamilyService } from '../familyService';
import { keepSession } from '../fixtures';
import { pressable } from '../named';
import { askAsAnna, FAMILY } from './deeds';

export const ADDRESS = '/lists?tab=tasks';
export const TASKS = `${FAMILY}/tasks`;
export const ANY_TASK = `${FAMILY}/events/*`;

/** An hour of a day in March 2025 in Moscow. The scenarios' Monday is the 3rd. */
export const march = (day: number, hour = 0) =>
  new Date(Date.UTC(2025, 2, day, hour - 3)).toISOString();

export type Wish = Partial<CreateEventRequest> & { title: string };

export const HOMEWORK: Wish = {
  title: 'Сделать уроки',
  participantIds: ['demo-leva'],
  rewardStars: 2,
  needsCheck: true,
};

/** The tasks and a task's sheet as a screen reader names them. */
export function choresOn(page: Page) {
  const sheet = page.getByRole('dialog', { name: 'Задача' });
  const button = (name: string | RegExp) => pressable(sheet, name);
  const box = (name: string) => page.getByRole('checkbox', { name, exact: true });
  const row = (title: string) =>
    page.getByRole('button').filter({ has: page.getByText(title, { exact: true }) });

  return {
    sheet,
    button,
    row,
    box: (title: string) => box(`Отметить выполненной: ${title}`),
    doneBox: (title: string) => box(`Вернуть в открытые: ${title}`),
    completed: page.getByRole('button', { name: 'Выполненные дела' }),
    title: sheet.getByRole('textbox', { name: 'Название задачи' }),
    note: sheet.getByRole('textbox', { name: 'Заметка' }),
    open: async (title: string) => {
      await row(title).click();
      await sheet.waitFor();
    },
    close: async () => {
      await button('Закрыть').last().click();
      await sheet.waitFor({ state: 'detached' });
    },
  };
}

export async function storedTasks(service: FamilyService): Promise<CalendarEntry[]> {
  const ask = await askAsAnna(service);
  return (await ask('GET /tasks')).tasks;
}

/** It is Monday morning, and Анна has written these down in place of the demo family's tasks. */
export async function plan(service: FamilyService, wishes: Wish[]) {
  await service.moveClock(MONDAY);
  const ask = await askAsAnna(service);
  for (const { id } of await storedTasks(service)) await ask(`DELETE /events/${id}`);
  const ids: string[] = [];
  for (const wish of wishes) {
    const requestKey = `app-${randomBytes(16).toString('hex')}`;
    const task = { requestKey, recordType: 'TASK', startsAt: null, reminderOffsetsMin: [] };
    ids.push((await ask('POST /events', { ...task, ...wish })).id);
  }
  return ids;
}

const TOKENS = {
  Анна: ({ client }: FamilyService) => client.signIn(),
  Константин: ({ client }: FamilyService) => client.signIn(DEMO_SECOND_ACCOUNT),
  Лёва: async ({ client }: FamilyService): Promise<string> =>
    (await client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } })).body.token,
};

export type Who = keyof typeof TOKENS;

export async function signInAs(who: Who, page: Page, service: FamilyService) {
  await page.clock.setSystemTime(MONDAY);
  await keepSession(page, await TOKENS[who](service));
}

export async function openAs(who: Who, page: Page, service: FamilyService) {
  await signInAs(who, page, service);
  await page.goto(ADDRESS);
  return choresOn(page);
}

/** Leaves Анна and Лёва: a task is handed over only in a family of two. */
export async function shrinkFamily(service: FamilyService) {
  const { send } = service.client;
  const anna = { token: await TOKENS.Анна(service) };
  for (const id of ['demo-elizaveta', 'demo-konstantin']) {
    await send(`DELETE /families/members/${id}`, anna);
  }
}

export const patchesOf = async (service: FamilyService, id: string | undefined) =>
  (await service.requests(`${FAMILY}/events/${id}`, 'PATCH')).map(({ body }) => body);
