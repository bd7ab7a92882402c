/*
 * Gives tests the buttons and headings of the calendar, found by name, and fills the family's
 * March with sample records. Locators are resolved only when used, so calendarOn can be called
 * before the calendar is on the page.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { dayNamed, pressable } from '../named';
import { askAsAnna } from '../people';
import { addEvents, march } from '../records';

const [ANNA, KOSTYA, LEVA, LIZA] = ['demo-anna', 'demo-konstantin', 'demo-leva', 'demo-elizaveta'];

/** The Calendar tab's elements, by their accessible names. */
export function calendarOn(page: Page) {
  const button = (name: string | RegExp) => pressable(page, name);
  return {
    button,
    press: async (...names: (string | RegExp)[]) => {
      // One after another, since a tap may bring up the next button.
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

/** A record of every kind. On Tuesday Анна has to be in two places at once. */
export async function ordinaryMarch(service: FamilyService) {
  // The ids come back in the order of the list, so the first two entries must stay first: the task
  // is marked done below, and «Кино» is cancelled. «Стоматолог» lasts until 12:00 while «Собрание»
  // starts at 11:00, which makes the clash. «Бассейн» falls on seven Mondays, 3 March to 14 April,
  // and «Поезд» runs past midnight.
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
