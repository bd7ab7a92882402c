import { randomBytes } from 'node:crypto';
import type { Page } from '@playwright/test';
import { MONDAY } from '../capture/line';
import type { FamilyService } from '../familyService';
import { keepSession } from '../fixtures';
import { march, type Wish } from '../lists/chores';
import { askAsAnna } from '../lists/deeds';
import { dayNamed, pressable } from '../named';

const [ANNA, KOSTYA, LEVA, LIZA] = ['demo-anna', 'demo-konstantin', 'demo-leva', 'demo-elizaveta'];

/** The Calendar tab as a screen reader names it. */
export function calendarOn(page: Page) {
  const button = (name: string | RegExp) => pressable(page, name);
  return {
    button,
    press: async (...names: (string | RegExp)[]) => {
      for (const name of names) await button(name).click();
    },
    heading: (name: string) => page.getByRole('heading', { name, exact: true }),
    /** By its date alone: «5 марта». */
    day: (date: string) => button(dayNamed(date)),
    days: button(/, записей: /),
    selected: button(/, записей: /).and(page.locator('[aria-selected=true]')),
    agenda: page.getByTestId('agenda'),
  };
}

export async function addEvents(service: FamilyService, wishes: Wish[]): Promise<string[]> {
  const ask = await askAsAnna(service);
  const ids: string[] = [];
  for (const wish of wishes) {
    const requestKey = `app-${randomBytes(16).toString('hex')}`;
    const event = { requestKey, participantIds: [ANNA], reminderOffsetsMin: [], ...wish };
    ids.push((await ask('POST /events', event)).id);
  }
  return ids;
}

/** Анна's phone at a moment far from the demo family's own week; as a rule Monday, 3 March 2025. */
export async function signInAt(page: Page, service: FamilyService, now = MONDAY) {
  await service.moveClock(now);
  await page.clock.setSystemTime(now);
  await keepSession(page, await service.client.signIn());
}

/** A record of every kind. On Tuesday Анна has to be in two places at once. */
export async function ordinaryMarch(service: FamilyService) {
  const [done, cancelled] = await addEvents(service, [
    { title: 'Оплатить кружок', recordType: 'TASK', startsAt: march(3, 18) },
    { title: 'Кино', startsAt: march(3, 20) },
    { title: 'Рынок', startsAt: march(1, 9), participantIds: [] },
    {
      title: 'Бассейн',
      startsAt: march(3, 17),
      endsAt: march(3, 18),
      location: 'СК «Дельфин»',
      participantIds: [LEVA],
      repeat: { weekdays: [1], endsOn: '2025-04-14' },
    },
    { title: 'Стоматолог', startsAt: march(4, 10), endsAt: march(4, 12), location: 'Лесная, 12' },
    { title: 'Собрание', startsAt: march(4, 11), participantIds: [KOSTYA, ANNA] },
    { title: 'Подарок Косте', startsAt: march(6, 19), visibility: 'PRIVATE' },
    { title: 'Поезд', startsAt: march(7, 22), endsAt: march(8, 2), participantIds: [KOSTYA] },
    {
      title: 'Поездка к бабушке с ночёвкой и шашлыками на даче',
      startsAt: march(8),
      endsAt: march(10),
      allDay: true,
      participantIds: [KOSTYA, ANNA, LEVA, LIZA],
    },
    { title: 'Утренник', startsAt: march(27, 9), participantIds: [LIZA] },
  ]);
  const ask = await askAsAnna(service);
  await ask(`PATCH /events/${done}`, { done: true });
  await ask(`POST /events/${cancelled}/cancel`, {});
}

const remove =
  (...ids: string[]) =>
  async ({ client }: FamilyService) => {
    const token = await client.signIn();
    for (const id of ids) await client.send(`DELETE /families/members/${id}`, { token });
  };

export const removeLiza = remove(LIZA);
export const leaveAnnaAlone = remove(LIZA, LEVA, KOSTYA);
